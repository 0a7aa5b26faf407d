import {
  type Query,
  type QueryClient,
  type QueryObserverOptions,
  type UseQueryOptions,
  useInfiniteQuery as useLibraryInfiniteQuery,
  useQuery as useLibraryQuery,
  useQueryClient,
} from '@tanstack/react-query';
import { useEffect, useReducer, useRef, useState, useSyncExternalStore } from 'react';
import { logFailure } from '../logging/logger';
import { currentReadError, isRecoverableReadError } from '../network/readErrors';
import { useNetworkState } from '../network/useNetworkState';
import { useLatest } from '../state/useLatest';
import { claimPreloadQuery, ownsPreload } from './preloadLeases';
import { queryByKey } from './queryByKey';
import { recoverQuery } from './readRecovery';
import { type ReadVisibilitySource, useReadVisibilitySource } from './readVisibility';
import { isNarrowRead, isWanted, visibleOptions, visibleStaleTime } from './visibleOptions';

const subscribeToNothing = () => () => {};
const alwaysVisible = () => true;

interface FollowedRead {
  readonly client: QueryClient;
  readonly options: QueryObserverOptions & { readonly queryHash: string };
  readonly source: ReadVisibilitySource;
  readonly narrow: boolean;
  /** The visibility that the screen was last drawn with; constant for a narrow read. */
  readonly drawnVisible: boolean;
}

/** Recovers, refreshes or cancels the cached read as the screen comes and goes. */
function useFollowVisibility({ client, options, source, narrow, drawnVisible }: FollowedRead) {
  const { connectivity, revision } = useNetworkState();
  const [firstVisible] = useState(source.getSnapshot);
  const lastVisible = useRef(firstVisible);
  const refreshDue = useRef(false);
  const drawnQuery = useRef<Query>(undefined);
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    if (narrow) drawnQuery.current = client.getQueryCache().get(options.queryHash);
  });

  const noteVisibility = useLatest((): Query | undefined => {
    const visible = source.getSnapshot();
    refreshDue.current = visible && (refreshDue.current || !lastVisible.current);
    lastVisible.current = visible;
    const query = queryByKey(client, options.queryKey);
    // An unused preload is evicted even under a hidden screen, whose read finds the entry that
    // takes its place only by being drawn.
    if (narrow && visible && query !== drawnQuery.current) redraw();
    return query;
  });

  const settle = useLatest((query: Query) => {
    if (queryByKey(client, options.queryKey) !== query) return;
    if (!source.getSnapshot()) {
      if (!query.isActive() && !ownsPreload(query)) void query.cancel({ revert: true });
      return;
    }
    const refresh = refreshDue.current;
    refreshDue.current = false;
    const wanted = isWanted(options, query);
    if (wanted) claimPreloadQuery(query);

    if (connectivity !== 'offline' && isRecoverableReadError(currentReadError(query.state))) {
      recoverQuery(query);
    } else if (
      // Any other read gets this refresh from the library, as its screen is drawn again.
      narrow &&
      refresh &&
      wanted &&
      query.isActive() &&
      query.isStaleByTime(visibleStaleTime(options, query))
    ) {
      query.fetch(undefined, { cancelRefetch: false }).catch(logFailure);
    }
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these changes asks for a check.
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    function check(): void {
      clearTimeout(timer);
      const query = noteVisibility.current();
      // Later, when every screen of this change has been drawn and has told the cache.
      if (query) timer = setTimeout(() => settle.current(query), 0);
    }
    check();
    const stop = narrow ? source.subscribe(check) : undefined;
    return () => {
      clearTimeout(timer);
      stop?.();
    };
  }, [client, options.queryHash, source, connectivity, revision, narrow, drawnVisible]);
}

/** The caller's options, changed so that the read runs only while its screen can be seen. */
export function useVisibleOptions(options: UseQueryOptions, ownClient?: QueryClient) {
  const client = useQueryClient(ownClient);
  const source = useReadVisibilitySource();
  const effective = client.defaultQueryOptions(options);
  const narrow = isNarrowRead(effective);
  const drawnVisible = useSyncExternalStore(
    narrow ? subscribeToNothing : source.subscribe,
    narrow ? alwaysVisible : source.getSnapshot,
    narrow ? alwaysVisible : source.getSnapshot,
  );
  useFollowVisibility({ client, options: effective, source, narrow, drawnVisible });

  return {
    ...options,
    ...visibleOptions(effective, narrow ? source.getSnapshot : () => drawnVisible),
  };
}

/** The library's `useQuery`, for a read that runs only while its screen can be seen. */
export const useQuery = function useQuery(options: UseQueryOptions, client?: QueryClient) {
  return useLibraryQuery(useVisibleOptions(options, client), client);
} as typeof useLibraryQuery;

/** The library's `useInfiniteQuery`, for a read that runs only while its screen can be seen. */
export const useInfiniteQuery = function useInfiniteQuery(
  options: Parameters<typeof useLibraryInfiniteQuery>[0],
  client?: QueryClient,
) {
  return useLibraryInfiniteQuery(
    useVisibleOptions(options as UseQueryOptions, client) as typeof options,
    client,
  );
} as typeof useLibraryInfiniteQuery;

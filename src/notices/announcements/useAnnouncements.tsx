import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { queryByKey, useQuery, useReadVisibility } from '../../core/query';
import type { AnnouncementScope } from '../../translation/advertising/announcementContext';
import {
  announcementQueryKey,
  type FeedSnapshot,
  nextReadAfter,
  readFeed,
  shownFeed,
} from './announcementFeed';

const AnnouncementActiveContext = createContext(true);

/** Active while its screen has the focus and the app is in front. */
export function AnnouncementActivity({ children }: { readonly children: ReactNode }) {
  const active = useReadVisibility();
  return <AnnouncementActiveContext value={active}>{children}</AnnouncementActiveContext>;
}

const JOIN = { cancelRefetch: false };

export function useAnnouncements(scope: AnnouncementScope) {
  const active = use(AnnouncementActiveContext);
  const [refreshing, setRefreshing] = useState(false);
  const { data, error, refetch } = useQuery<FeedSnapshot>({
    queryKey: announcementQueryKey(scope),
    queryFn: ({ client, queryKey, signal }) =>
      readFeed(queryByKey(client, queryKey) ?? scope, scope, signal),
    enabled: active,
    staleTime: ({ state }) => state.data?.refreshAfterMs ?? 0,
    refetchInterval: ({ state }) => nextReadAfter(state),
    refetchIntervalInBackground: false,
    refetchOnMount: 'always',
    retry: false,
    gcTime: 0,
  });

  // Nothing is cancelled here: `useQuery` does that for a read that no screen sees any more, and
  // leaves alone the one that the screen on top has just started.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a scope is new at every drawing; its values count.
  useEffect(() => {
    if (active) void refetch(JOIN);
  }, [active, refetch, scope.apiBaseUrl, scope.clientPlatform, scope.regionCode]);

  async function refresh(): Promise<void> {
    setRefreshing(true);
    await refetch(JOIN);
    setRefreshing(false);
  }

  return { ...shownFeed({ data, error }), refreshing, refresh };
}

export type AnnouncementFeed = ReturnType<typeof useAnnouncements>;

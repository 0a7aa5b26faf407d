// The wrapped `useQuery` reads what is stale whenever its screen comes to be seen or its read is
// switched on, and stops a hidden screen's read. Only what is left is done here, so that one return
// to a screen stays one request.

import { hashKey, type QueryKey } from '@tanstack/react-query';
import { useEffect } from 'react';
import { logFailure } from '../../core/logging/logger';
import { networkState } from '../../core/network/networkState';
import {
  ownsPreload,
  queryByKey,
  useQueryClient,
  useReadVisibilitySource,
  warmRemaining,
} from '../../core/query';
import { useLatest } from '../../core/state/useLatest';

type Refetch = (options: { cancelRefetch: boolean }) => Promise<unknown>;

const isForeground = () => networkState.getSnapshot().foreground;

/** `always` says that the read is stale at once, and so is read at every focus. */
export function useSocialRefresh(
  key: QueryKey,
  refetch: Refetch,
  active: boolean,
  always: boolean,
): void {
  const client = useQueryClient();
  const source = useReadVisibilitySource();
  const hash = hashKey(key);

  const readUnlessStale = useLatest(() => {
    const query = queryByKey(client, key);
    if (query?.state.data === undefined || query.state.isInvalidated) return;
    if (always && warmRemaining(query) === 0) return;
    // A failure shows in the query's own state.
    refetch({ cancelRefetch: false }).catch(logFailure);
  });

  const cancel = useLatest((whoeverWaits: boolean) => {
    const query = queryByKey(client, key);
    if (!query || query.state.fetchStatus === 'idle') return;
    if (whoeverWaits || (!query.isActive() && !ownsPreload(query))) {
      void query.cancel({ revert: true });
    }
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: another key is another read.
  useEffect(() => {
    if (!active) {
      cancel.current(false);
      return undefined;
    }
    let foreground = isForeground();
    return source.subscribe(() => {
      if (foreground === isForeground()) return;
      foreground = !foreground;
      if (!foreground) cancel.current(true);
      else if (source.getSnapshot()) readUnlessStale.current();
    });
  }, [source, hash, active]);
}

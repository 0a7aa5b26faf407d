import { useEffect } from 'react';
import { logFailure } from '../logging/logger';
import { useLatest } from '../state/useLatest';
import { useReadVisibilitySource } from './readVisibility';

interface Refreshable {
  readonly refetch: (options: { cancelRefetch: boolean }) => Promise<unknown>;
}

/**
 * Reads again whenever the screen comes to be seen: at its focus, the first included, and when the
 * app returns to the front. The library's `refetch` would run a query that is switched off, hence
 * `enabled`. A fetch under way is joined; a failure shows in the query's own state.
 */
export function useRefreshOnReturn(read: Refreshable, enabled = true): void {
  const source = useReadVisibilitySource();
  const latest = useLatest(read);
  useEffect(() => {
    if (!enabled) return undefined;
    let seen = false;
    function check(): void {
      const before = seen;
      seen = source.getSnapshot();
      if (seen && !before) latest.current.refetch({ cancelRefetch: false }).catch(logFailure);
    }
    check();
    return source.subscribe(check);
  }, [source, enabled]);
}

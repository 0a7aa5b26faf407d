// Reads that failed with what may pass are tried again by themselves, as long as somebody sees them,
// and ever more slowly.

import type { Query, QueryClient } from '@tanstack/react-query';
import { endsAccess } from '../errors/appError';
import { logFailure } from '../logging/logger';
import { networkState } from '../network/networkState';
import { currentReadError, isRecoverableReadError, recoveryDelay } from '../network/readErrors';

function canRecover(query: Query): boolean {
  const { foreground, connectivity } = networkState.getSnapshot();
  return (
    foreground &&
    connectivity !== 'offline' &&
    query.isActive() &&
    query.state.fetchStatus === 'idle'
  );
}

/** Fetches a visible, idle query again; its failure stays in the query's state. */
export function recoverQuery(query: Query): void {
  if (!canRecover(query)) return;
  // A paged query whose further page failed must fetch that page, not the whole list.
  const { fetchMeta } = query.state;
  query
    .fetch(undefined, { cancelRefetch: false, ...(fetchMeta && { meta: fetchMeta }) })
    .catch(logFailure);
}

/** What the account may no longer see, or what is gone, must not stay on the screen. */
function losesData(query: Query): boolean {
  const { data, error } = query.state;
  return data !== undefined && endsAccess(error);
}

/** Recovers the reads of a whole cache until the returned function is called. */
export function bindReadRecovery(client: QueryClient): () => void {
  const cache = client.getQueryCache();
  const timers = new Map<Query, ReturnType<typeof setTimeout>>();
  const attempts = new Map<Query, number>();

  function clearTimer(query: Query): void {
    clearTimeout(timers.get(query));
    timers.delete(query);
  }

  function isEligible(query: Query): boolean {
    return canRecover(query) && isRecoverableReadError(currentReadError(query.state));
  }

  function schedule(query: Query, atOnce = false): void {
    if (!isEligible(query)) {
      clearTimer(query);
      if (query.state.status === 'success' && !currentReadError(query.state)) {
        attempts.delete(query);
      }
      return;
    }
    if (atOnce) clearTimer(query);
    if (timers.has(query)) return;
    const delay = atOnce
      ? 0
      : recoveryDelay(attempts.get(query) ?? 0, currentReadError(query.state));
    timers.set(query, setTimeout(attempt, delay, query));
  }

  function attempt(query: Query): void {
    timers.delete(query);
    if (!isEligible(query)) return;
    attempts.set(query, (attempts.get(query) ?? 0) + 1);
    recoverQuery(query);
  }

  for (const query of cache.getAll()) schedule(query);

  const stopCache = cache.subscribe(({ type, query }) => {
    if (type === 'removed') {
      clearTimer(query);
      attempts.delete(query);
      return;
    }
    // Setting the state raises the next event from within this one; by then the data is gone.
    if (losesData(query)) query.setState({ data: undefined, dataUpdatedAt: 0 });
    schedule(query, type === 'observerAdded');
  });
  const stopNetwork = networkState.subscribe(() => {
    for (const query of cache.getAll()) schedule(query, true);
  });

  return () => {
    stopCache();
    stopNetwork();
    for (const timer of timers.values()) clearTimeout(timer);
    timers.clear();
    attempts.clear();
  };
}

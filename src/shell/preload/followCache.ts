/*
 * Collects query cache events and, in a microtask, turns them into calls on the listener in the
 * order they came, closing each batch with one call of changed. Stopping it also drops what was
 * collected.
 */
import type { Query, QueryCacheNotifyEvent, QueryClient } from '@tanstack/react-query';
import { ownsPreload } from '../../core/query/preloadLeases';
import type { TabTarget } from '../../navigation/readiness/tabReadiness';
import { affected } from './affected';

interface CacheListener {
  removed(target: TabTarget): void;
  switchedOff(targets: readonly TabTarget[]): void;
  invalidated(targets: readonly TabTarget[]): void;
  /** Once, after all the changes of a turn. */
  changed(): void;
}

function tell(listener: CacheListener, event: QueryCacheNotifyEvent): void {
  const query = event.query as Query;
  const targets = affected(query.queryKey);
  if (event.type === 'removed') for (const target of targets) listener.removed(target);
  if (event.type !== 'updated') return;
  const { action } = event;
  // An invalidation of a query that ownsPreload claims is not passed on.
  if (action.type === 'invalidate' && !ownsPreload(query)) listener.invalidated(targets);
  const isSwitch = query.queryKey[0] === 'feature-access';
  // React Query marks data written by setQueryData as manual, so only a fetched false counts as
  // switching off.
  if (isSwitch && action.type === 'success' && !action.manual && action.data === false) {
    listener.switchedOff(targets);
  }
}

/** Tells what the query cache's changes mean for the tabs; later, as some come amid a drawing. */
export function followCache(client: QueryClient, listener: CacheListener): () => void {
  const events: QueryCacheNotifyEvent[] = [];

  function flush(): void {
    if (events.length === 0) return;
    // Emptying the array first lets an event raised by a listener start a new batch.
    for (const event of events.splice(0)) tell(listener, event);
    listener.changed();
  }

  const unsubscribe = client.getQueryCache().subscribe((event) => {
    if (event.type !== 'added' && event.type !== 'removed' && event.type !== 'updated') return;
    // Only the first event of a batch schedules the flush.
    if (events.push(event) === 1) void Promise.resolve().then(flush);
  });
  return () => {
    unsubscribe();
    events.length = 0;
  };
}

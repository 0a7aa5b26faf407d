// Ties cached queries to the background preload that fetches them: while it runs, hidden screens
// leave the query alone; its result stays fresh for a while, and goes when nobody uses it.
import type { Query, QueryClient, QueryKey } from '@tanstack/react-query';
import { preloadRuntime } from '../http/preloadRuntime';
import { queryByKey } from './queryByKey';

export type TabTarget = 'partner' | 'dates' | 'chats' | 'community' | 'learning' | 'profile';

/** What the tab preloader shows of one of its runs. */
export interface PreloadLease {
  readonly target: TabTarget;
  /** Aborted when the preload is stopped or superseded. */
  readonly signal: AbortSignal;
  /** The user has opened the tab, and its results are in use. */
  readonly claimed: boolean;
}

export interface WarmRecord {
  readonly lease: PreloadLease;
  /** The result counts as fresh up to this time. */
  readonly until: number;
  /** An unused result leaves the cache at this time. */
  readonly retainedUntil: number;
  /** The query's data update time when it was warmed. */
  readonly updatedAt: number;
  /** A screen has started to use the result. */
  consumed: boolean;
  /** The result must be read again when it is used. */
  revalidate: boolean;
  timer: ReturnType<typeof setTimeout> | undefined;
}

const RETENTION_MS = 600_000;

const leases = new WeakMap<Query, PreloadLease>();
const warm = new WeakMap<Query, WarmRecord>();
const unconsumed = new Set<Query>();

/** The returned function detaches this lease only, never a later preload's. */
export function attachQueryLease(query: Query, lease: PreloadLease): () => void {
  leases.set(query, lease);
  return () => {
    if (leases.get(query) === lease) leases.delete(query);
  };
}

/** A preload that still runs is fetching the query. */
export function ownsPreload(query: Query): boolean {
  return leases.get(query)?.signal.aborted === false;
}

/** Keeps a preloaded result fresh for `warmMs`; `keepRetention` leaves its eviction time as it was. */
export function retainWarm(
  client: QueryClient,
  query: Query,
  lease: PreloadLease,
  warmMs: number,
  keepRetention = false,
): void {
  const now = Date.now();
  const earlier = warm.get(query);
  clearTimeout(earlier?.timer);

  const record: WarmRecord = {
    lease,
    until: now + warmMs,
    retainedUntil: keepRetention && earlier ? earlier.retainedUntil : now + RETENTION_MS,
    updatedAt: query.state.dataUpdatedAt,
    consumed: lease.claimed || query.isActive(),
    revalidate: false,
    timer: undefined,
  };
  warm.set(query, record);

  if (record.consumed) {
    unconsumed.delete(query);
    return;
  }
  unconsumed.add(query);
  record.timer = setTimeout(
    () => {
      preloadRuntime.record({ event: 'unconsumed-expired', target: lease.target });
      unconsumed.delete(query);
      warm.delete(query);
      if (!query.isActive() && query.state.fetchStatus !== 'fetching') {
        client.getQueryCache().remove(query);
      }
    },
    Math.max(0, record.retainedUntil - now),
  );
}

/** How many ms the preloaded result still counts as fresh. */
export function warmRemaining(query: Query): number {
  const record = warm.get(query);
  if (!record || query.state.isInvalidated || query.state.data === undefined) return 0;
  return Math.max(0, record.until - Date.now());
}

/** People and dates around the user change quickly, so an outdated preload is read again. */
function isDiscoveryKey([feature, , section]: QueryKey): boolean {
  return (
    feature === 'dates-discovery' ||
    (feature === 'social' && (section === 'discovery' || section === 'profile'))
  );
}

export function needsPreloadRevalidation(query: Query): boolean {
  const record = warm.get(query);
  if (!record || !isDiscoveryKey(query.queryKey)) return false;
  if (record.lease.target !== 'partner' && record.lease.target !== 'dates') return false;
  if (query.state.dataUpdatedAt !== record.updatedAt) return false;
  const outdated = query.state.isInvalidated || record.until <= Date.now();
  return record.revalidate || (!record.consumed && outdated);
}

/** A visible screen uses the query: its preloaded result is no longer up for eviction. */
export function claimPreloadQuery(query: Query): void {
  const record = warm.get(query);
  if (!record) return;
  record.revalidate = needsPreloadRevalidation(query);
  if (!record.consumed) {
    preloadRuntime.record({
      event: warmRemaining(query) > 0 ? 'cache-hit' : 'cache-expired',
      target: record.lease.target,
    });
  }
  record.consumed = true;
  clearTimeout(record.timer);
  unconsumed.delete(query);
}

/** The read is under way or still warm, so a screen that gains focus need not start it again. */
export function skipFocusRead(client: QueryClient, key: QueryKey): boolean {
  const query = queryByKey(client, key);
  return (
    query !== undefined && (query.state.fetchStatus === 'fetching' || warmRemaining(query) > 0)
  );
}

/** Drops preloaded results that no screen has used. */
export function discardUnconsumed(
  client: QueryClient,
  accepts: (query: Query) => boolean = () => true,
): void {
  const cache = client.getQueryCache();
  for (const query of [...unconsumed]) {
    if (cache.get(query.queryHash) !== query || !accepts(query)) continue;
    clearTimeout(warm.get(query)?.timer);
    unconsumed.delete(query);
    warm.delete(query);
    if (!query.isActive()) cache.remove(query);
  }
}

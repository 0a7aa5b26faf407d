/*
 * Exercises the lease and warm-record functions against a real query client, with fake timers
 * moving both the clock and the eviction timeouts. A test puts data in the cache, warms or leases
 * its query, lets time pass, and reads the outcome from the cache, the warm state or the events of
 * preloadRuntime. The client is shared, so it is emptied before each test.
 */
import { type QueryKey, QueryObserver } from '@tanstack/react-query';
import { preloadRuntime } from '../http/preloadRuntime';
import {
  attachQueryLease,
  claimPreloadQuery,
  discardUnconsumed,
  needsPreloadRevalidation,
  ownsPreload,
  type PreloadLease,
  retainWarm,
  skipFocusRead,
  warmRemaining,
} from './preloadLeases';
import { queryByKey } from './queryByKey';
import { createQueryClient } from './queryClient';

const MINUTE = 60_000;
const PEOPLE: QueryKey = ['social', 'account', 'discovery'];

const client = createQueryClient();
// Only the leases shall remove queries here.
client.setQueryDefaults([], { gcTime: Number.POSITIVE_INFINITY });

function lease(fields: Partial<PreloadLease> = {}): PreloadLease {
  return { target: 'partner', signal: new AbortController().signal, claimed: false, ...fields };
}

function cached(key: QueryKey) {
  client.setQueryData(key, ['ນາງ ຄຳ']);
  const query = queryByKey(client, key);
  if (!query) throw new Error('not cached');
  return query;
}

/**
 * Subscribing is what makes the query active; it does not claim the result.
 */
function observe(key: QueryKey) {
  return new QueryObserver(client, { queryKey: key, queryFn: () => [] }).subscribe(() => {});
}

const recorded = () => preloadRuntime.events().map(({ event }) => event);

beforeEach(() => {
  jest.useFakeTimers();
  client.clear();
});
afterEach(() => jest.useRealTimers());

test('only a running preload owns its query, whatever an earlier one detaches', () => {
  const query = cached(PEOPLE);
  const running = new AbortController();
  const detachEarlier = attachQueryLease(query, lease());
  attachQueryLease(query, lease({ signal: running.signal }));
  // The lease in place is now a different object, so this call removes nothing.
  detachEarlier();
  expect(ownsPreload(query)).toBe(true);
  running.abort();
  expect(ownsPreload(query)).toBe(false);
});

test.each([
  ['a further page keeps the first eviction time', true, 10],
  ['a new warm-up starts it again', false, 14],
])('%s', (_, keepRetention, evictedAfter) => {
  const query = cached(PEOPLE);
  retainWarm(client, query, lease(), MINUTE);
  jest.advanceTimersByTime(4 * MINUTE);
  retainWarm(client, query, lease(), MINUTE, keepRetention);
  // Stops 1 ms short of the eviction. At minute 4 the kept time leaves 6 of the first 10 minutes,
  // while a new warm-up starts a full 10, which ends at 14.
  jest.advanceTimersByTime((evictedAfter - 4) * MINUTE - 1);
  expect(queryByKey(client, PEOPLE)).toBe(query);
  jest.advanceTimersByTime(1);
  expect(queryByKey(client, PEOPLE)).toBeUndefined();
  expect(recorded().at(-1)).toBe('unconsumed-expired');
});

test('a result on a screen outlives its eviction and a discard, but is no longer warm', () => {
  const evicted = cached(PEOPLE);
  retainWarm(client, evicted, lease(), 20 * MINUTE);
  const discarded = cached(['dates-discovery']);
  retainWarm(client, discarded, lease(), 20 * MINUTE);
  const stops = [observe(PEOPLE), observe(['dates-discovery'])];

  discardUnconsumed(client, (query) => query === discarded);
  // The discard deletes the warm record, yet an active query stays in the cache.
  expect(warmRemaining(discarded)).toBe(0);
  expect(warmRemaining(evicted)).toBe(20 * MINUTE);
  jest.advanceTimersByTime(10 * MINUTE);
  // Freshness was set to 20 minutes, but the 10-minute retention timer deletes the record first.
  expect(warmRemaining(evicted)).toBe(0);
  expect(client.getQueryCache().getAll()).toEqual([evicted, discarded]);
  for (const stop of stops) stop();
});

test.each<[string, QueryKey, PreloadLease['target'], number, string, boolean]>([
  ['in time', PEOPLE, 'partner', 0, 'cache-hit', false],
  ['late', PEOPLE, 'partner', 2, 'cache-expired', true],
  ['late, dates', ['dates-discovery'], 'dates', 2, 'cache-expired', true],
  ['late, but no discovery', ['social', 'account', 'feed'], 'partner', 2, 'cache-expired', false],
  ['late, but another tab', PEOPLE, 'community', 2, 'cache-expired', false],
])('a claim %s', (_, key, target, minutes, event, revalidates) => {
  const query = cached(key);
  retainWarm(client, query, lease({ target }), MINUTE);
  jest.advanceTimersByTime(minutes * MINUTE);
  claimPreloadQuery(query);
  // The first claim marks the record consumed, so the second must add no event, yet it has to
  // carry revalidate over.
  const count = recorded().length;
  claimPreloadQuery(query);
  expect(recorded()).toHaveLength(count);
  expect(preloadRuntime.events().at(-1)).toMatchObject({ event, target });
  expect(needsPreloadRevalidation(query)).toBe(revalidates);

  // Read since then, and used: neither read again nor evicted.
  jest.advanceTimersByTime(1);
  // The write gives the data an update time that differs from the one in the record, which ends
  // the need to revalidate.
  client.setQueryData(key, []);
  expect(needsPreloadRevalidation(query)).toBe(false);
  // 20 minutes go past the 10-minute retention; the claim has cleared that timer.
  jest.advanceTimersByTime(20 * MINUTE);
  expect(queryByKey(client, key)).toBe(query);
});

test('a focus read is left out while the result is warm and not invalidated', async () => {
  expect(skipFocusRead(client, PEOPLE)).toBe(false);
  retainWarm(client, cached(PEOPLE), lease({ claimed: true }), MINUTE);
  expect(skipFocusRead(client, PEOPLE)).toBe(true);
  // Invalidation brings warmRemaining to 0 although the minute has not passed, and without an
  // observer no fetch starts.
  await client.invalidateQueries({ queryKey: PEOPLE });
  expect(skipFocusRead(client, PEOPLE)).toBe(false);
});

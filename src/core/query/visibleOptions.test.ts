/*
 * Calls the functions that `visibleOptions` returns directly, without drawing anything. The
 * client, its one cached query and the fake clock are shared by the tests, so time moved by one
 * carries into the next, and `cachedQuery` writes the data anew to give it a current date and no
 * error.
 */
import type { Query, QueryObserverOptions } from '@tanstack/react-query';
import { ForbiddenError, NetworkError, NotFoundError, ServerError } from '../errors/appError';
import { isReadWaiting, markRetainedRead, retainedReadError } from '../network/readErrors';
import { retainWarm } from './preloadLeases';
import { queryByKey } from './queryByKey';
import { createQueryClient, shouldRetry } from './queryClient';
import { isNarrowRead, visibleOptions } from './visibleOptions';

beforeAll(() => jest.useFakeTimers());

const offline = new NetworkError();

const visible = (own: Partial<QueryObserverOptions> = {}) =>
  visibleOptions({ queryKey: ['lesson'], ...own }, () => true);

const client = createQueryClient();

function cachedQuery(): Query {
  client.setQueryData(['lesson'], { title: '第一课' });
  const query = queryByKey(client, ['lesson']);
  if (!query) throw new Error('not cached');
  return query;
}

test.each<[string, Partial<QueryObserverOptions>]>([
  ['deep', {}],
  ['no', { structuralSharing: false }],
  ['its own', { structuralSharing: (earlier) => earlier }],
])('with %s sharing the data carries the newest answer’s failure', (_, own) => {
  const { structuralSharing: share } = visible(own);
  const shown = { title: '第一课' };

  // Equal to `shown` but another object. Deep sharing therefore answers with `shown`, and the mark
  // has to arrive on a copy of it; without sharing, `kept` itself is the result.
  const kept = { title: '第一课' };
  markRetainedRead(kept, offline);
  const afterOutage = share(shown, kept);
  expect(retainedReadError(afterOutage)).toBe(offline);

  const afterSuccess = share(afterOutage, { title: '第一课' });
  expect(retainedReadError(afterSuccess)).toBeUndefined();
});

// The columns are `isPending`, the error, the mark on the data and the expected answer. A present
// error outweighs the mark, as the last row shows.
test.each([
  ['no answer yet', true, null, null, true],
  ['no network', false, offline, null, true],
  ['a firewall', false, new ForbiddenError('', { status: 403, details: '<html>' }), null, true],
  ['data kept without network', false, null, offline, true],
  ['data kept after a server fault', false, null, new ServerError(), false],
  ['gone', false, new NotFoundError(), offline, false],
])('%s: waiting %s', (_, isPending, error, retained, waiting) => {
  const data = {};
  markRetainedRead(data, retained);
  expect(isReadWaiting({ isPending, error, data })).toBe(waiting);
});

// A recoverable error is refused before the caller's rule is asked, so even `retry: true` gives 0
// for `offline`.
test.each<[string, Partial<QueryObserverOptions>, Error, number]>([
  ['the app’s rule', { retry: shouldRetry }, new Error('not what we parse'), 1],
  ['the app’s rule', { retry: shouldRetry }, new NotFoundError(), 0],
  ['always', { retry: true }, offline, 0],
  ['a number', { retry: 4 }, new NotFoundError(), 4],
  ['never', { retry: false }, new Error(), 0],
  ['no rule', {}, new Error(), 3],
])('%s retries as often as it should', (_, own, error, expected) => {
  const rule = visible(own).retry;
  let retries = 0;
  // The bound ends the loop for a rule that would never refuse.
  while (retries < 10 && rule(retries, error)) retries += 1;
  expect(retries).toBe(expected);
});

// One millisecond before the end, the age of 299,999 plus the remaining 1 gives a stale time of
// 300,000, above the caller's 60,000. After that the warmth is gone and the data is older than its
// own limit.
test('a preloaded result stays fresh to the end of its warm time', () => {
  const query = cachedQuery();
  const { signal } = new AbortController();
  retainWarm(client, query, { target: 'learning', signal, claimed: true }, 300_000);
  const isStale = () => query.isStaleByTime(visible({ staleTime: 60_000 }).staleTime(query));
  jest.advanceTimersByTime(299_999);
  expect(isStale()).toBe(false);
  jest.advanceTimersByTime(1);
  expect(isStale()).toBe(true);
});

test('data read before the clock was set back is stale', () => {
  const query = cachedQuery();
  // The age becomes -1 and is returned as the stale time, which leaves exactly 0 until stale. A
  // stale time of 0 would still leave 1 ms of freshness.
  jest.setSystemTime(Date.now() - 1);
  expect(query.isStaleByTime(visible({ staleTime: 60_000 }).staleTime(query))).toBe(true);
});

test('polling pauses while the last answer was a failure', () => {
  const { refetchInterval } = visible({ refetchInterval: 5_000 });
  const query = cachedQuery();
  expect(refetchInterval(query)).toBe(5_000);
  query.setState({ error: new ServerError() });
  expect(refetchInterval(query)).toBe(false);
});

// Polling rules out a narrow read even when its props fit, and so does a single prop outside the
// permitted set.
test.each([
  [{ notifyOnChangeProps: ['data', 'error'] }, true],
  [{ notifyOnChangeProps: ['data'], refetchInterval: 5_000 }, false],
  [{ notifyOnChangeProps: ['data', 'isFetching'] }, false],
  [{ notifyOnChangeProps: [] }, false],
  [{ notifyOnChangeProps: 'all' }, false],
  [{}, false],
] as [Partial<QueryObserverOptions>, boolean][])('%j is narrow: %s', (options, narrow) => {
  expect(isNarrowRead(options)).toBe(narrow);
});

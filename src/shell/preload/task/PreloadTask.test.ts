/*
 * Runs `PreloadTask` against a real `QueryClient` with fake timers, so that warmth can be compared
 * to the millisecond. The tests follow a read through reuse, pausing, joining a page's request,
 * stopping and cancelling, and then through lists of several pages. The variables `allowed` and
 * `inScope` are read by the tasks through closures, so a test can change them while a task is
 * under way.
 */
import { InfiniteQueryObserver, QueryClient, QueryObserver } from '@tanstack/react-query';
import { warmRemaining } from '../../../core/query/preloadLeases';
import { queryByKey } from '../../../core/query/queryByKey';
import { PreloadQueue } from './PreloadQueue';
import { PreloadTask } from './PreloadTask';

const KEY = ['social', 'noy', 'feed'];
const WARM = 60_000;
/**
 * By default every picture is already held, so media never keeps a task from being ready.
 */
const images = { has: () => true, prefetch: async () => true };

let client: QueryClient;
let allowed: boolean;
let inScope: boolean;
const newTask = (options = {}) =>
  new PreloadTask('community', client, () => allowed, {
    images,
    inScope: () => inScope,
    ...options,
  });
/**
 * Moves the clock by nothing but lets pending promises and due timers run.
 */
const settle = () => jest.advanceTimersByTimeAsync(0);
/**
 * Gives undefined without an entry, which differs from the 0 of an entry that is cold.
 */
const warmth = (key = KEY) => {
  const query = queryByKey(client, key);
  return query && warmRemaining(query);
};
/**
 * Turns a rejection into its message, so a test can start a step, act, and compare the result
 * later.
 */
const outcome = (step: Promise<unknown>) => step.catch((failure: Error) => failure.message);

/**
 * A read that stays open until the test answers it. The returned `answer` looks up the current
 * resolver at each call, because that exists only once the read has begun.
 */
function slowRead() {
  let answer = (_value: string) => {};
  const read = jest.fn(
    (_signal: AbortSignal) =>
      new Promise<string>((resolve) => {
        answer = resolve;
      }),
  );
  return { read, answer: (value: string) => answer(value) };
}

/**
 * Each page holds its own cursor: cursor 4 gives the item 4 and leads on to 5, and no cursor gives
 * 0.
 */
function numberedList() {
  const read = jest.fn(async (cursor = '0') => ({
    items: [cursor],
    next: `${Number(cursor) + 1}`,
  }));
  return { key: KEY, read, next: (page: { next: string }) => page.next, warmMs: WARM };
}

function showPage(queryFn: () => Promise<string>) {
  // The subscription makes the query active. With endless `staleTime` the page reads for itself
  // only when the cache has no data.
  const page = new QueryObserver(client, { queryKey: KEY, queryFn, staleTime: Infinity });
  page.subscribe(() => {});
  return page;
}

beforeEach(() => {
  jest.useFakeTimers();
  client = new QueryClient();
  allowed = true;
  inScope = true;
});
afterEach(() => jest.useRealTimers());

test('what is fresh is reused; an empty answer is warm briefly, and so is all after it', async () => {
  const read = jest.fn(async () => ({ items: [] }));
  const task = newTask();
  await task.query(KEY, read, WARM);
  await task.query(['other'], async () => 'x', WARM);
  await newTask().query(KEY, read, WARM);
  // The empty list cuts its 60 seconds to 15, and the full answer read after it in the same task
  // gets no more than that. The second task finds the list warm, so there is one call.
  expect([read.mock.calls.length, warmth(), warmth(['other'])]).toEqual([1, 15_000, 15_000]);
  expect(task.status()).toMatchObject({ dataReady: true, mediaReady: true });
});

test.each([
  ['goes on after a pause', () => {}, 'second'],
  [
    'gives up when what it read has changed',
    () => client.setQueryData(KEY, 'new'),
    'Preload deferred',
  ],
])('a task %s', async (_name, meanwhile, expected) => {
  const task = newTask();
  await task.query(KEY, async () => 'first', WARM);
  allowed = false;
  const step = outcome(task.query(['other'], async () => 'second', WARM));
  // The clock has to move, since a change is noticed by the time of the update. Without these 10
  // ms the new data would carry the same time as the old.
  await jest.advanceTimersByTimeAsync(10);
  expect(task.paused).toBe(true);
  meanwhile();
  allowed = true;
  task.resume();
  expect(await step).toBe(expected);
});

test('a touch that comes while it waits for the read of another only pauses it', async () => {
  const { read, answer } = slowRead();
  // The page's request is under way before the task asks, so the task has to wait for it instead
  // of sending its own.
  showPage(() => read(new AbortController().signal));
  const task = newTask();
  const step = outcome(task.query(KEY, read, WARM));
  await settle();
  allowed = false;
  answer('joined');
  await settle();
  allowed = true;
  task.resume();
  // One call in all: after the pause the task takes the joined answer and does not read again.
  expect([await step, read.mock.calls.length]).toEqual(['joined', 1]);
});

// An unforced stop lets the preload finish for the waiting page. A forced one cancels it, and the
// page then reads for itself, but only while the session is in scope.
test.each([
  { forced: false, scope: true, shown: 'preloaded' },
  { forced: true, scope: true, shown: 'read by the page' },
  { forced: true, scope: false, shown: undefined },
])('stopped while a page waits: %p', async ({ forced, scope, shown }) => {
  const { read, answer } = slowRead();
  const task = newTask();
  void outcome(task.query(KEY, read, WARM));
  await settle();
  const page = showPage(async () => 'read by the page');
  inScope = scope;
  task.stop(forced);
  // After a forced stop this answer comes too late and must not reach the page.
  answer('preloaded');
  await settle();
  expect(page.getCurrentResult().data).toBe(shown);
});

test('a cancelled read leaves the old data cold, and the lane free', async () => {
  // The old data is exactly as old as the warm time, so it does not count as fresh and the task
  // must fetch.
  client.setQueryData(KEY, 'old', { updatedAt: Date.now() - WARM });
  const queue = new PreloadQueue();
  const { read } = slowRead();
  const task = newTask({ queue });
  const step = outcome(task.query(KEY, read, WARM));
  await settle();
  task.pause();
  expect(await step).toBe('Preload superseded');
  expect([read.mock.calls[0]?.[0].aborted, warmth(), task.dataCompleted]).toEqual([true, 0, 0]);
  // Both tasks share the queue. Had the cancelled read kept the data lane, this one would never
  // start.
  expect(await newTask({ queue }).query(['other'], async () => 'next', WARM)).toBe('next');
});

test('a later read of a preloaded list asks the server for all its pages', async () => {
  // The page in hand differs from what the server would give, so the later refetch can be told
  // from it.
  const list = { ...numberedList(), beginning: { items: ['in hand'], next: '1' } };
  const task = newTask();
  await task.page(list);
  await task.page(list, true, 1);
  // The first page came from `beginning`, so only the second was requested.
  expect(list.read).toHaveBeenCalledTimes(1);
  task.stop();
  // The refetch begins without a cursor and follows `next` from there, so the item 0 replaces the
  // page in hand.
  await client.refetchQueries({ queryKey: KEY });
  expect(client.getQueryData(KEY)).toMatchObject({ pages: [{ items: ['0'] }, { items: ['1'] }] });
});

// A list that nobody has mounted is cut to its first page and read once from its cursor. A mounted
// one keeps both pages and stays invalidated, without a request.
test.each([
  { isMounted: false, cursors: ['4'], reads: 1 },
  { isMounted: true, cursors: ['4', '5'], reads: 0 },
])('an outdated list of several pages: %p', async ({ isMounted, cursors, reads }) => {
  const list = numberedList();
  const pages = [await list.read('4'), await list.read('5')];
  // The two calls that made up the pages must not count as reads of the task.
  list.read.mockClear();
  client.setQueryData(KEY, { pages, pageParams: ['4', '5'] });
  await client.invalidateQueries();
  if (isMounted) {
    // Disabled, so that the observer is mounted without sending a request of its own.
    const hidden = { queryKey: KEY, enabled: false, initialPageParam: null };
    new InfiniteQueryObserver(client, { ...hidden, getNextPageParam: () => null }).subscribe(
      () => {},
    );
  }
  const task = newTask();
  expect(await task.page(list)).toEqual(pages[0]);
  // The list has pages at 0 and 1 only; asking for index 2 gives nothing and does not extend a
  // mounted, outdated list.
  if (isMounted) expect(await task.page(list, true, 2)).toBeUndefined();
  expect(client.getQueryState(KEY)).toMatchObject({
    data: { pageParams: cursors },
    isInvalidated: isMounted,
  });
  expect(list.read).toHaveBeenCalledTimes(reads);
});

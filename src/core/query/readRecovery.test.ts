/*
 * Runs bindReadRecovery on a real query client with a mocked server and fake timers, and counts
 * how many reads arrive in a given stretch of time. A test typically mounts an observer, lets the
 * first read settle, and then changes the answer, the network state or the observer. networkState
 * is shared between tests, so the setup puts it back to online and in the foreground.
 */
import { InfiniteQueryObserver, QueryObserver } from '@tanstack/react-query';
import {
  ForbiddenError,
  NetworkError,
  NotFoundError,
  ServerError,
  UnauthorizedError,
  ValidationError,
} from '../errors/appError';
import { networkState } from '../network/networkState';
import { markRetainedRead } from '../network/readErrors';
import { createQueryClient } from './queryClient';
import { bindReadRecovery } from './readRecovery';

const client = createQueryClient();
const server = jest.fn<Promise<unknown>, unknown[]>();
let stops: (() => void)[] = [];

function show() {
  const observer = new QueryObserver(client, { queryKey: ['words'], queryFn: server });
  stops.push(observer.subscribe(() => {}));
  return observer;
}

/** Lets the time pass and tells how many reads reached the server in it. */
async function readsWithin(ms: number): Promise<number> {
  // mockClear drops the counted calls but keeps the answer a test has set.
  server.mockClear();
  await jest.advanceTimersByTimeAsync(ms);
  return server.mock.calls.length;
}

beforeEach(() => {
  jest.useFakeTimers();
  networkState.update({ connectivity: 'online', foreground: true });
  server.mockReset().mockResolvedValue(['ນ້ຳ']);
  stops = [bindReadRecovery(client)];
});
afterEach(() => {
  // Reversed, so observers unsubscribe before the recovery that was bound first is taken down.
  for (const stop of stops.reverse()) stop();
  client.clear();
  jest.useRealTimers();
});

test('a failing read is tried again ever more slowly, and from the start after a success', async () => {
  server.mockRejectedValue(new NetworkError());
  show();
  // Zero milliseconds still let the promises of the first read settle.
  await jest.advanceTimersByTimeAsync(0);
  for (const delay of [2_000, 5_000, 10_000, 30_000, 60_000, 60_000]) {
    expect(await readsWithin(delay - 1)).toBe(0);
    expect(await readsWithin(1)).toBe(1);
  }
  server.mockResolvedValue(['ນ້ຳ']);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(await readsWithin(600_000)).toBe(0);

  server.mockRejectedValue(new ServerError());
  await client.refetchQueries();
  // The success erased the attempt count; otherwise this wait would be 60 seconds.
  expect(await readsWithin(2_000)).toBe(1);
});

test('no try while offline or in the background; at once when that ends', async () => {
  server.mockRejectedValue(new NetworkError());
  show();
  await jest.advanceTimersByTimeAsync(0);
  networkState.update({ connectivity: 'offline' });
  expect(await readsWithin(60_000)).toBe(0);
  networkState.update({ foreground: false, connectivity: 'online' });
  expect(await readsWithin(60_000)).toBe(0);
  // A network change schedules with delay 0, hence the read within 0 ms.
  networkState.update({ foreground: true });
  expect(await readsWithin(0)).toBe(1);
});

test('a read that nobody sees is left alone', async () => {
  server.mockRejectedValue(new NetworkError());
  const observer = show();
  await jest.advanceTimersByTimeAsync(0);
  // The observer stays subscribed, but a disabled one does not make its query active.
  observer.setOptions({ ...observer.options, enabled: false });
  expect(await readsWithin(60_000)).toBe(0);
});

test('data kept in spite of a failure counts as a failed read', async () => {
  const kept = ['ນ້ຳ'];
  markRetainedRead(kept, new NetworkError());
  server.mockResolvedValue(kept);
  show();
  await jest.advanceTimersByTimeAsync(0);
  expect(await readsWithin(2_000)).toBe(1);
  // The read succeeds, but the marked data keeps the attempt count from being erased, so the
  // second pause is 5 seconds.
  expect(await readsWithin(4_999)).toBe(0);
  expect(await readsWithin(1)).toBe(1);
});

test('of a long list only the page that failed is read again', async () => {
  const pages: unknown[] = [];
  const observer = new InfiniteQueryObserver(client, {
    queryKey: ['feed'],
    queryFn: async ({ pageParam }) => {
      pages.push(pageParam);
      // The third request is the first one for page 2; its repeat is the fourth and passes.
      if (pageParam === 2 && pages.length === 3) throw new NetworkError();
      return pageParam;
    },
    initialPageParam: 0,
    getNextPageParam: (last) => last + 1,
  });
  stops.push(observer.subscribe(() => {}));
  await jest.advanceTimersByTimeAsync(0);
  await observer.fetchNextPage();
  await observer.fetchNextPage();
  await jest.advanceTimersByTimeAsync(2_000);
  // recoverQuery passes on the fetch meta, so page 2 is repeated without pages 0 and 1.
  expect(pages).toEqual([0, 1, 2, 2]);
  expect(observer.getCurrentResult().data?.pages).toEqual([0, 1, 2]);
});

test.each([
  [new NotFoundError(), undefined],
  [new ForbiddenError(), undefined],
  [new UnauthorizedError(), undefined],
  [new ValidationError(), ['ນ້ຳ']],
  [new ServerError(), ['ນ້ຳ']],
])('after a %s the data shown is %j', async (error, data) => {
  const observer = show();
  await jest.advanceTimersByTimeAsync(0);
  server.mockRejectedValue(error);
  await client.refetchQueries();
  expect(observer.getCurrentResult()).toMatchObject({ status: 'error', error });
  // For the first three errors the data is cleared from the state while status and error stay.
  expect(observer.getCurrentResult().data).toEqual(data);
});

/*
 * Renders the hook with a fixed error and counts the calls of a mocked retry while fake timers
 * run. Since the error stays the same object, the growing pauses come from the hook's own attempt
 * count, not from new errors.
 */
import { act, renderHook } from '@testing-library/react-native';
import {
  type AppError,
  NetworkError,
  RateLimitError,
  ServerError,
  ValidationError,
} from '../errors/appError';
import { networkState } from '../network/networkState';
import { useAutomaticReadRecovery } from './useAutomaticReadRecovery';

const failure = new ServerError();
/**
 * The 20 seconds asked for win over the first pause of 2, so no try falls within a 2-second
 * window.
 */
const tooMany = new RateLimitError(undefined, { retryAfterSeconds: 20 });
const retry = jest.fn(async () => {});

async function triesWithin(ms: number): Promise<number> {
  retry.mockClear();
  await act(() => jest.advanceTimersByTimeAsync(ms));
  return retry.mock.calls.length;
}

beforeEach(() => {
  jest.useFakeTimers();
  networkState.update({ connectivity: 'online', foreground: true });
});

test('tries ever more slowly while the error stays, and at once when the connection returns', async () => {
  // The hook swallows this rejection and schedules the next try all the same.
  retry.mockRejectedValue(new NetworkError());
  const { unmount } = renderHook(() => useAutomaticReadRecovery(failure, retry));
  for (const delay of [2_000, 5_000, 10_000, 30_000, 60_000, 60_000]) {
    expect(await triesWithin(delay - 1)).toBe(0);
    expect(await triesWithin(1)).toBe(1);
  }
  act(() => networkState.update({ connectivity: 'offline' }));
  expect(await triesWithin(600_000)).toBe(0);
  act(() => networkState.update({ connectivity: 'online' }));
  // The wait is 0 here although the attempt count already stands at the 60-second step.
  expect(await triesWithin(0)).toBe(1);
  unmount();
  // Unmounting clears the timer and keeps a retry in progress from scheduling another.
  expect(await triesWithin(600_000)).toBe(0);
});

test.each<[string, AppError | null, boolean, number]>([
  ['a server fault', failure, true, 1],
  ['too many requests', new RateLimitError(), true, 1],
  ['too many requests, to be repeated later', tooMany, true, 0],
  ['a server fault, switched off', failure, false, 0],
  ['no error', null, true, 0],
  ['a refused input', new ValidationError(), true, 0],
])('after %s', async (_, error, enabled, tries) => {
  renderHook(() => useAutomaticReadRecovery(error, retry, enabled));
  expect(await triesWithin(2_000)).toBe(tries);
});

import { beginTransfer } from '../../core/http/preloadRuntime';
import { askAtRest } from './askAtRest';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['is put once the first screen has been read', false, [false, true]],
  ['is never put to somebody who has signed out meanwhile', true, [false]],
])('the question %s', async (_, leaves, asked) => {
  const permission = jest.fn(async (ask: boolean) => ask);
  const run = new AbortController();
  const answer = askAtRest({ permission }, run.signal);
  const reads = [beginTransfer(), beginTransfer()];
  for (const read of reads) {
    await jest.advanceTimersByTimeAsync(5000);
    expect(permission.mock.calls).toEqual([[false]]);
    read.finish();
  }
  if (leaves) run.abort();
  await jest.advanceTimersByTimeAsync(1000);
  expect(await answer).toBe(!leaves);
  expect(permission.mock.calls).toEqual(asked.map((ask) => [ask]));
});

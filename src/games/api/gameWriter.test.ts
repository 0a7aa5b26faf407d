/*
 * Exercises the game writer with a fake session and predictable ids. One test follows a failed
 * write through a second `write` and a retry to see which request ids are sent; the other covers a
 * missing owner and a session that changes during a write.
 */
import {
  NetworkError,
  NotFoundError,
  RateLimitError,
  UnauthorizedError,
} from '../../core/errors/appError';
import { createGameWriter } from './gameWriter';

function writer(owner: string | null = 'noy') {
  const session = { generation: 1 };
  let ids = 0;
  return {
    session,
    ...createGameWriter({
      owner,
      // Read afresh at each call, so a test can change the session in the middle of a write.
      getGeneration: () => session.generation,
      newId: () => `id-${++ids}`,
    }),
  };
}

test.each([
  [new NetworkError(), true],
  [new RateLimitError(), true],
  [new UnauthorizedError(), true],
  [new Error('another protocol'), true],
  [new NotFoundError(), false],
])('after %p the write stays pending: %p', async (error, stays) => {
  const { write, retry, getSnapshot } = writer();
  const sent: string[] = [];
  await write(async (id) => {
    if (sent.push(id) === 1) throw error;
  });
  expect(getSnapshot()).toEqual({ busy: false, error, canRetry: stays, blocked: stays });
  await write(async (id) => sent.push(id));
  await retry();
  // While the failed write is pending, the second `write` is ignored and the retry repeats 'id-1'.
  // After a `NotFoundError` nothing is pending, so the second write goes out as 'id-2' and the
  // retry does nothing.
  expect(sent).toEqual(['id-1', stays ? 'id-1' : 'id-2']);
  expect(getSnapshot()).toMatchObject({ blocked: false, error: null });
});

test('nothing is sent without an owner, and nothing applied for another session', async () => {
  const run = jest.fn();
  await writer(null).write(run);
  expect(run).not.toHaveBeenCalled();

  const { write, session } = writer();
  await write(async (_, isCurrent) => {
    session.generation += 1;
    run(isCurrent());
  });
  expect(run).toHaveBeenCalledWith(false);
});

/*
 * Checks that `runWhenIdle` runs its task once, whether the idle moment or the time limit comes
 * first, and not at all after a cancel. The fake idle callback waits in `idle` to be fired by
 * hand, and Jest's fake timers move the clock.
 */
import { runWhenIdle } from './idle';

type Engine = Pick<typeof globalThis, 'requestIdleCallback' | 'cancelIdleCallback'>;

let idle: (() => void) | undefined;

beforeEach(() => {
  jest.useFakeTimers();
  const engine: Engine = {
    requestIdleCallback: (callback) => {
      idle = () => callback({ didTimeout: false, timeRemaining: () => 50 });
      return 1;
    },
    cancelIdleCallback: () => {
      idle = undefined;
    },
  };
  Object.assign(globalThis, engine);
});

afterEach(() => jest.useRealTimers());

test.each([
  ['an idle moment comes first', () => idle?.(), 1],
  ['the thread is never idle', () => jest.advanceTimersByTime(2000), 1],
  ['neither has come', () => jest.advanceTimersByTime(1999), 0],
])('when %s', (_, pass, runs) => {
  const task = jest.fn();
  const cancel = runWhenIdle(task, 2000);
  pass();
  expect(task).toHaveBeenCalledTimes(runs);
  cancel();
  // Both triggers get another chance here, and neither may run the task again.
  idle?.();
  jest.advanceTimersByTime(5000);
  expect(task).toHaveBeenCalledTimes(runs);
});

/*
 * Checks on fake timers that a pause reports true when its time has passed and false when the
 * component goes first.
 */
import { renderHook } from '@testing-library/react-native';
import { usePause } from './usePause';

afterEach(() => jest.useRealTimers());

test('whoever waits learns whether the page is still there', async () => {
  jest.useFakeTimers();
  const { result, unmount } = renderHook(usePause);
  const first = result.current(800);
  const second = result.current(900);
  jest.advanceTimersByTime(800);
  unmount();
  expect([await first, await second]).toEqual([true, false]);
  // The second pause had 100 ms left; unmounting must clear its timer too.
  expect(jest.getTimerCount()).toBe(0);
});

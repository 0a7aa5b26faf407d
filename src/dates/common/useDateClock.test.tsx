import { act, renderHook } from '@testing-library/react-native';
import { useDateClock } from './useDateClock';

let mockEnter: (phase: string) => void;
jest.mock('../../platform/appState', () => ({
  currentAppState: () => 'active',
  onAppStateChange(listener: typeof mockEnter) {
    mockEnter = listener;
    return () => {};
  },
}));

beforeEach(() => jest.useFakeTimers({ now: 0 }));
afterEach(() => jest.useRealTimers());

test.each([
  ['only at its instants', undefined, [0, 0, 2000, 2000, 2500]],
  ['by steps until the last instant', 1000, [1000, 1000, 2000, 2000, 2500]],
])('the clock moves %s', (_, step, expected) => {
  const { result } = renderHook(() => useDateClock([2500, undefined, Number.NaN, 2000], step));
  const seen = [1000, 999, 1, 499, 60_000].map((ms) => {
    act(() => jest.advanceTimersByTime(ms));
    return result.current;
  });
  expect(seen).toEqual(expected);
});

test('it rests in the background and catches up on return', () => {
  const { result } = renderHook(() => useDateClock([1000]));
  act(() => mockEnter('background'));
  act(() => jest.advanceTimersByTime(5000));
  expect(result.current).toBe(0);
  act(() => mockEnter('active'));
  expect(result.current).toBe(5000);
});

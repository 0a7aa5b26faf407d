import { act, renderHook } from '@testing-library/react-native';
import { useChatHeaderLoading } from './useChatHeaderLoading';

const CURRENT = {
  value: {} as object | null,
  error: null,
  recoveryPending: false,
  connectionState: null,
};

test('the mark shows at once without data, stays while they are stale, and hides short waits', () => {
  jest.useFakeTimers();
  let state = { ...CURRENT, value: null as object | null };
  const resource = { getSnapshot: () => state };
  const { result, rerender } = renderHook(() => useChatHeaderLoading(resource, false));
  const after = (change: Partial<typeof CURRENT>, ms = 0) => {
    state = { ...CURRENT, ...change };
    rerender(undefined);
    act(() => jest.advanceTimersByTime(ms));
    return result.current;
  };
  const stale = { recoveryPending: true };
  expect(result.current).toBe(true);
  expect([after(stale), after({}), after(stale, 2999), after({}), after(stale, 3000)]).toEqual([
    true,
    false,
    false,
    false,
    true,
  ]);
  jest.useRealTimers();
});

import { act, renderHook } from '@testing-library/react-native';
import { askedIds, distanceLabel } from './distanceText';
import { useRedrawAt } from './useRedrawAt';

const NOW = Date.UTC(2026, 3, 14);
const valid = { status: 'available', expires_at: new Date(NOW + 1).toISOString() };

test.each([
  [undefined, '距离未知'],
  [{ status: 'hidden' }, ''],
  [{ ...valid, approximate_km: 12.5 }, '约 12.5 公里'],
  [{ ...valid, approximate_km: 3, less_than_km: 1 }, '小于 1 公里'],
  [{ ...valid, approximate_km: 3, expires_at: new Date(NOW).toISOString() }, '距离未知'],
  [{ ...valid, approximate_km: 3, expires_at: 'soon' }, '距离未知'],
  [valid, '距离未知'],
])('%j reads "%s"', (distance, label) => {
  expect(distanceLabel(distance, NOW, false)).toBe(label);
});

test('the same people give the same request of at most twenty', () => {
  const ids = [...'abcdefghijklmnopqrstuvwxy'];
  expect(askedIds([...ids, ...ids].reverse())).toEqual(ids.slice(0, 20));
});

test('what expires is drawn again at that moment, also after more than an hour', () => {
  jest.useFakeTimers({ now: NOW });
  const expiry = NOW + 5_000_000;
  const { result } = renderHook(() => {
    useRedrawAt(expiry);
    return Date.now() < expiry;
  });
  act(() => jest.advanceTimersByTime(4_999_999));
  expect(result.current).toBe(true);
  act(() => jest.advanceTimersByTime(1));
  expect(result.current).toBe(false);
  jest.useRealTimers();
});

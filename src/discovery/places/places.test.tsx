/*
 * Checks the geometry of a box across the 180° meridian, then drives the search hook through
 * pauses, a late answer, a failure and a retry. Fake timers control the pauses, and the recorded
 * calls let the test settle each promise when it chooses.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Phone } from '../../design/testing';
import type { DatePlace } from '../../social/dates/datePlace';
import { boundsRectangles, regionOf } from './placeGeometry';
import { usePlaceSearch } from './usePlaceSearch';

/**
 * North equals south, so the height falls to the margin's floor.
 */
const island: DatePlace = {
  id: 'taveuni',
  name: 'Taveuni',
  address: 'Fiji',
  latitude: -16.8,
  longitude: 180,
  bounds: { south: -16.8, north: -16.8, west: 179.5, east: -179.5 },
};

test('bounds across the 180° meridian are one degree wide and two rectangles', () => {
  expect(regionOf(island)).toMatchObject({ latitudeDelta: 0.00625, longitudeDelta: 1.25 });
  // Index 2 is the north-east corner, so the two rectangles end at 180 and at -179.5.
  expect(boundsRectangles(island).map((corners) => corners[2]?.longitude)).toEqual([180, -179.5]);
});

test('typing searches once per pause, drops late answers, and can retry', async () => {
  jest.useFakeTimers();
  const calls: { query: string; find(places: DatePlace[]): void; fail(): void }[] = [];
  const search = (query: string) =>
    new Promise<DatePlace[]>((find, fail) => calls.push({ query, find, fail }));
  const { result, rerender } = renderHook((query: string) => usePlaceSearch(query, search), {
    initialProps: '  ',
    wrapper: Phone,
  });
  const pause = () => act(() => jest.advanceTimersByTimeAsync(350));
  await pause();
  expect(result.current.searching).toBe(false);
  // The second text replaces the first before its timer fires, so only the trimmed 'Ta' is sent.
  for (const query of ['T', 'Ta ']) rerender(query);
  await pause();
  rerender('Tav');
  await pause();

  // By now 'Tav' has aborted this call, so its result must not appear.
  await act(async () => calls[0]?.find([island]));
  expect(result.current).toMatchObject({ searching: true, results: [] });
  await act(async () => calls[1]?.fail());
  expect(result.current.failed).toBe(true);
  act(result.current.retry);
  await pause();
  await act(async () => calls[2]?.find([island]));
  expect(result.current).toMatchObject({ failed: false, results: [island] });
  expect(calls.map(({ query }) => query)).toEqual(['Ta', 'Tav', 'Tav']);
  jest.useRealTimers();
});

import { createPlaceLookup, placeNameOf } from './placeLookup';

test.each([
  [{ city: '昆明', region: '云南', name: '翠湖', street: '翠湖南路' }, '昆明 · 翠湖'],
  [{ city: null, district: '五华', street: '翠湖南路' }, '五华 · 翠湖南路'],
  [{ city: '', region: '云南', name: '翠湖' }, '翠湖'],
  [{ city: '昆明', name: '昆明' }, '昆明'],
  [{ name: '😀'.repeat(101) }, '😀'.repeat(100)],
  [{}, ''],
])('the name of %j', (address, name) => {
  expect(placeNameOf(address)).toBe(name);
});

test.each([
  ['the time runs out', 15_000, null, { text: '', issue: 'location' }],
  ['the person types', 0, '家', { text: '家', issue: null }],
])('a permission granted after %s changes nothing', async (_, waited, typed, state) => {
  jest.useFakeTimers();
  const granted = { granted: true, status: 'granted', canAskAgain: true } as const;
  const currentPosition = jest.fn();
  const lookup = createPlaceLookup('', {
    locationPermission: () => new Promise((resolve) => setTimeout(resolve, 20_000, granted)),
    requestLocationPermission: jest.fn(),
    currentPosition,
    reverseGeocodePosition: jest.fn(),
  });
  void lookup.locate();
  await jest.advanceTimersByTimeAsync(waited);
  if (typed) lookup.type(typed);
  await jest.runAllTimersAsync();
  expect(lookup.getSnapshot()).toEqual({ ...state, loading: false });
  expect(currentPosition).not.toHaveBeenCalled();
  jest.useRealTimers();
});

/*
 * Runs `createForegroundLocation` against a made-up source while fake timers hold the clock at
 * `NOW`. `start` builds that source: its watch delivers the given fixes at once and stays in
 * `watches` until it is stopped, so the set shows whether anything was left running. The table
 * takes one capture to each outcome, and the last test cancels some of several captures.
 */
import {
  createForegroundLocation,
  type PositionSource,
  type PositionWatch,
} from './positionCapture';

const NOW = 1_000_000;
/**
 * `age` is in milliseconds before `NOW`; a greater one makes an older fix.
 */
const fix = (accuracy_m: number, age = 0) => ({
  latitude: 18,
  longitude: 102,
  accuracy_m,
  timestamp: NOW - age,
});

beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

function start(fixes: ReturnType<typeof fix>[], changes: Partial<PositionSource> = {}) {
  const watches = new Set<PositionWatch>();
  const location = createForegroundLocation({
    isPermitted: async () => true,
    isSwitchedOn: async () => true,
    async watch(watch) {
      watches.add(watch);
      // The fixes arrive before the stop function is handed back, so a capture that succeeds here
      // must still stop the watch afterwards.
      for (const each of fixes) watch.onFix(each);
      return () => watches.delete(watch);
    },
    ...changes,
  });
  // The limits are 100 m, 60 seconds of age and 15 seconds of waiting. A failure resolves to its
  // code, so it can be compared like a fix.
  const capture = (id: string) =>
    location.capture(id, 100, 60_000, 15_000, false).catch(({ code }) => code);
  return { capture, cancel: location.cancel, watches };
}

// The first row pins both limits: 101 m is too rough, 60,001 ms too old, and 100 m at 60,000 ms
// just passes, so the better fix after it comes too late.
test.each<[string, ReturnType<typeof fix>[], Partial<PositionSource>, unknown]>([
  [
    'the first good fix',
    [fix(101), fix(5, 60_001), fix(100, 60_000), fix(1)],
    {},
    fix(100, 60_000),
  ],
  ['only rough fixes', [fix(101), fix(Number.NaN)], {}, 'ERR_LOCATION_ACCURACY'],
  ['only old fixes', [fix(5, 60_001)], {}, 'ERR_LOCATION_TIMEOUT'],
  ['no permission', [fix(5)], { isPermitted: async () => false }, 'ERR_LOCATION_PERMISSION'],
  ['services off', [fix(5)], { isSwitchedOn: async () => false }, 'ERR_LOCATION_SERVICES'],
  ['no provider', [], { watch: () => Promise.reject(new Error()) }, 'ERR_LOCATION_UNAVAILABLE'],
])('%s, and nothing goes on watching', async (_, fixes, changes, expected) => {
  const { capture, watches } = start(fixes, changes);
  const outcome = capture('a');
  await jest.advanceTimersByTimeAsync(15_000);
  expect([await outcome, watches.size]).toEqual([expected, 0]);
});

test('a cancellation ends its own capture only, also before the watch has begun', async () => {
  const { capture, cancel, watches } = start([]);
  const outcomes = Promise.all([capture('early'), capture('late'), capture('kept')]);
  // At this point 'early' still waits for the permission answer, so it must end without opening a
  // watch.
  await cancel('early');
  // Lets the other two open their watches, but stays well below the 15 seconds.
  await jest.advanceTimersByTimeAsync(1000);
  await cancel('late');
  expect(watches.size).toBe(1);
  for (const watch of watches) watch.onFix(fix(5));
  expect(await outcomes).toEqual(['ERR_LOCATION_CANCELLED', 'ERR_LOCATION_CANCELLED', fix(5)]);
  // Captures that ended early must have cleared their timeouts too.
  expect(jest.getTimerCount()).toBe(0);
});

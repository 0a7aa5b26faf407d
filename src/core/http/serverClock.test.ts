import { noteServerTime, onPhoneClock, serverNow } from './serverClock';

const NOON = Date.UTC(2026, 3, 14, 12);
const HOUR = 3_600_000;

/** One answer, by the phone's clock: the header's time, and how far that clock is off. */
function answer(writtenAt: number, phoneIsAhead: number, took = 200): void {
  jest.setSystemTime(writtenAt + phoneIsAhead + took / 2);
  noteServerTime(new Date(writtenAt).toUTCString(), writtenAt + phoneIsAhead - took / 2);
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['right', 0, 0],
  ['an hour fast', HOUR, 1000],
  ['a day slow', -24 * HOUR, 1000],
])('with a phone that is %s the time is the server’s', (_, phoneIsAhead, tolerance) => {
  for (const ms of [0, 250, 900, 1700]) answer(NOON + ms, phoneIsAhead);
  jest.setSystemTime(NOON + 5000 + phoneIsAhead);
  expect(Math.abs(serverNow() - (NOON + 5000))).toBeLessThanOrEqual(tolerance);
  expect(onPhoneClock(serverNow())).toBe(Date.now());
});

test('a slow answer and one without a date leave the time as it was known', () => {
  answer(NOON, HOUR);
  const known = onPhoneClock(0);
  answer(NOON + 60_000, HOUR, 15_000);
  noteServerTime(undefined, Date.now());
  noteServerTime('soon', Date.now());
  expect(onPhoneClock(0)).toBe(known);
});

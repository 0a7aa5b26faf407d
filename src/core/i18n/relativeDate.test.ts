/*
 * Checks the wording of times at the borders where it changes: minute, hour, day, week, calendar
 * day and start of the week. The tables pass their own "now", so the results don't hang on when
 * they run; only the last test goes through the server clock, which stands in when relativeTime
 * gets no "now".
 */
import { noteServerTime } from '../http/serverClock';
import { conversationDate, formatRelativeTime, relativeTime } from './relativeDate';

const SECOND = 1000;
const HOUR = 3600 * SECOND;
const DAY = 24 * HOUR;
/**
 * Noon of a local day, since relativeTime falls back to the local date after a week.
 */
const NOON = new Date(2025, 2, 7, 12);

test.each([
  [-60, '刚刚', 'ຫາກໍ່'],
  [59, '刚刚', 'ຫາກໍ່'],
  [60, '1分钟前', '1 ນາທີ'],
  [3600, '1小时前', '1 ຊົ່ວໂມງ'],
  [86_400, '1天前', '1 ມື້'],
  [7 * 86_400 - 1, '6天前', '6 ມື້'],
  [7 * 86_400, '2025/3/7', '2025/3/7'],
])('a post of %i seconds ago is from %s', (seconds, chinese, lao) => {
  // A negative count puts "now" before the post, which still reads as just written.
  const now = NOON.getTime() + seconds * SECOND;
  expect(relativeTime(NOON.toISOString(), (zh) => zh, now)).toBe(chinese);
  expect(relativeTime(NOON.toISOString(), (_, lo) => lo, now)).toBe(lao);
});

test.each([
  [0, '刚刚'],
  [59_999, '刚刚'],
  [60_000, '1 分钟前'],
  [HOUR, '1 小时前'],
  [47 * HOUR, '1 天前'],
  [7 * DAY - 1, '6 天前'],
  [7 * DAY, '2025-03-02'],
  [-SECOND, '即将'],
  [-2 * HOUR, '2 小时后'],
])('%d ms ago: %s', (ago, text) => {
  // With UTC on both sides, midnight on 9 March less seven days is 2 March on a machine in any
  // zone.
  const now = new Date('2025-03-09T00:00:00Z');
  const value = new Date(now.getTime() - ago);
  expect(formatRelativeTime(value, now, { timeZone: 'utc' })).toBe(text);
});

const local = (year: number, month: number, day: number, hour = 9) =>
  new Date(year, month - 1, day, hour, 5);
/**
 * Weeks begin on Monday: from here the 13th is six days back and gets its weekday, the 12th is
 * seven back and gets its date.
 */
const SUNDAY = local(2026, 4, 19, 12);

test.each([
  [local(2026, 4, 19), SUNDAY, '09:05', '09:05'],
  [local(2026, 4, 19, 23), SUNDAY, '23:05', '23:05'],
  [local(2026, 4, 13, 0), SUNDAY, '周一', 'ວັນຈັນ'],
  [local(2026, 4, 12, 23), SUNDAY, '4/12', '12/4'],
  [local(2026, 4, 19), local(2026, 4, 20), '4/19', '19/4'],
  [local(2026, 4, 17), local(2026, 4, 14), '周五', 'ວັນສຸກ'],
  [local(2024, 3, 7), SUNDAY, '2024/3/7', '7/3/2024'],
])('a conversation of %s, seen on %s, is from %s', (at, now, chinese, lao) => {
  expect(conversationDate(at.toISOString(), 'zh', now)).toBe(chinese);
  expect(conversationDate(at.toISOString(), 'lo', now)).toBe(lao);
});

test.each(['2026-04-19', '2026-02-30T09:00Z', null])('%s is no time', (value) => {
  expect(conversationDate(value, 'zh', SUNDAY)).toBe('');
  expect(formatRelativeTime(value)).toBe('—');
});

test('a phone whose clock is off tells the right distance', () => {
  // The noted server time is three hours behind the phone's clock; measured by the phone, the post
  // would read 3小时前.
  const hoursAhead = new Date(Date.now() - 3 * HOUR);
  noteServerTime(hoursAhead.toUTCString(), Date.now());
  expect(relativeTime(hoursAhead.toISOString(), (zh) => zh)).toBe('刚刚');
});

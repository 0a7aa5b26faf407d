import {
  formatLongDay,
  formatMonthDay,
  formatMonthDayTime,
  formatShortDate,
  formatShortDateTime,
  formatShortWeekday,
  formatTime,
} from './formatDate';

// Monday morning in Vientiane is still Sunday in London.
const monday = Date.UTC(2026, 0, 4, 17, 5, 9);
const zone = { timeZone: 'Asia/Vientiane' };

test.each([
  [formatLongDay, 'ວັນຈັນ, 5 ມັງກອນ 2026', '2026年1月5日星期一'],
  [formatShortDate, '5/1/2026', '2026/1/5'],
  [formatMonthDay, '5/1', '1/5'],
  [formatMonthDayTime, '05/01, 00:05', '01/05 00:05'],
  [formatShortDateTime, '5/1/2026, 00:05', '2026/1/5 00:05'],
  [formatShortWeekday, 'ຈັນ', '周一'],
])('%p reads right in both languages', (format, lao, chinese) => {
  expect(format(monday, 'lo', zone)).toBe(lao);
  expect(format(new Date(monday), 'zh', zone)).toBe(chinese);
  expect(format(Number.NaN, 'lo', zone)).toBe('—');
});

test.each([
  ['2028-02-29', 'ວັນອັງຄານ, 29 ກຸມພາ 2028', '2028年2月29日星期二'],
  ['2026-07-01', 'ວັນພຸດ, 1 ກໍລະກົດ 2026', '2026年7月1日星期三'],
  ['2028-12-31', 'ວັນອາທິດ, 31 ທັນວາ 2028', '2028年12月31日星期日'],
])('%s has its own names', (day, lao, chinese) => {
  const noon = new Date(`${day}T12:00`);
  expect([formatLongDay(noon, 'lo'), formatLongDay(noon, 'zh')]).toEqual([lao, chinese]);
});

test('without a zone the clock of the phone counts', () => {
  const local = new Date(2026, 11, 31, 23, 9);
  expect(formatShortDateTime(local, 'zh')).toBe('2026/12/31 23:09');
  expect(formatTime(local)).toBe('23:09');
  expect(formatTime(monday, zone)).toBe('00:05');
});

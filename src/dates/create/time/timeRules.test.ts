import { timeRange } from '../../../social/dates/dateDraft';
import {
  clockChoices,
  dateLabel,
  displayRange,
  fields,
  laoToday,
  offeredDays,
  onDay,
  timeTextOf,
} from './timeRules';

// Monday in Laos, still Sunday in UTC.
const NOW = Date.parse('2026-01-05T01:45:00+07:00');

beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

test.each([
  ['', false, '周二 · 19:00–21:00'],
  ['2026-01-05  19:00 - 2026-01-05 21:00', false, '周一 · 19:00–21:00'],
  ['2026-01-05 23:00–2026-01-06 01:00', true, 'ຈັນ · 23:00–ອັງຄານ 01:00'],
  ['2026-02-30 19:00–21:00', false, '— · 19:00–21:00'],
  ['周末晚上', false, '周末晚上'],
])('"%s" is shown short', (value, isLao, shown) => expect(displayRange(value, isLao)).toBe(shown));

test('the week begins with the day in Laos, and a day from elsewhere comes last', () => {
  const today = laoToday();
  const labels = offeredDays('2025-12-31', today).map((day) => dateLabel(day, false, today));
  expect(labels.slice(0, 3)).toEqual(['今天 · 1/5 · 周一', '明天 · 1/6 · 周二', '1/7 · 周三']);
  expect(labels.slice(6)).toEqual(['1/11 · 周日', '12/31 · 周三']);
});

test.each([
  ['2026-01-06 19:00-21:00', '2026-01-31', '2026-01-31 19:00–2026-01-31 21:00', true],
  ['2026-01-06 19:00–2026-01-08 02:00', '2026-01-31', '2026-01-31 19:00–2026-02-02 02:00', true],
  ['2026-02-30 19:00–2026-03-01 21:00', '2026-01-07', '2026-01-07 19:00–2026-01-07 21:00', true],
  ['2026-13-45 19:00–21:00', '2026-13-45', '2026-13-45 19:00–2026-13-45 21:00', false],
  ['周末晚上', '2026-01-07', '2026-01-07 –2026-01-07 ', false],
])('"%s" moved to %s', (value, day, text, accepted) => {
  expect(timeTextOf(onDay(fields(value), day))).toBe(text);
  expect(timeRange(text) !== null).toBe(accepted);
});

test.each([
  ['2026-01-05 01:00–21:00', 'start', ['00', '01'], ['00', '15', '30', '45']],
  ['2026-01-05 01:50–21:00', 'start', ['00'], ['00', '15', '30', '45']],
  ['2026-01-04 01:00–21:00', 'start', [], []],
  ['2026-01-06 02:15–02:45', 'end', ['00', '01'], ['00', '15']],
  ['2026-01-06 19:00–2026-01-07 01:00', 'end', [], []],
  ['周末晚上', 'end', [], []],
] as const)('in "%s" the %s cannot be too early', (value, edge, disabledHours, disabledMinutes) => {
  expect(clockChoices(fields(value), edge, NOW)).toMatchObject({ disabledHours, disabledMinutes });
});

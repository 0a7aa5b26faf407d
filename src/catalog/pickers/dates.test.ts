/*
 * Checks the calendar arithmetic behind the date wheels: shortening a day to fit its month,
 * stopping at the latest day, and counting days in the phone's own time zone.
 */
import { dateChoices, dateString, daysFrom, noonOf, sequence, turnDate } from './dates';

test.each([
  ['2024-01-31', 'month', 2, undefined, '2024-02-29'],
  ['2023-01-31', 'month', 2, undefined, '2023-02-28'],
  ['2024-02-29', 'year', 2025, undefined, '2025-02-28'],
  ['2023-09-20', 'year', 2024, '2024-06-15', '2024-06-15'],
  // 31 May turned to June is 30 June before the latest day is looked at.
  ['2024-05-31', 'month', 6, '2024-06-30', '2024-06-30'],
  ['2024-03-07', 'day', 9, '2024-06-15', '2024-03-09'],
] as const)('%s with its %s turned to %d, at most %s, is %s', (value, part, turned, max, next) => {
  expect(turnDate(value, part, turned, max)).toBe(next);
});

// The latest day limits months and days only within its own year and month. February 2024 keeps
// its 29 days though months end at 6, and June 2023 is not limited at all.
test.each([
  ['2024-02-10', '2024-06-15', 6, 29],
  ['2024-06-10', '2024-06-15', 6, 15],
  ['2023-06-10', '2024-06-15', 12, 30],
  ['2024-06-10', undefined, 12, 30],
])('beside %s, with %s as the latest day, stand months to %d and days to %d', (...row) => {
  const [value, maximumDate, months, days] = row;
  const choices = dateChoices(value, { minimumYear: 2020, maximumYear: 2024, maximumDate });
  expect([choices.year.at(-1), choices.month.at(-1), choices.day.at(-1)]).toEqual([
    2024,
    months,
    days,
  ]);
});

test('days are those of the phone, over the end of a year', () => {
  // Months count from 0 here, so 11 is December. One minute before midnight, a conversion through
  // UTC could land on another day.
  const lateEvening = new Date(2023, 11, 30, 23, 59);
  expect(daysFrom(lateEvening, 4)).toEqual([
    '2023-12-30',
    '2023-12-31',
    '2024-01-01',
    '2024-01-02',
  ]);
  expect(dateString(noonOf('2024-03-07'))).toBe('2024-03-07');
  expect([sequence(5, 5), sequence(5, 4)]).toEqual([[5], []]);
});

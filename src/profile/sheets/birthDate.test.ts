import { dateText, openingDate, wheelRanges } from './birthDate';

const TODAY = new Date(2026, 11, 17, 15);

test.each([
  [null, '2008-12-01'],
  ['soon', '2008-12-01'],
  ['1990-02-30', '1990-02-28'],
  ['1990-5-7', '1990-05-07'],
  ['0050-01-01', '1926-12-17'],
  ['1926-12-16', '1926-12-17'],
  ['2026-12-18', '2026-12-17'],
])('%s opens at %s', (stored, opened) => {
  expect(dateText(openingDate(stored, TODAY))).toBe(opened);
});

test.each([
  [1926, 12, [12, 12, 17, 31]],
  [2026, 12, [1, 12, 1, 17]],
  [2024, 2, [1, 12, 1, 29]],
])('in %i-%i months and days run %j', (year, month, expected) => {
  const { month: months, day: days } = wheelRanges({ year, month, day: 17 }, TODAY);
  expect([months.first, months.last, days.first, days.last]).toEqual(expected);
});

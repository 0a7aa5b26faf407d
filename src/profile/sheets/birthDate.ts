import { twoDigits } from '../../core/i18n/twoDigits';

// All dates here are local calendar dates; months count from 1.

export interface DateParts {
  readonly year: number;
  readonly month: number;
  readonly day: number;
}

const OLDEST_AGE = 100;
const SUGGESTED_AGE = 18;

const partsOf = (date: Date): DateParts => ({
  year: date.getFullYear(),
  month: date.getMonth() + 1,
  day: date.getDate(),
});

const daysIn = (year: number, month: number) => new Date(year, month, 0).getDate();

const yearsBefore = (today: Date, years: number) =>
  new Date(today.getFullYear() - years, today.getMonth(), today.getDate());

/** The nearest date that exists and lies within the last hundred years. */
function boundedBirthDate(year: number, month: number, day: number, today = new Date()): Date {
  const oldest = yearsBefore(today, OLDEST_AGE);
  const latest = yearsBefore(today, 0);
  // `Date` reads the years 0 to 99 as 1900 to 1999.
  if (year < oldest.getFullYear()) return oldest;
  if (year > latest.getFullYear()) return latest;
  const candidate = new Date(year, month - 1, Math.min(day, daysIn(year, month)));
  if (candidate < oldest) return oldest;
  return candidate <= latest ? candidate : latest;
}

export const bounded = ({ year, month, day }: DateParts, today: Date) =>
  partsOf(boundedBirthDate(year, month, day, today));

export function openingDate(value: string | null, today: Date): DateParts {
  const pieces = (value ?? '').split('-').map(Number);
  const [year = 0, month = 0, day = 0] = pieces;
  if (pieces.length === 3 && pieces.every(Number.isFinite))
    return bounded({ year, month, day }, today);
  return { year: today.getFullYear() - SUGGESTED_AGE, month: today.getMonth() + 1, day: 1 };
}

/** The first and the last value of each wheel. */
export function wheelRanges({ year, month }: DateParts, today: Date) {
  const oldest = partsOf(yearsBefore(today, OLDEST_AGE));
  const latest = partsOf(today);
  const isAt = (bound: DateParts) => year === bound.year && month === bound.month;
  return {
    year: { first: oldest.year, last: latest.year },
    month: {
      first: year === oldest.year ? oldest.month : 1,
      last: year === latest.year ? latest.month : 12,
    },
    day: {
      first: isAt(oldest) ? oldest.day : 1,
      last: isAt(latest) ? latest.day : daysIn(year, month),
    },
  };
}

export const dateText = ({ year, month, day }: DateParts) =>
  `${year}-${twoDigits(month)}-${twoDigits(day)}`;

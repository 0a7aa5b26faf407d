import { clock } from '../../core/i18n/formatDate';
import { twoDigits } from '../../core/i18n/twoDigits';

// Calendar days travel as texts such as "2024-03-07", which sort by date. They are days of the
// phone's own calendar: `new Date('2024-03-07')` would be midnight in London.

/** A day of the calendar, "2024-03-07". */
export type DateString = string;

/** Hour and minute. */
export type TimeOfDay = readonly [hour: number, minute: number];

export type DatePart = 'year' | 'month' | 'day';

export interface DateBounds {
  minimumYear: number;
  maximumYear: number;
  /** The latest day that can be chosen, in `maximumYear`. */
  maximumDate?: DateString | undefined;
}

/** The whole numbers from the first to the last; none when the last is smaller. */
export const sequence = (first: number, last: number): number[] =>
  Array.from({ length: Math.max(0, last - first + 1) }, (_, index) => first + index);

const join = (year: number, month: number, day: number): DateString =>
  `${year}-${twoDigits(month)}-${twoDigits(day)}`;

export const dateString = (date: Date): DateString =>
  join(date.getFullYear(), date.getMonth() + 1, date.getDate());

export function dateParts(value: DateString): Record<DatePart, number> {
  const [year = 0, month = 1, day = 1] = value.split('-').map(Number);
  return { year, month, day };
}

/** Noon, which no change of the clocks moves to another day. */
export function noonOf(value: DateString): Date {
  const { year, month, day } = dateParts(value);
  return new Date(year, month - 1, day, 12);
}

export const timeText = ([hour, minute]: TimeOfDay): string => clock({ hour, minute });

export function daysFrom(today: Date, count: number): DateString[] {
  const [year, month, day] = [today.getFullYear(), today.getMonth(), today.getDate()];
  return sequence(0, count - 1).map((later) => dateString(new Date(year, month, day + later, 12)));
}

const daysInMonth = (year: number, month: number) => new Date(year, month, 0, 12).getDate();

/** What the three wheels offer while `value` is shown. */
export function dateChoices(value: DateString, bounds: DateBounds): Record<DatePart, number[]> {
  const { year, month } = dateParts(value);
  const latest =
    bounds.maximumDate !== undefined && year === bounds.maximumYear
      ? dateParts(bounds.maximumDate)
      : undefined;
  const lastDay = latest?.month === month ? latest.day : daysInMonth(year, month);
  return {
    year: sequence(bounds.minimumYear, bounds.maximumYear),
    month: sequence(1, latest?.month ?? 12),
    day: sequence(1, lastDay),
  };
}

/** The day after one wheel has turned: 31 January becomes the last day of February. */
export function turnDate(
  value: DateString,
  part: DatePart,
  turned: number,
  maximumDate?: DateString,
): DateString {
  const parts = dateParts(value);
  parts[part] = turned;
  const { year, month, day } = parts;
  const next = join(year, month, Math.min(day, daysInMonth(year, month)));
  return maximumDate !== undefined && next > maximumDate ? maximumDate : next;
}

import { calendarFields, NO_TIME } from '../../core/i18n/calendar';
import { twoDigits } from '../../core/i18n/twoDigits';

export const DAY_MS = 86_400_000;
const QUARTER_HOUR_MS = 900_000;
const WESTMOST_OFFSET_MS = -12 * 3_600_000;
/** Every quarter of an hour from UTC−12 to UTC+14. */
const OFFSET_COUNT = 105;

export const LAO_ZONE = 'Asia/Vientiane';

/** The calendar date of an instant in a zone, as YYYY-MM-DD. */
export function dateInZone(timestamp: number, timeZone: string): string {
  const fields = calendarFields(timestamp, { timeZone });
  return fields ? `${fields.year}-${twoDigits(fields.month)}-${twoDigits(fields.day)}` : NO_TIME;
}

/** A key that changes exactly when midnight passes somewhere on Earth. */
export function relativeDateRevision(timestamp: number): string {
  return Array.from({ length: OFFSET_COUNT }, (_, index) =>
    Math.floor((timestamp + WESTMOST_OFFSET_MS + index * QUARTER_HOUR_MS) / DAY_MS),
  ).join(':');
}

/** YYYY-MM-DD, and a day that the calendar has. */
export function isCalendarDate(text: string): boolean {
  if (!/^\d{4}-\d{2}-\d{2}$/.test(text)) return false;
  const midnight = new Date(`${text}T00:00:00Z`);
  return !Number.isNaN(midnight.getTime()) && midnight.toISOString().startsWith(text);
}

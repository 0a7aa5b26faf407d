import { type CalendarFields, calendarFields } from '../../core/i18n/formatDate';
import { twoDigits } from '../../core/i18n/twoDigits';

export const DAY_MS = 86_400_000;
const QUARTER_HOUR_MS = 900_000;
const WESTMOST_OFFSET_MS = -12 * 3_600_000;
/** Every quarter of an hour from UTC−12 to UTC+14. */
const OFFSET_COUNT = 105;

/** What stands for a time that cannot be written. */
export const NO_TIME = '—';

export const LAO_ZONE = 'Asia/Vientiane';

/** Null for a time that is none and for an unknown zone: the phone's own would show a wrong hour. */
export function fieldsInZone(timestamp: number, timeZone: string): CalendarFields | null {
  if (!timeZone) return null;
  try {
    return calendarFields(timestamp, { timeZone });
  } catch (error) {
    if (error instanceof RangeError) return null;
    throw error;
  }
}

/** The calendar date of an instant in a zone, as YYYY-MM-DD. */
export function dateInZone(timestamp: number, timeZone: string): string {
  const fields = fieldsInZone(timestamp, timeZone);
  return fields ? `${fields.year}-${twoDigits(fields.month)}-${twoDigits(fields.day)}` : NO_TIME;
}

/** A key that changes exactly when midnight passes somewhere on Earth. */
export function relativeDateRevision(timestamp: number): string {
  return Array.from({ length: OFFSET_COUNT }, (_, index) =>
    Math.floor((timestamp + WESTMOST_OFFSET_MS + index * QUARTER_HOUR_MS) / DAY_MS),
  ).join(':');
}

// The date-times of the API: their one form, and the numeric texts that are the same in both languages.
import { calendarFields, NO_TIME } from './calendar';
import { clock } from './formatDate';
import { twoDigits } from './twoDigits';

export interface TimeZoneOption {
  /** "utc", or the phone's own zone. */
  timeZone?: 'utc' | 'local' | undefined;
}

const MINUTE = 60_000;

const ISO =
  /^(\d{4})-(\d{2})-(\d{2})T(\d{2}):(\d{2})(?::(\d{2})(?:\.(\d{1,9}))?)?(?:Z|([+-])(\d{2}):?(\d{2}))$/;

export function isIsoDateTime(value: unknown): value is string {
  return typeof value === 'string' && ISO.test(value);
}

/** Built from the fields: engines disagree about "+0700", long fractions and 30 February. */
export function parseIsoDateTime(value: unknown): Date | undefined {
  const match = typeof value === 'string' ? ISO.exec(value) : null;
  if (!match) return undefined;
  const field = (index: number) => Number(match[index] ?? 0);
  const month = field(2) - 1;
  const day = field(3);
  const hour = field(4);
  const minute = field(5);
  const second = field(6);
  const offsetHours = field(9);
  const offsetMinutes = field(10);
  if (hour > 23 || minute > 59 || second > 59 || offsetHours > 23 || offsetMinutes > 59) {
    return undefined;
  }

  const instant = new Date(0);
  instant.setUTCFullYear(field(1), month, day);
  // A day or month too many would have rolled over into the next.
  if (instant.getUTCMonth() !== month || instant.getUTCDate() !== day) return undefined;
  instant.setUTCHours(hour, minute, second, Number((match[7] ?? '').padEnd(3, '0').slice(0, 3)));
  const offset = (offsetHours * 60 + offsetMinutes) * MINUTE;
  return new Date(instant.getTime() - (match[8] === '-' ? -offset : offset));
}

export const toIsoDateTime = (instant: Date): string => instant.toISOString();

function fieldsOf(value: unknown, { timeZone }: TimeZoneOption) {
  const instant = value instanceof Date ? value : parseIsoDateTime(value);
  return instant && calendarFields(instant, { timeZone: timeZone === 'utc' ? 'UTC' : undefined });
}

export function formatDate(value: unknown, options: TimeZoneOption = {}): string {
  const fields = fieldsOf(value, options);
  return fields ? [fields.year, ...[fields.month, fields.day].map(twoDigits)].join('-') : NO_TIME;
}

export function formatDateTime(
  value: unknown,
  options: TimeZoneOption & { hour24?: boolean | undefined } = {},
): string {
  const fields = fieldsOf(value, options);
  if (!fields) return NO_TIME;
  const { hour } = fields;
  const time = clock({ ...fields, hour: hour % 12 || 12 });
  const twelve = `${time} ${hour < 12 ? 'AM' : 'PM'}`;
  return `${formatDate(value, options)} ${(options.hour24 ?? true) ? clock(fields) : twelve}`;
}

export function formatDateTimeWithSeconds(value: unknown, options: TimeZoneOption = {}): string {
  const fields = fieldsOf(value, options);
  return fields ? `${formatDateTime(value, options)}:${twoDigits(fields.second)}` : NO_TIME;
}

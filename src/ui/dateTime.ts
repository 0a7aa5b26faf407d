/*
 * Parses ISO date-times strictly and writes instants as a date, a date with time, or a relative
 * phrase in Chinese. The formatters take a Date or an ISO string, turn it into an instant first,
 * and give a dash when that fails, so bad input does not throw there. What they print then comes
 * from one helper that reads the parts in UTC or, by default, in the phone's zone.
 */
import { twoDigits } from '../core/i18n/twoDigits';

export interface TimeZoneOption {
  /** "utc", or the phone's own zone. */
  timeZone?: 'utc' | 'local' | undefined;
}

const INVALID = '—';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;
const WEEK = 7 * DAY;

/**
 * A zone is required, seconds and fraction are optional. With "Z" the sign and offset groups stay
 * unmatched.
 */
const ISO =
  /^(\d{4})-(\d{2})-(\d{2})T(\d{2}):(\d{2})(?::(\d{2})(?:\.(\d{1,9}))?)?(?:Z|([+-])(\d{2}):?(\d{2}))$/;

/**
 * Tests the shape alone: "2024-02-30T10:00Z" passes here, yet parseIsoDateTime answers undefined
 * for it.
 */
export function isIsoDateTime(value: unknown): value is string {
  return typeof value === 'string' && ISO.test(value);
}

/** Built from the fields: engines disagree about "+0700", long fractions and 30 February. */
export function parseIsoDateTime(value: unknown): Date | undefined {
  const match = typeof value === 'string' ? ISO.exec(value) : null;
  if (!match) return undefined;
  // An unmatched group counts as 0, so missing seconds and a "Z" need no case of their own.
  const field = (index: number) => Number(match[index] ?? 0);
  const month = field(2) - 1;
  const day = field(3);
  const hour = field(4);
  const minute = field(5);
  const second = field(6);
  const offsetHours = field(9);
  const offsetMinutes = field(10);
  // The pattern lets two digits run up to 99, and the setters below would roll them over: 25:00
  // would become 01:00 of the next day.
  if (hour > 23 || minute > 59 || second > 59 || offsetHours > 23 || offsetMinutes > 59) {
    return undefined;
  }

  const instant = new Date(0);
  // Unlike Date.UTC, this setter takes the years 0 to 99 as they are instead of moving them to the
  // 1900s.
  instant.setUTCFullYear(field(1), month, day);
  // A day or month too many would have rolled over into the next.
  if (instant.getUTCMonth() !== month || instant.getUTCDate() !== day) return undefined;
  // The fraction is padded or cut to milliseconds: ".5" gives 500, ".123456" gives 123.
  instant.setUTCHours(hour, minute, second, Number((match[7] ?? '').padEnd(3, '0').slice(0, 3)));
  const offset = offsetHours * HOUR + offsetMinutes * MINUTE;
  // Local time minus offset is UTC: 10:00+07:00 becomes 03:00Z, and 10:00-07:00 becomes 17:00Z.
  return new Date(instant.getTime() - (match[8] === '-' ? -offset : offset));
}

/**
 * Throws a RangeError for an invalid Date.
 */
export const toIsoDateTime = (instant: Date): string => instant.toISOString();

function toInstant(value: unknown): Date | undefined {
  if (!(value instanceof Date)) return parseIsoDateTime(value);
  return Number.isNaN(value.getTime()) ? undefined : value;
}

function fields(instant: Date, { timeZone }: TimeZoneOption) {
  const utc = timeZone === 'utc';
  const year = utc ? instant.getUTCFullYear() : instant.getFullYear();
  const month = utc ? instant.getUTCMonth() : instant.getMonth();
  const day = utc ? instant.getUTCDate() : instant.getDate();
  return {
    date: `${year}-${twoDigits(month + 1)}-${twoDigits(day)}`,
    hour: utc ? instant.getUTCHours() : instant.getHours(),
    minute: twoDigits(utc ? instant.getUTCMinutes() : instant.getMinutes()),
    second: twoDigits(utc ? instant.getUTCSeconds() : instant.getSeconds()),
  };
}

export function formatDate(value: unknown, options: TimeZoneOption = {}): string {
  const instant = toInstant(value);
  return instant ? fields(instant, options).date : INVALID;
}

export function formatDateTime(
  value: unknown,
  options: TimeZoneOption & { hour24?: boolean | undefined } = {},
): string {
  const instant = toInstant(value);
  if (!instant) return INVALID;
  const { date, hour, minute } = fields(instant, options);
  if (options.hour24 ?? true) return `${date} ${twoDigits(hour)}:${minute}`;
  // Hours 0 and 12 both leave 0 after the modulo and are shown as 12: 0 is "12 AM", 13 is "01 PM".
  return `${date} ${twoDigits(hour % 12 || 12)}:${minute} ${hour < 12 ? 'AM' : 'PM'}`;
}

export function formatDateTimeWithSeconds(value: unknown, options: TimeZoneOption = {}): string {
  const instant = toInstant(value);
  if (!instant) return INVALID;
  const { date, hour, minute, second } = fields(instant, options);
  return `${date} ${twoDigits(hour)}:${minute}:${second}`;
}

/** How long ago or from now, in Chinese; beyond a week the date. */
export function formatRelativeTime(
  value: unknown,
  now: Date = new Date(),
  options: TimeZoneOption = {},
): string {
  const instant = toInstant(value);
  if (!instant) return INVALID;
  const difference = now.getTime() - instant.getTime();
  const distance = Math.abs(difference);
  const past = difference >= 0;
  // Rounds down, so 119 seconds are still one minute and 47 hours one day.
  const count = (unit: number, name: string) =>
    `${Math.floor(distance / unit)} ${name}${past ? '前' : '后'}`;
  if (distance < MINUTE) return past ? '刚刚' : '即将';
  if (distance < HOUR) return count(MINUTE, '分钟');
  if (distance < DAY) return count(HOUR, '小时');
  if (distance < WEEK) return count(DAY, '天');
  return formatDate(instant, options);
}

// Instants as the fields of a calendar. The engine is asked for one thing only: the fields in another
// time zone.

/** An instant: a Date or milliseconds since 1970. */
export type Moment = Date | number;

export interface DateOptions {
  /** An IANA name such as "Asia/Vientiane"; without one the phone's own zone counts. */
  timeZone?: string | undefined;
}

export interface CalendarFields {
  year: number;
  /** 1 to 12 */
  month: number;
  day: number;
  /** 0 is Sunday */
  weekday: number;
  hour: number;
  minute: number;
  second: number;
}

/** What stands in the place of something that is no time. */
export const NO_TIME = '—';

// Making a formatter costs far more than using it, and lists show many dates of one zone.
const formatters = new Map<string, Intl.DateTimeFormat>();

/** Undefined for a zone that the engine does not know. */
function zoneFormatter(timeZone: string): Intl.DateTimeFormat | undefined {
  const held = formatters.get(timeZone);
  if (held) return held;
  try {
    const formatter = new Intl.DateTimeFormat('en-US', {
      timeZone,
      hour12: false,
      year: 'numeric',
      month: 'numeric',
      day: 'numeric',
      hour: 'numeric',
      minute: 'numeric',
      second: 'numeric',
    });
    formatters.set(timeZone, formatter);
    return formatter;
  } catch (error) {
    if (error instanceof RangeError) return undefined;
    throw error;
  }
}

/**
 * The calendar and clock fields of a moment. Null for what is no time and for an unknown zone, in
 * whose place the phone's own would show a wrong hour.
 */
export function calendarFields(
  moment: Moment,
  { timeZone }: DateOptions = {},
): CalendarFields | null {
  const date = new Date(moment);
  if (Number.isNaN(date.getTime())) return null;
  if (timeZone === undefined) {
    return {
      year: date.getFullYear(),
      month: date.getMonth() + 1,
      day: date.getDate(),
      weekday: date.getDay(),
      hour: date.getHours(),
      minute: date.getMinutes(),
      second: date.getSeconds(),
    };
  }
  const formatter = zoneFormatter(timeZone);
  if (!formatter) return null;
  const parts = new Map<string, number>();
  for (const { type, value } of formatter.formatToParts(date)) parts.set(type, Number(value));
  const field = (type: string) => parts.get(type) ?? 0;
  const [year, month, day] = [field('year'), field('month'), field('day')];
  return {
    year,
    month,
    day,
    weekday: new Date(Date.UTC(year, month - 1, day)).getUTCDay(),
    // Some engines write midnight as 24.
    hour: field('hour') % 24,
    minute: field('minute'),
    second: field('second'),
  };
}

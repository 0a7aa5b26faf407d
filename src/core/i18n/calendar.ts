// Instants as the fields of a calendar. Whoever tells or counts the phone's own days and hours does it
// through here: a `Date` reads them in the zone that the phone had when the app was started.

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

const MINUTE_MS = 60_000;
const HALF_HOUR_MS = 30 * MINUTE_MS;
const DAY_MS = 86_400_000;
const WEEK_MS = 7 * DAY_MS;

// Making a formatter costs far more than using it, and using it far more than a look at what it said:
// a long chat shows thousands of times.
const formatters = new Map<string, Intl.DateTimeFormat>();
const offsets = new Map<string, number>();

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
 * What the clocks of a zone are ahead of UTC. They are changed once in a week at most, and at a full or
 * half hour: so the formatter is asked a few times for a year of messages, not for each of them.
 */
function offsetIn(timeZone: string, moment: number): number | undefined {
  const week = Math.floor(moment / WEEK_MS) * WEEK_MS;
  const before = offsetAt(timeZone, week);
  if (before === offsetAt(timeZone, week + WEEK_MS)) return before;
  return offsetAt(timeZone, Math.floor(moment / HALF_HOUR_MS) * HALF_HOUR_MS);
}

function offsetAt(timeZone: string, moment: number): number | undefined {
  const key = `${timeZone} ${moment}`;
  const held = offsets.get(key);
  if (held !== undefined) return held;
  const formatter = zoneFormatter(timeZone);
  if (!formatter) return undefined;
  const parts = new Map<string, number>();
  for (const { type, value } of formatter.formatToParts(moment)) parts.set(type, Number(value));
  const field = (type: string) => parts.get(type) ?? 0;
  const day = Date.UTC(field('year'), field('month') - 1, field('day'));
  // Some engines write midnight as 24.
  const minutes = (field('hour') % 24) * 60 + field('minute');
  const offset = day + minutes * MINUTE_MS + field('second') * 1000 - moment;
  offsets.set(key, offset);
  return offset;
}

const engineOffset = (date: Date): number => -date.getTimezoneOffset() * MINUTE_MS;

/** Where the phone is by now, once the engine has fallen behind. */
let phoneZone: string | undefined;

/** What the phone's clock is ahead of UTC. */
export const phoneOffset = (now = new Date()): number =>
  (phoneZone ? offsetIn(phoneZone, now.getTime()) : undefined) ?? engineOffset(now);

/**
 * The phone's engine learns its zone at the start and keeps to it on the train from Kunming to Vientiane;
 * only `Intl` hears of the new one. To be called whenever the app comes to the front.
 */
export function followPhoneZone(now = new Date()): void {
  phoneZone = Intl.DateTimeFormat().resolvedOptions().timeZone;
  if (phoneOffset(now) === engineOffset(now)) phoneZone = undefined;
}

/**
 * The calendar and clock fields of a moment. Null for what is no time and for an unknown zone, in
 * whose place the phone's own would show a wrong hour.
 */
export function calendarFields(
  moment: Moment,
  { timeZone = phoneZone }: DateOptions = {},
): CalendarFields | null {
  const date = new Date(moment);
  const time = date.getTime();
  if (Number.isNaN(time)) return null;
  const offset = timeZone === undefined ? engineOffset(date) : offsetIn(timeZone, time);
  if (offset === undefined) return null;
  const there = new Date(time + offset);
  return {
    year: there.getUTCFullYear(),
    month: there.getUTCMonth() + 1,
    day: there.getUTCDate(),
    weekday: there.getUTCDay(),
    hour: there.getUTCHours(),
    minute: there.getUTCMinutes(),
    second: there.getUTCSeconds(),
  };
}

/** Days in a row, numbered: today's less yesterday's is 1, however many hours that day had. */
export const dayNumber = (fields: CalendarFields | null): number =>
  fields ? Date.UTC(fields.year, fields.month - 1, fields.day) / DAY_MS : Number.NaN;

// A time text in its parts. All of it is Lao time, whatever the phone's zone; and since a text may
// come from elsewhere, nothing here trusts that a day exists.
import { serverNow } from '../../../core/http/serverClock';
import { formatShortWeekday } from '../../../core/i18n/formatDate';
import { twoDigits } from '../../../core/i18n/twoDigits';
import { textsFor } from '../../../core/i18n/useText';
import { DAY_MS, dateInZone, isCalendarDate, LAO_ZONE } from '../../../social/dates/dateDays';
import { exampleLaoTimeRange } from '../../../social/dates/dateDraft';
import { timeCopy } from './timeCopy';

const DAYS_OFFERED = 7;
const HOURS = Array.from({ length: 24 }, (_, hour) => twoDigits(hour));
const QUARTERS = ['00', '15', '30', '45'];
const USUAL = { start: '19:00', end: '21:00' };
const RANGE = /^(\d{4}-\d\d-\d\d)\s+(\d\d:\d\d)\s*[–-]\s*(?:(\d{4}-\d\d-\d\d)\s+)?(\d\d:\d\d)$/;

/** What is absent is empty. */
export interface TimeParts {
  readonly day: string;
  readonly start: string;
  readonly endDay: string;
  readonly end: string;
}

export type RangeEdge = 'start' | 'end';

export function fields(value: string): TimeParts {
  const [, day = '', start = '', endDay = '', end = ''] =
    RANGE.exec(value || exampleLaoTimeRange()) ?? [];
  return { day, start, endDay, end };
}

export const timeTextOf = ({ day, start, endDay, end }: TimeParts): string =>
  `${day} ${start}–${endDay && `${endDay} `}${end}`;

export const endsOnLaterDay = ({ day, endDay }: TimeParts): boolean =>
  endDay !== '' && endDay !== day;

const instantOf = (day: string, clock: string) =>
  isCalendarDate(day) ? Date.parse(`${day}T${clock}:00+07:00`) : Number.NaN;
const noonOf = (day: string) => instantOf(day, '12:00');

export const laoToday = (now = serverNow()): string => dateInZone(now, LAO_ZONE);

const dateAt = (day: string, count: number): string =>
  isCalendarDate(day) ? dateInZone(noonOf(day) + count * DAY_MS, LAO_ZONE) : day;

export const weekdayOf = (day: string, isLao: boolean): string =>
  formatShortWeekday(noonOf(day), isLao ? 'lo' : 'zh', { timeZone: LAO_ZONE });

/** 周一 · 19:00–21:00 */
export function displayRange(value: string, isLao: boolean, compact = false): string {
  const parts = fields(value);
  if (!parts.day) return value;
  const endWeekday = endsOnLaterDay(parts) ? `${weekdayOf(parts.endDay, isLao)} ` : '';
  const clocks = `${parts.start}–${endWeekday}${parts.end}`;
  return [weekdayOf(parts.day, isLao), clocks].join(compact ? ' ' : ' · ');
}

/** 明天 · 1/5 · 周一 */
export function dateLabel(day: string, isLao: boolean, today: string): string {
  const { pick } = textsFor(isLao ? 'lo' : 'zh');
  return [
    day === today && pick(timeCopy.today),
    day === dateAt(today, 1) && pick(timeCopy.tomorrow),
    day.split('-').slice(1).map(Number).join('/'),
    weekdayOf(day, isLao),
  ]
    .filter(Boolean)
    .join(' · ');
}

export function offeredDays(chosen: string, today: string): string[] {
  const week = Array.from({ length: DAYS_OFFERED }, (_, count) => dateAt(today, count));
  return !chosen || week.includes(chosen) ? week : [...week, chosen];
}

/** The range moved to another day; one across midnight keeps its number of days. */
export function onDay(parts: TimeParts, day: string): TimeParts {
  const days = Math.round((noonOf(parts.endDay) - noonOf(parts.day)) / DAY_MS);
  return { ...parts, day, endDay: dateAt(day, Math.max(0, days || 0)) };
}

/** What the two wheels of the start or the end show, and which of their rows come too early. */
export function clockChoices(parts: TimeParts, edge: RangeEdge, now: number) {
  const [hour = '', minute = '00'] = (parts[edge] || USUAL[edge]).split(':');
  const minutes = [...new Set([...QUARTERS, minute])].sort();
  const isTooEarly = (h: string, m: string) =>
    edge === 'start'
      ? instantOf(parts.day, `${h}:${m}`) <= now
      : instantOf(parts.endDay || parts.day, `${h}:${m}`) <= instantOf(parts.day, parts.start);
  const isLimited = edge === 'end' || parts.day === laoToday(now);
  const isOut = (h: string, m: string) => isLimited && isTooEarly(h, m);
  return {
    hour,
    minute,
    hours: HOURS,
    minutes,
    disabledHours: HOURS.filter((h) => minutes.every((m) => isOut(h, m))),
    disabledMinutes: minutes.filter((m) => isOut(hour, m)),
  };
}

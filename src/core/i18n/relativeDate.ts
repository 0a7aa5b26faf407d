// Dates as they are seen from now: the nearer, the more exact. What they tell of comes from the
// server, and so does the time that they are seen from.
import { serverNow } from '../http/serverClock';
import { calendarFields, dayNumber, NO_TIME } from './calendar';
import { formatMonthDay, formatShortDate, formatTime, formatWeekday } from './formatDate';
import { formatDate, parseIsoDateTime, type TimeZoneOption } from './isoDateTime';
import type { LanguageCode } from './languageProfile';
import type { TextChooser } from './useText';

const WEEK = 604_800_000;
const UNITS = [
  { ms: 86_400_000, zh: '天', lo: 'ມື້' },
  { ms: 3_600_000, zh: '小时', lo: 'ຊົ່ວໂມງ' },
  { ms: 60_000, zh: '分钟', lo: 'ນາທີ' },
];

/** The distance in its largest whole unit; undefined below a minute. */
function inUnits(distance: number) {
  const unit = UNITS.find(({ ms }) => distance >= ms);
  return unit && { ...unit, count: Math.floor(distance / unit.ms) };
}

/** How long ago a post or a comment was written; from a week on, its local date. */
export function relativeTime(time: string, t: TextChooser, now: number = serverNow()): string {
  const written = Date.parse(time);
  if (Number.isNaN(written)) return '';
  if (now - written >= WEEK) return formatShortDate(written, 'zh');
  const ago = inUnits(now - written);
  return ago ? t(`${ago.count}${ago.zh}前`, `${ago.count} ${ago.lo}`) : t('刚刚', 'ຫາກໍ່');
}

/** How long ago or from now, in Chinese; beyond a week the date. */
export function formatRelativeTime(
  value: unknown,
  now: Date = new Date(serverNow()),
  options: TimeZoneOption = {},
): string {
  const instant = value instanceof Date ? value : parseIsoDateTime(value);
  if (!instant || Number.isNaN(instant.getTime())) return NO_TIME;
  const ago = now.getTime() - instant.getTime();
  if (!(Math.abs(ago) < WEEK)) return formatDate(instant, options);
  const distance = inUnits(Math.abs(ago));
  if (!distance) return ago < 0 ? '即将' : '刚刚';
  return `${distance.count} ${distance.zh}${ago < 0 ? '后' : '前'}`;
}

/** When a conversation was last active, in the phone's time zone. */
export function conversationDate(
  value: string | null | undefined,
  lang: LanguageCode,
  now = new Date(serverNow()),
): string {
  const at = parseIsoDateTime(value);
  const day = at && calendarFields(at);
  const today = calendarFields(now);
  if (!day || !today) return '';
  const daysAgo = dayNumber(today) - dayNumber(day);
  if (daysAgo === 0) return formatTime(at);
  const sinceMonday = (today.weekday + 6) % 7;
  if (daysAgo <= sinceMonday && daysAgo > sinceMonday - 7) return formatWeekday(at, lang);
  return (day.year === today.year ? formatMonthDay : formatShortDate)(at, lang);
}

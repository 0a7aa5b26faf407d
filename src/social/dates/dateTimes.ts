// A date's times are shown in its own zone, never in the phone's. One bad time must not take a whole
// list down.
import { type CalendarFields, calendarFields, NO_TIME } from '../../core/i18n/calendar';
import {
  clock,
  dateFormat,
  formatTime,
  formatWeekday,
  weekdayName,
} from '../../core/i18n/formatDate';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { twoDigits } from '../../core/i18n/twoDigits';
import type { DateListing } from './dateRecords';

const languageOf = (lao: boolean): LanguageCode => (lao ? 'lo' : 'zh');

/**
 * Needs the date's own zone, since the same moment can fall on different weekdays in two zones.
 */
export const dateWeekdayLabel = (timestamp: number, timeZone: string, lao: boolean): string =>
  formatWeekday(timestamp, languageOf(lao), { timeZone });

const dayAndTime = (withYear: boolean) =>
  dateFormat((at, lang) => {
    const { year, month, day } = at;
    // The year leads in Chinese and closes in Lao: 2025/12/31 against 31/12/2025.
    const [first, last] = withYear ? [`${year}/`, `/${year}`] : ['', ''];
    // Only the Lao form pads to two digits and ends in a space; the Chinese weekday follows its
    // date directly.
    const date =
      lang === 'lo' ? `${twoDigits(day)}/${twoDigits(month)}${last} ` : `${first}${month}/${day}`;
    return `${date}${weekdayName(at, lang)} ${clock(at)}`;
  });

/** 1/5周一 19:05 · 05/01 ວັນຈັນ 19:05 */
export function dateDisplayTime(
  timestamp: number,
  timeZone: string,
  lao: boolean,
  withDate = true,
  withYear = false,
): string {
  // Without the date, withYear has no effect.
  if (!withDate) return formatTime(timestamp, { timeZone });
  return dayAndTime(withYear)(timestamp, languageOf(lao), { timeZone });
}

/**
 * Rounds before splitting into hours and minutes, so 59.5 becomes one hour and not sixty minutes.
 * A value that rounding changed is marked as approximate: 90.5 gives about 1 hour 31 minutes.
 * Anything that rounds to zero or less gives an empty text.
 */
function durationText(minutes: number, lao: boolean): string {
  const rounded = Math.round(minutes);
  if (rounded <= 0) return '';
  const [hours, rest] = [Math.floor(rounded / 60), rounded % 60];
  // Parts that do not apply are false and are filtered out, so 120 minutes read as two hours with
  // no zero minutes behind.
  return [
    minutes !== rounded && (lao ? 'ປະມານ' : '约'),
    hours > 0 && (lao ? `${hours} ຊົ່ວໂມງ` : `${hours}小时`),
    rest > 0 && (lao ? `${rest} ນາທີ` : `${rest}分钟`),
  ]
    .filter(Boolean)
    .join(lao ? ' ' : '');
}

/**
 * The day number alone is not enough: 5 January and 5 February share it.
 */
const isSameDay = (one: CalendarFields, other: CalendarFields) =>
  one.year === other.year && one.month === other.month && one.day === other.day;

/**
 * An unreadable start gives a single dash for the whole range, while an unreadable end keeps the
 * start and puts the dash after it. In both cases the duration is empty.
 */
export function dateScheduleText(
  { startAt, endAt, timeZone }: Pick<DateListing, 'startAt' | 'endAt' | 'timeZone'>,
  lao: boolean,
): { range: string; duration: string } {
  const start = calendarFields(startAt, { timeZone });
  if (!start) return { range: NO_TIME, duration: '' };
  const end = calendarFields(endAt, { timeZone });
  // Both ends carry the year as soon as the years differ, as in 2025/12/31 to 2026/1/1.
  const withYear = end !== null && end.year !== start.year;
  // The end repeats its date only when it falls on another day in the date's zone, so an evening
  // within one day shows just a time there.
  const isOtherDay = end !== null && !isSameDay(start, end);
  return {
    range: [
      dateDisplayTime(startAt, timeZone, lao, true, withYear),
      dateDisplayTime(endAt, timeZone, lao, isOtherDay, withYear),
    ].join(' – '),
    duration: end ? durationText((endAt - startAt) / 60_000, lao) : '',
  };
}

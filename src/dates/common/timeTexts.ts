// Times on the date pages, always in a named zone. In Lao the day comes first and is numeric.
import type { CalendarFields } from '../../core/i18n/formatDate';
import { twoDigits } from '../../core/i18n/twoDigits';
import { fieldsInZone, NO_TIME } from '../../social/dates/dateDays';
import { dateDisplayTime } from '../../social/dates/dateTimes';
import { timeOf } from '../../social/dates/dateWire';

/** For records that belong to no one date's page. */
const RECORD_ZONE = 'Asia/Vientiane';

const clock = ({ hour, minute }: CalendarFields) => `${twoDigits(hour)}:${twoDigits(minute)}`;
const dayFirst = ({ day, month }: CalendarFields) => `${twoDigits(day)}/${twoDigits(month)}`;

function written(instant: number, timeZone: string, write: (at: CalendarFields) => string) {
  const fields = fieldsInZone(instant, timeZone);
  return fields ? write(fields) : NO_TIME;
}

/** 19:05 */
export const hourText = (instant: number, timeZone: string) => written(instant, timeZone, clock);

/** 1/5周一 19:05 · 05/01, 19:05 */
export function dateTimeText(instant: number, timeZone: string, isLao: boolean): string {
  return isLao
    ? written(instant, timeZone, (at) => `${dayFirst(at)}, ${clock(at)}`)
    : dateDisplayTime(instant, timeZone, false);
}

/** 1/5 19:05:07 · 05/01, 19:05:07 */
export function deadlineText(instant: number, timeZone: string, isLao: boolean): string {
  return written(instant, timeZone, (at) => {
    const day = isLao ? `${dayFirst(at)},` : `${at.month}/${at.day}`;
    return `${day} ${clock(at)}:${twoDigits(at.second)}`;
  });
}

/** 2026/01/05 · 05/01/2026 */
export function dayText(instant: number, timeZone: string, isLao: boolean): string {
  return written(instant, timeZone, (at) =>
    isLao ? `${dayFirst(at)}/${at.year}` : `${at.year}/${twoDigits(at.month)}/${twoDigits(at.day)}`,
  );
}

/** 2026/1/5 19:05 · 05/01/2026, 19:05, in Lao time; of milliseconds or of the wire's text. */
export function recordTimeText(instant: number | string, isLao: boolean): string {
  return written(typeof instant === 'string' ? timeOf(instant) : instant, RECORD_ZONE, (at) => {
    const day = isLao ? `${dayFirst(at)}/${at.year},` : `${at.year}/${at.month}/${at.day}`;
    return `${day} ${clock(at)}`;
  });
}

// A date's times are shown in its own zone, never in the phone's. They are written by hand, since
// the locale data of the script engines differs. One bad time must not take a whole list down.
import type { CalendarFields } from '../../core/i18n/formatDate';
import { twoDigits } from '../../core/i18n/twoDigits';
import { fieldsInZone, NO_TIME } from './dateDays';
import type { DateListing } from './dateRecords';

const CHINESE_WEEKDAYS = ['周日', '周一', '周二', '周三', '周四', '周五', '周六'];
const LAO_WEEKDAYS = ['ວັນອາທິດ', 'ວັນຈັນ', 'ວັນອັງຄານ', 'ວັນພຸດ', 'ວັນພະຫັດ', 'ວັນສຸກ', 'ວັນເສົາ'];

function weekdayOf(fields: CalendarFields | null, lao: boolean): string {
  return (fields && (lao ? LAO_WEEKDAYS : CHINESE_WEEKDAYS)[fields.weekday]) ?? NO_TIME;
}

function written(
  fields: CalendarFields | null,
  lao: boolean,
  withDate: boolean,
  withYear: boolean,
) {
  if (!fields) return NO_TIME;
  const { year, month, day, hour, minute } = fields;
  const clock = `${twoDigits(hour)}:${twoDigits(minute)}`;
  if (!withDate) return clock;
  const date = lao
    ? `${twoDigits(day)}/${twoDigits(month)}${withYear ? `/${year}` : ''} `
    : `${withYear ? `${year}/` : ''}${month}/${day}`;
  return `${date}${weekdayOf(fields, lao)} ${clock}`;
}

export function dateWeekdayLabel(timestamp: number, timeZone: string, lao: boolean): string {
  return weekdayOf(fieldsInZone(timestamp, timeZone), lao);
}

/** 1/5周一 19:05 · 05/01 ວັນຈັນ 19:05 */
export function dateDisplayTime(
  timestamp: number,
  timeZone: string,
  lao: boolean,
  withDate = true,
  withYear = false,
): string {
  return written(fieldsInZone(timestamp, timeZone), lao, withDate, withYear);
}

function durationText(minutes: number, lao: boolean): string {
  const rounded = Math.round(minutes);
  if (rounded <= 0) return '';
  const [hours, rest] = [Math.floor(rounded / 60), rounded % 60];
  return [
    minutes !== rounded && (lao ? 'ປະມານ' : '约'),
    hours > 0 && (lao ? `${hours} ຊົ່ວໂມງ` : `${hours}小时`),
    rest > 0 && (lao ? `${rest} ນາທີ` : `${rest}分钟`),
  ]
    .filter(Boolean)
    .join(lao ? ' ' : '');
}

export function dateScheduleText(
  { startAt, endAt, timeZone }: Pick<DateListing, 'startAt' | 'endAt' | 'timeZone'>,
  lao: boolean,
): { range: string; duration: string } {
  const start = fieldsInZone(startAt, timeZone);
  if (!start) return { range: NO_TIME, duration: '' };
  const end = fieldsInZone(endAt, timeZone);
  const withYear = end !== null && end.year !== start.year;
  const isOtherDay = withYear || end?.month !== start.month || end.day !== start.day;
  return {
    range: `${written(start, lao, true, withYear)} – ${written(end, lao, isOtherDay, withYear)}`,
    duration: end ? durationText((endAt - startAt) / 60_000, lao) : '',
  };
}

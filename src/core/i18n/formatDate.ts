// Dates for people, in both languages. The names stand here because not every engine knows Lao
// ones; the engine is asked for one thing only: the calendar fields in another time zone.
import type { LanguageCode } from './languageProfile';
import { twoDigits } from './twoDigits';

/** An instant: a Date or milliseconds since 1970. */
export type Moment = Date | number;

export interface DateOptions {
  /** An IANA name such as "Asia/Vientiane"; without it the phone's own zone counts. */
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

/** What every function here gives for something that is no time. */
const NO_TIME = '—';

const LAO_MONTHS = [
  'ມັງກອນ',
  'ກຸມພາ',
  'ມີນາ',
  'ເມສາ',
  'ພຶດສະພາ',
  'ມິຖຸນາ',
  'ກໍລະກົດ',
  'ສິງຫາ',
  'ກັນຍາ',
  'ຕຸລາ',
  'ພະຈິກ',
  'ທັນວາ',
];
const WEEKDAYS = {
  lo: ['ອາທິດ', 'ຈັນ', 'ອັງຄານ', 'ພຸດ', 'ພະຫັດ', 'ສຸກ', 'ເສົາ'],
  zh: ['日', '一', '二', '三', '四', '五', '六'],
};
const WEEKDAY_PREFIX = { lo: { long: 'ວັນ', short: '' }, zh: { long: '星期', short: '周' } };

// Making a formatter costs far more than using it, and lists show many dates of one zone.
const formatters = new Map<string, Intl.DateTimeFormat>();

function zoneFormatter(timeZone: string): Intl.DateTimeFormat {
  let formatter = formatters.get(timeZone);
  if (!formatter) {
    formatter = new Intl.DateTimeFormat('en-US', {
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
  }
  return formatter;
}

/** The calendar and clock fields of a moment, or null when it is no valid time. */
export function calendarFields(
  moment: Moment,
  { timeZone }: DateOptions = {},
): CalendarFields | null {
  const date = new Date(moment);
  if (Number.isNaN(date.getTime())) return null;
  if (!timeZone) {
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
  const parts = new Map<string, number>();
  for (const { type, value } of zoneFormatter(timeZone).formatToParts(date)) {
    parts.set(type, Number(value));
  }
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

type Write = (fields: CalendarFields, lang: LanguageCode) => string;

const formatter =
  (write: Write) =>
  (moment: Moment, lang: LanguageCode, options?: DateOptions): string => {
    const fields = calendarFields(moment, options);
    return fields ? write(fields, lang) : NO_TIME;
  };

const clock = ({ hour, minute }: CalendarFields) => `${twoDigits(hour)}:${twoDigits(minute)}`;
const weekdayOf = (weekday: number, lang: LanguageCode, length: 'long' | 'short') =>
  `${WEEKDAY_PREFIX[lang][length]}${WEEKDAYS[lang][weekday]}`;

const shortDate: Write = ({ year, month, day }, lang) =>
  lang === 'lo' ? `${day}/${month}/${year}` : `${year}/${month}/${day}`;

/** ວັນຈັນ, 5 ມັງກອນ 2026 · 2026年1月5日星期一 */
export const formatLongDay = formatter(({ year, month, day, weekday }, lang) =>
  lang === 'lo'
    ? `${weekdayOf(weekday, lang, 'long')}, ${day} ${LAO_MONTHS[month - 1]} ${year}`
    : `${year}年${month}月${day}日${weekdayOf(weekday, lang, 'long')}`,
);

/** 5/1/2026 · 2026/1/5 */
export const formatShortDate = formatter(shortDate);

/** 5/1 · 1/5 */
export const formatMonthDay = formatter(({ month, day }, lang) =>
  lang === 'lo' ? `${day}/${month}` : `${month}/${day}`,
);

/** 05/01, 09:05 · 01/05 09:05 */
export const formatMonthDayTime = formatter((fields, lang) =>
  lang === 'lo'
    ? `${twoDigits(fields.day)}/${twoDigits(fields.month)}, ${clock(fields)}`
    : `${twoDigits(fields.month)}/${twoDigits(fields.day)} ${clock(fields)}`,
);

/** 5/1/2026, 09:05 · 2026/1/5 09:05 */
export const formatShortDateTime = formatter(
  (fields, lang) => `${shortDate(fields, lang)}${lang === 'lo' ? ',' : ''} ${clock(fields)}`,
);

/** ຈັນ · 周一 */
export const formatShortWeekday = formatter(({ weekday }, lang) =>
  weekdayOf(weekday, lang, 'short'),
);

/** 09:05, the same in both languages. */
export function formatTime(moment: Moment, options?: DateOptions): string {
  const fields = calendarFields(moment, options);
  return fields ? clock(fields) : NO_TIME;
}

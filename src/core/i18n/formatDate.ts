// Dates for people, in both languages. The names stand here because not every engine knows Lao ones.
import {
  type CalendarFields,
  calendarFields,
  type DateOptions,
  type Moment,
  NO_TIME,
} from './calendar';
import type { LanguageCode } from './languageProfile';
import { twoDigits } from './twoDigits';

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

type Write = (fields: CalendarFields, lang: LanguageCode) => string;

/** A format of a screen's own is made with this too: it knows the zones and what is no time. */
export const dateFormat =
  (write: Write) =>
  (moment: Moment, lang: LanguageCode, options?: DateOptions): string => {
    const fields = calendarFields(moment, options);
    return fields ? write(fields, lang) : NO_TIME;
  };

/** 09:05 */
export const clock = ({ hour, minute }: Pick<CalendarFields, 'hour' | 'minute'>) =>
  `${twoDigits(hour)}:${twoDigits(minute)}`;

/** ວັນຈັນ · 周一 */
export const weekdayName: Write = ({ weekday }, lang) =>
  `${lang === 'lo' ? 'ວັນ' : '周'}${WEEKDAYS[lang][weekday]}`;

const shortDate: Write = ({ year, month, day }, lang) =>
  lang === 'lo' ? `${day}/${month}/${year}` : `${year}/${month}/${day}`;

/** ວັນຈັນ, 5 ມັງກອນ 2026 · 2026年1月5日星期一 */
export const formatLongDay = dateFormat((fields, lang) => {
  const { year, month, day, weekday } = fields;
  return lang === 'lo'
    ? `${weekdayName(fields, lang)}, ${day} ${LAO_MONTHS[month - 1]} ${year}`
    : `${year}年${month}月${day}日星期${WEEKDAYS.zh[weekday]}`;
});

/** 5/1/2026 · 2026/1/5 */
export const formatShortDate = dateFormat(shortDate);

/** 5/1 · 1/5 */
export const formatMonthDay = dateFormat(({ month, day }, lang) =>
  lang === 'lo' ? `${day}/${month}` : `${month}/${day}`,
);

/** 05/01, 09:05 · 01/05 09:05 */
export const formatMonthDayTime = dateFormat((fields, lang) =>
  lang === 'lo'
    ? `${twoDigits(fields.day)}/${twoDigits(fields.month)}, ${clock(fields)}`
    : `${twoDigits(fields.month)}/${twoDigits(fields.day)} ${clock(fields)}`,
);

/** 5/1/2026, 09:05 · 2026/1/5 09:05 */
export const formatShortDateTime = dateFormat(
  (fields, lang) => `${shortDate(fields, lang)}${lang === 'lo' ? ',' : ''} ${clock(fields)}`,
);

/** ຈັນ · 周一 */
export const formatShortWeekday = dateFormat((fields, lang) =>
  lang === 'lo' ? `${WEEKDAYS.lo[fields.weekday]}` : weekdayName(fields, lang),
);

/** ວັນຈັນ · 周一 */
export const formatWeekday = dateFormat(weekdayName);

/** 09:05, the same in both languages. */
export function formatTime(moment: Moment, options?: DateOptions): string {
  const fields = calendarFields(moment, options);
  return fields ? clock(fields) : NO_TIME;
}

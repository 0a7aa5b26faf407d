import type { LanguageCode } from '../../core/i18n/languageProfile';
import { twoDigits } from '../../core/i18n/twoDigits';
import { parseIsoDateTime } from '../../ui/dateTime';

const WEEKDAYS = {
  zh: ['周日', '周一', '周二', '周三', '周四', '周五', '周六'],
  lo: ['ວັນອາທິດ', 'ວັນຈັນ', 'ວັນອັງຄານ', 'ວັນພຸດ', 'ວັນພະຫັດ', 'ວັນສຸກ', 'ວັນເສົາ'],
};

/** When a conversation was last active, in the phone's time zone: the nearer, the more exact. */
export function conversationDate(
  value: string | null | undefined,
  lang: LanguageCode,
  now = new Date(),
): string {
  const at = parseIsoDateTime(value);
  if (!at || Number.isNaN(now.getTime())) return '';
  // Counted in calendar days: where clocks change, a day is not always 24 hours.
  const midnight = (days: number) =>
    new Date(now.getFullYear(), now.getMonth(), now.getDate() + days);
  const isWithin = (first: number, days: number) =>
    at >= midnight(first) && at < midnight(first + days);

  if (isWithin(0, 1)) return `${twoDigits(at.getHours())}:${twoDigits(at.getMinutes())}`;
  const sinceMonday = (now.getDay() + 6) % 7;
  if (isWithin(-sinceMonday, 7)) return WEEKDAYS[lang][at.getDay()] ?? '';
  const day = `${at.getMonth() + 1}/${at.getDate()}`;
  return at.getFullYear() === now.getFullYear() ? day : `${at.getFullYear()}/${day}`;
}

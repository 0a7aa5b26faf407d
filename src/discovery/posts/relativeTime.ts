import type { TextChooser } from '../../core/i18n/useText';

/** How long ago a post or a comment was written; from a week on, its local date. */
export function relativeTime(time: string, t: TextChooser, now: number = Date.now()): string {
  const written = new Date(time);
  if (Number.isNaN(written.getTime())) return '';
  const minutes = Math.floor((now - written.getTime()) / 60_000);
  if (minutes < 1) return t('刚刚', 'ຫາກໍ່');
  if (minutes < 60) return t(`${minutes}分钟前`, `${minutes} ນາທີ`);
  const hours = Math.floor(minutes / 60);
  if (hours < 24) return t(`${hours}小时前`, `${hours} ຊົ່ວໂມງ`);
  const days = Math.floor(hours / 24);
  if (days < 7) return t(`${days}天前`, `${days} ມື້`);
  return `${written.getFullYear()}/${written.getMonth() + 1}/${written.getDate()}`;
}

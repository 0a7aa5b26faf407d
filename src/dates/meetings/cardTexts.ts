// The lines of a meeting card. An empty text is a line that is left out.
import type { DateListing, DatePerson } from '../../social/dates/dateRecords';
import { years } from '../page/pageRules';

export function datePublishedLabel(
  createdAt: number | undefined,
  now: number,
  lao: boolean,
): string {
  if (createdAt === undefined || !Number.isFinite(createdAt) || createdAt > now) return '';
  const minutes = Math.floor((now - createdAt) / 60_000);
  if (minutes < 1) return lao ? 'ຫາກໍ່ເລີ່ມ' : '刚刚发起';
  if (minutes < 60) return lao ? `${minutes} ນາທີກ່ອນ` : `${minutes}分钟前发起`;
  const hours = Math.floor(minutes / 60);
  if (hours < 24) return lao ? `${hours} ຊົ່ວໂມງກ່ອນ` : `${hours}小时前发起`;
  const days = Math.floor(hours / 24);
  if (lao) return `${days} ມື້ກ່ອນ`;
  return days === 1 ? '昨天发起' : `${days}天前发起`;
}

export function hostBadge({ gender, age }: Pick<DatePerson, 'gender' | 'age'>): string {
  const sign = (gender === 'female' && '♀') || (gender === 'male' && '♂');
  return [sign, String(age ?? '')].filter(Boolean).join(' ');
}

export function companionLine({ format, hostGuest }: DateListing, lao: boolean): string {
  if (format !== '2v2' || !hostGuest) return '';
  const isMale = hostGuest.gender === 'male';
  const age = years(hostGuest.age, lao);
  return lao ? `ໝູ່: ${isMale ? 'ຊາຍ' : 'ຍິງ'} · ${age}` : `同行：${isMale ? '男' : '女'} · ${age}`;
}

export function recordLine({ completed, noShows }: DatePerson, lao: boolean): string {
  if (typeof completed !== 'number' || typeof noShows !== 'number') return '';
  return lao ? `ສຳເລັດ ${completed} · ບໍ່ມາ ${noShows}` : `已完成 ${completed} · 爽约 ${noShows}`;
}

export const hasLiveApplication = ({ applicationStatus: status }: DateListing): boolean =>
  status === 'applied' || status === 'accepted' || status === 'confirmed';

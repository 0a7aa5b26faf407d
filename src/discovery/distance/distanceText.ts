import type { ProfileDistance } from '../../social/location/locationApi';

const MOST_IDS = 20;

/** The same people always give the same request, in whatever order a screen names them. */
export const askedIds = (profileIds: readonly string[]): string[] =>
  [...new Set(profileIds)].sort().slice(0, MOST_IDS);

/** Until when the distance holds; not a number when it never did. */
export const distanceExpiry = (distance: ProfileDistance | undefined): number =>
  distance?.status === 'available' ? Date.parse(distance.expires_at ?? '') : Number.NaN;

export function distanceLabel(
  distance: ProfileDistance | undefined,
  now: number,
  isLao: boolean,
): string {
  if (distance?.status === 'hidden') return '';
  const known = distanceExpiry(distance) > now ? distance : undefined;
  if (known?.less_than_km === 1) return isLao ? 'ໜ້ອຍກວ່າ 1 ກິໂລແມັດ' : '小于 1 公里';
  const kilometres = known?.approximate_km;
  if (typeof kilometres !== 'number') return isLao ? 'ບໍ່ຮູ້ໄລຍະຫ່າງ' : '距离未知';
  return isLao ? `ປະມານ ${kilometres} ກິໂລແມັດ` : `约 ${kilometres} 公里`;
}

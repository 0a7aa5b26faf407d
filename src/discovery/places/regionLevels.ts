import { useText } from '../../core/i18n/useText';
import type { PartnerRegion, PartnerRegionItem } from '../../social/api/discoveryRecords';
import { serverText } from '../../social/kit/options';

export type RegionKind = PartnerRegionItem['kind'];

export const REGION_KINDS: readonly RegionKind[] = ['country', 'admin1', 'city'];

/** Gives a region's name in the interface language. */
export function usePlaceName() {
  const { text } = useText();
  return ({ name, name_zh, name_lo }: PartnerRegionItem): string =>
    serverText(text, name_zh || name, name_lo || name);
}

/** The region whose parts a level lists; countries lie in none. */
export function parentOf(level: RegionKind, value: PartnerRegion | undefined): string | undefined {
  if (level === 'country') return undefined;
  return level === 'admin1' ? value?.country : value?.admin1;
}

/** A choice drops what lay below it, and leads on to the next level. Null if it fits nowhere. */
export function chooseRegion(
  value: PartnerRegion | undefined,
  { id, kind }: PartnerRegionItem,
): { readonly value: PartnerRegion; readonly next: RegionKind | null } | null {
  if (kind === 'country') return { value: { country: id }, next: 'admin1' };
  if (!value) return null;
  if (kind === 'admin1') return { value: { country: value.country, admin1: id }, next: 'city' };
  return value.admin1 ? { value: { ...value, city: id }, next: null } : null;
}

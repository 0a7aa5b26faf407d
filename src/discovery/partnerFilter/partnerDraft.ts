/*
 * Derives each next draft as a new object and leaves the given one untouched. Ages are edited
 * apart as texts and join the filters only in `settingsToSave`.
 */
import type { PartnerFilters, PartnerSettings } from '../../social/api/discoveryRecords';
import { type AgeTexts, ageBounds } from './ages';

/** A member that is given as undefined is removed. */
export type FilterPatch<Filters = PartnerFilters> = {
  readonly [Name in keyof Filters]?: Filters[Name] | undefined;
};

/** Members that this version does not know stay as they are. */
export function patchFilters<Settings extends { readonly filters: object }>(
  draft: Settings,
  patch: FilterPatch<Settings['filters']>,
): Settings {
  // The spread lets an undefined member of the patch cover the stored one, and the filter then
  // removes it; null would stay.
  const members = Object.entries({ ...draft.filters, ...patch });
  return { ...draft, filters: Object.fromEntries(members.filter(([, set]) => set !== undefined)) };
}

export const resetPartnerDraft = (settings: PartnerSettings): PartnerSettings => ({
  ...settings,
  filters: {},
  sort: 'default',
});

export function canReset({ filters, sort = 'default' }: PartnerSettings, ages: AgeTexts): boolean {
  const { gender, region, place_id, max_distance_km } = filters;
  const chosen = [ages.lower, ages.upper, gender, region, place_id, max_distance_km];
  return sort !== 'default' || chosen.some(Boolean);
}

/**
 * The undefined bounds come first, so a lifted age limit also removes the stored one; `ageBounds`
 * puts back only those given.
 */
export const settingsToSave = (draft: PartnerSettings, ages: AgeTexts): PartnerSettings =>
  patchFilters(draft, { age_min: undefined, age_max: undefined, ...ageBounds(ages) });

// What each control of the drawer does to the draft. An absent filter means "any".
import { AGES } from '../../discovery/partnerFilter/ages';
import type { FilterPatch } from '../../discovery/partnerFilter/partnerDraft';
import { DISTANCES } from '../../discovery/partnerFilter/trackGestures';
import type { DateFilters, DateSettings } from '../../social/dates/dateSettings';

export type DateFilterPatch = FilterPatch<DateFilters>;

/** The value of the option that stands for "any". */
export const ANY = '';

/**
 * Translates an option's value into a filter, so ANY itself never enters the draft.
 */
export const unlessAny = <Value extends string>(value: Value | typeof ANY): Value | undefined =>
  value === ANY ? undefined : value;

/**
 * Each new choice clears both days, so days typed for 'range' can't linger behind another choice.
 * They are named as undefined, not left out, so that the patch covers them.
 */
export const whenPatch = (
  when: NonNullable<DateFilters['when']> | typeof ANY,
): DateFilterPatch => ({
  when: unlessAny(when),
  date_from: undefined,
  date_to: undefined,
});

/**
 * Works on a copy. Toggling 'a' in ['a', 'b'] gives ['b']; toggling 'b' then gives undefined, as
 * an empty list would not read as "any".
 */
export function toggled<Value>(
  list: readonly Value[] | undefined,
  value: Value,
): Value[] | undefined {
  const next = list?.includes(value)
    ? list.filter((held) => held !== value)
    : [...(list ?? []), value];
  return next.length > 0 ? next : undefined;
}

export const distancePatch = (kilometres: number): DateFilterPatch => ({
  max_distance_km: kilometres === DISTANCES.maximum ? undefined : kilometres,
});

/**
 * Moving one end sets both, the other at its limit; only the full range clears them.
 */
export const agePatch = (min: number, max: number): DateFilterPatch =>
  min === AGES.minimum && max === AGES.maximum
    ? { age_min: undefined, age_max: undefined }
    : { age_min: min, age_max: max };

/**
 * Cleared filters may remain as keys holding undefined, so values are tested, not keys.
 */
export const differsFromDefaults = ({ sort, filters }: DateSettings): boolean =>
  sort !== 'upcoming' || Object.values(filters).some((value) => value !== undefined);

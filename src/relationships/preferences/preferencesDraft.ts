/*
 * Converts discovery preferences between the stored record, where an age is a number or null, and
 * the draft of a form, where it is text. Comparisons are made on records that have passed through
 * preferencesOf, which gives them one order of keys. The helpers at the end toggle a value in a
 * list and build the country options.
 */
import type { TextChooser } from '../../core/i18n/useText';
import type { AgeTexts } from '../../discovery/partnerFilter/ages';
import type { DiscoveryPreferences } from '../../social/api/discoveryRecords';
import { countries, optionLabel, type SocialOption } from '../../social/kit/options';

export type ChoiceList = 'genders' | 'countries' | 'goals';

/** The lists are in the order of their choosing. */
export type PreferencesDraft = AgeTexts & Pick<DiscoveryPreferences, ChoiceList>;

export const NO_LIMITS: PreferencesDraft = {
  lower: '',
  upper: '',
  genders: [],
  countries: [],
  goals: [],
};

export const draftOf = (stored: DiscoveryPreferences): PreferencesDraft => ({
  lower: String(stored.min_age ?? ''),
  upper: String(stored.max_age ?? ''),
  genders: stored.genders,
  countries: stored.countries,
  goals: stored.goals,
});

/**
 * An empty text means no limit and becomes null, while '0' is not empty and becomes 0.
 */
export const preferencesOf = ({
  lower,
  upper,
  ...lists
}: PreferencesDraft): DiscoveryPreferences => ({
  min_age: lower ? Number(lower) : null,
  max_age: upper ? Number(upper) : null,
  ...lists,
});

/**
 * The order of keys and of list items counts here: ['CN', 'LA'] and ['LA', 'CN'] are different.
 */
const isSame = (one: DiscoveryPreferences, other: DiscoveryPreferences) =>
  JSON.stringify(one) === JSON.stringify(other);

/**
 * The trip through the draft drops fields that a draft lacks and orders the keys as preferencesOf
 * does; without it equal values could compare as different.
 */
export const isStored = (sent: DiscoveryPreferences, stored: DiscoveryPreferences) =>
  isSame(sent, preferencesOf(draftOf(stored)));

/** The changes that came after these values had been sent. */
export function changedSince(
  sent: DiscoveryPreferences,
  changed: Partial<PreferencesDraft>,
): Partial<PreferencesDraft> {
  const before = draftOf(sent);
  // Each change is laid alone over the sent values and compared as a record, so '018' over a sent
  // 18 is no change.
  const isNew = ([part, value]: [string, unknown]) =>
    !isSame(preferencesOf({ ...before, [part]: value }), sent);
  return Object.fromEntries(Object.entries(changed).filter(isNew));
}

export const toggled = (list: readonly string[], value: string): string[] =>
  list.includes(value) ? list.filter((other) => other !== value) : [...list, value];

export const isCountryCode = (text: string) => /^[A-Z]{2}$/.test(text);

/** The listed countries, then the chosen codes that the list lacks. */
export function countryOptions(chosen: readonly string[], t: TextChooser): SocialOption[] {
  const listed = countries(t);
  const others = [...new Set(chosen)].filter((code) => !optionLabel(listed, code));
  return [...listed, ...others.map((code) => ({ value: code, label: code }))];
}

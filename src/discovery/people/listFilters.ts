// The people list's filters: the record, the form that edits it, and the tags that show it.
import type { TextChooser } from '../../core/i18n/useText';
import type { DiscoveryListFilters } from '../../social/api/discoveryRecords';
import { genders, optionLabel } from '../../social/kit/options';
import { type AgeTexts, ageBounds, ageTexts } from '../partnerFilter/ages';
import { languageName } from './profileLabels';

/** The record by the name of the dialog that edits it. */
export type DiscoveryFilters = DiscoveryListFilters;

/** An empty text restricts nothing. */
export interface FilterForm extends AgeTexts {
  readonly region: string;
  readonly language: string;
  readonly gender: string;
}

export function formOf(filters: DiscoveryFilters): FilterForm {
  const { region = '', language = '', gender = '' } = filters;
  return { ...ageTexts(filters), region, language, gender };
}

/** The members' order is fixed: the list tells one record from another by its text. */
export function filtersOf(form: FilterForm): DiscoveryFilters {
  const { language, gender } = form;
  const region = form.region.trim();
  return {
    ...ageBounds(form),
    ...(region && { region }),
    ...(language && { language }),
    ...(gender && { gender }),
  };
}

export interface DiscoveryFilterTag {
  readonly key: 'region' | 'age' | 'gender' | 'language';
  readonly label: string;
}

function ageLabel({ age_min: min, age_max: max }: DiscoveryFilters, t: TextChooser) {
  if (min === undefined) return max === undefined ? '' : t(`${max} 岁及以下`, `${max} ປີລົງມາ`);
  if (max === undefined) return t(`${min} 岁及以上`, `${min} ປີຂຶ້ນໄປ`);
  return t(`${min}–${max} 岁`, `${min}–${max} ປີ`);
}

export function filterTags(filters: DiscoveryFilters, t: TextChooser): DiscoveryFilterTag[] {
  const { region, gender, language } = formOf(filters);
  const tags: DiscoveryFilterTag[] = [
    { key: 'region', label: region },
    { key: 'age', label: ageLabel(filters, t) },
    { key: 'gender', label: optionLabel(genders(t), gender) ?? gender },
    { key: 'language', label: language && languageName(language, t) },
  ];
  return tags.filter(({ label }) => label !== '');
}

export function withoutTag(
  filters: DiscoveryFilters,
  { key }: DiscoveryFilterTag,
): DiscoveryFilters {
  const members = key === 'age' ? ['age_min', 'age_max'] : [key];
  return Object.fromEntries(Object.entries(filters).filter(([name]) => !members.includes(name)));
}

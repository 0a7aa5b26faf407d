import type { TextChooser } from '../../core/i18n/useText';
import { interestName } from '../../discovery/people/profileLabels';
import { profileGoals } from '../../social/api/profileInput';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { education, genders, goals, optionLabel } from '../../social/kit/options';
import {
  isOffered,
  originCountries,
  originCountryValue,
  type ProfileField,
  profileFieldLabel,
} from '../fields/profileFields';

export type ListedField = Exclude<ProfileField, 'occupation' | 'prompts'>;
type EditorRow = ListedField | 'account_number';

export function editorGroups(cover: boolean, showAccountNumber: boolean): EditorRow[][] {
  const account: EditorRow[] = showAccountNumber ? ['account_number'] : [];
  const groups: EditorRow[][] = cover
    ? [
        [
          'display_name',
          'bio',
          'gender',
          'birth_date',
          'country_code',
          'region',
          'city',
          ...account,
        ],
        ['relationship_goals', 'interest_codes', 'education_level'],
      ]
    : [
        ['photos'],
        ['display_name', 'gender', 'birth_date', 'country_code'],
        account,
        ['relationship_goals', 'interest_codes', 'bio'],
        ['region', 'city', 'education_level'],
      ];
  return groups.filter((group) => group.length > 0);
}

/** The narrow column under the cover takes three shorter labels. */
export function rowLabel(field: ListedField, cover: boolean, t: TextChooser): string {
  if (cover && field === 'bio') return t('简介', 'ແນະນຳຕົວ');
  if (cover && field === 'birth_date') return t('生日', 'ວັນເກີດ');
  if (cover && field === 'country_code') return t('国家', 'ປະເທດ');
  return profileFieldLabel(field, t);
}

/** Empty when there is nothing to show. */
export function rowValue(profile: SocialProfileRecord, field: ListedField, t: TextChooser): string {
  switch (field) {
    case 'photos':
      return '';
    case 'gender':
      return optionLabel(genders(t), profile.gender) ?? '';
    case 'country_code':
      return optionLabel(originCountries(t), originCountryValue(profile.country_code)) ?? '';
    case 'education_level':
      return optionLabel(education(t), profile.education_level) ?? '';
    case 'relationship_goals':
      return profileGoals(profile)
        .map((goal) => optionLabel(goals(t), goal) ?? t('其他', 'ອື່ນໆ'))
        .join('、');
    case 'interest_codes':
      return (profile.interests ?? [])
        .filter(isOffered)
        .map((interest) => interestName(interest, t))
        .join('、');
    default:
      return profile[field] ?? '';
  }
}

export function shownScore(score: unknown): number | undefined {
  return typeof score === 'number' && score >= 0 && score <= 100 ? Math.round(score) : undefined;
}

import type { TextChooser } from '../../core/i18n/useText';
import { interestName } from '../../discovery/people/profileLabels';
import type { Gender, SocialInterest } from '../../social/api/profileRecords';
import type { SocialOption } from '../../social/kit/options';

/** Shorter than where a profile is shown. */
export const genderOptions = (t: TextChooser): SocialOption<Gender>[] => [
  { value: 'male', label: t('男', 'ຊາຍ') },
  { value: 'female', label: t('女', 'ຍິງ') },
  { value: 'other', label: t('其他', 'ອື່ນ') },
];

export const interestOptions = (
  interests: readonly SocialInterest[],
  t: TextChooser,
): SocialOption[] =>
  interests.map((interest) => ({ value: interest.code, label: interestName(interest, t) }));

import type { TextChooser } from '../../core/i18n/useText';
import { languageName, namedLanguages } from '../../discovery/people/profileLabels';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { genders, optionLabel } from '../../social/kit/options';
import { ageText, joined } from '../fields/profileFields';

type ChipTint = 'pink' | 'sky' | 'green' | 'neutral';

export function factChips(profile: SocialProfileRecord | null | undefined, t: TextChooser) {
  const chips: { text: string | null | undefined; tint: ChipTint }[] = [
    {
      text: optionLabel(genders(t), profile?.gender),
      tint: profile?.gender === 'female' ? 'pink' : 'sky',
    },
    { text: ageText(profile?.age, t), tint: 'neutral' },
    { text: profile?.city, tint: 'neutral' },
  ];
  for (const { code, is_native } of namedLanguages(profile)) {
    const level = is_native ? t('母语', 'ພາສາແມ່') : t('在学', 'ກຳລັງຮຽນ');
    chips.push({
      text: joined([languageName(code, t), level]),
      tint: is_native ? 'green' : 'sky',
    });
  }
  return chips.filter(({ text }) => text);
}

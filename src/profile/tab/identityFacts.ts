import type { TextChooser } from '../../core/i18n/useText';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { genders, languages, optionLabel } from '../../social/kit/options';
import { ageText } from '../fields/profileFields';

export type ChipTint = 'pink' | 'sky' | 'green' | 'neutral';

export function factChips(profile: SocialProfileRecord | null | undefined, t: TextChooser) {
  const chips: { text: string | null | undefined; tint: ChipTint }[] = [
    {
      text: optionLabel(genders(t), profile?.gender),
      tint: profile?.gender === 'female' ? 'pink' : 'sky',
    },
    { text: ageText(profile?.age, t), tint: 'neutral' },
    { text: profile?.city, tint: 'neutral' },
  ];
  for (const { language_code: code, is_native } of profile?.languages ?? []) {
    const level = is_native ? t('母语', 'ພາສາແມ່') : t('在学', 'ກຳລັງຮຽນ');
    chips.push({
      text: `${optionLabel(languages(t), code) ?? code} · ${level}`,
      tint: is_native ? 'green' : 'sky',
    });
  }
  return chips.filter(({ text }) => text);
}

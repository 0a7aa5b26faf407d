// How a person's record is worded on a card and in a row.
import type { TextChooser } from '../../core/i18n/useText';
import type { SocialInterest, SocialProfileRecord } from '../../social/api/profileRecords';
import { countries, languages, optionLabel, serverText } from '../../social/kit/options';

/**
 * Skips null, undefined and empty parts. With nothing left the result is '', which callers test to
 * leave a line out.
 */
export const dotted = (parts: readonly (string | null | undefined)[]): string =>
  parts.filter(Boolean).join(' · ');

/**
 * A code without a label of its own is worded as "other language", so the raw code is not shown.
 */
export const languageName = (code: string, t: TextChooser): string =>
  optionLabel(languages(t), code) ?? t('其他语言', 'ພາສາອື່ນ');

export const interestName = ({ name_zh, name_lo }: SocialInterest, t: TextChooser): string =>
  serverText(t, name_zh, name_lo);

/** The languages of a profile that say which they are. */
export const namedLanguages = (profile: SocialProfileRecord | null | undefined) =>
  (profile?.languages ?? []).flatMap(({ language_code: code, ...use }) =>
    code ? { code, ...use } : [],
  );

export function profileLabels(profile: SocialProfileRecord, t: TextChooser) {
  // A language with both flags is named in both lines.
  const spoken = (flag: 'is_native' | 'is_learning') =>
    dotted(
      namedLanguages(profile)
        .filter((language) => language[flag])
        .map(({ code }) => languageName(code, t)),
    );
  // Hiding the location removes the city here but keeps the country.
  const city = profile.privacy?.location_hidden ? null : profile.city;
  return {
    location: dotted([optionLabel(countries(t), profile.country_code), city]),
    native: spoken('is_native'),
    learning: spoken('is_learning'),
  };
}

export function cardLocation(
  { privacy, city, region, country_code }: SocialProfileRecord,
  t: TextChooser,
): string {
  // Stricter than the row: a hidden location leaves out the country too.
  if (privacy?.location_hidden) return '';
  // `||` and not `??`, so that an empty region also falls back to the country: "Pakse" with region
  // '' gives "Pakse, 老挝".
  return [city, region || optionLabel(countries(t), country_code)].filter(Boolean).join(', ');
}

/**
 * One chip for each language that is native or being learnt. With both flags set, native decides
 * the wording.
 */
export function languageChips(profile: SocialProfileRecord, t: TextChooser) {
  return namedLanguages(profile)
    .filter(({ is_native, is_learning }) => is_native || is_learning)
    .map(({ code, is_native }) => ({
      code,
      label: dotted([
        languageName(code, t),
        is_native ? t('母语', 'ພາສາແມ່') : t('在学', 'ກຳລັງຮຽນ'),
      ]),
    }));
}

/*
 * Turns a social profile into the short lines of text for the header and the about page. Both
 * builders share `personOf` and `placeOf`, so age, gender and place come from the same source in
 * either spot, and `t` picks the language throughout.
 */
import type { TextChooser } from '../../core/i18n/useText';
import { languageName, namedLanguages } from '../../discovery/people/profileLabels';
import { profileGoals } from '../../social/api/profileInput';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { countries, education, genders, goals, optionLabel } from '../../social/kit/options';
import { ageText, joined } from '../fields/profileFields';

function placeOf({ country_code, region, city }: SocialProfileRecord, t: TextChooser) {
  return [optionLabel(countries(t), country_code), region, city];
}

/**
 * Gives a list, not a joined text, so that callers can add further parts before joining.
 */
const personOf = ({ age, gender }: SocialProfileRecord, t: TextChooser) => [
  ageText(age, t),
  optionLabel(genders(t), gender),
];

/** The line under the name. */
export const headerFacts = (profile: SocialProfileRecord, t: TextChooser) =>
  joined([...personOf(profile, t), joined(placeOf(profile, t), t('，', ', '))]);

function languageEntry(
  { code, is_native, is_learning }: ReturnType<typeof namedLanguages>[number],
  t: TextChooser,
) {
  // Native wins over learning: an entry with both flags set gets the mother-tongue label, and one
  // with neither is listed as spoken.
  const other = is_learning ? t('正在学习', 'ກຳລັງຮຽນ') : t('会说', 'ສາມາດເວົ້າ');
  const level = is_native ? t('母语', 'ພາສາແມ່') : other;
  return level + t('：', ': ') + languageName(code, t);
}

/** The four lines of the about page; any may be empty. */
export function aboutFacts(profile: SocialProfileRecord, t: TextChooser) {
  // If no goal yields text, `wanted` is empty and the `&&` below keeps the line empty instead of
  // showing a label alone.
  const wanted = joined(profileGoals(profile).map((goal) => optionLabel(goals(t), goal)));
  return {
    place: joined(placeOf(profile, t)),
    person: joined([
      ...personOf(profile, t),
      profile.occupation,
      optionLabel(education(t), profile.education_level),
    ]),
    languages: joined(
      namedLanguages(profile).map((entry) => languageEntry(entry, t)),
      t(' · ', '\n'),
    ),
    goals: wanted && t('交友目标：', 'ເປົ້າໝາຍ: ') + wanted,
  };
}

import { type LanguageCode, oppositeLanguage } from '../../core/i18n/languageProfile';
import type { LearningMaterial } from './material';

interface Explained {
  readonly meanings: LearningMaterial['meanings'];
  readonly translations?:
    | readonly { readonly language: LanguageCode; readonly text: string }[]
    | null
    | undefined;
}

export const meaningsIn = ({ meanings }: Explained, language: LanguageCode): string[] =>
  meanings.filter((each) => each.language === language).map((each) => each.definition);

export const translationsIn = ({ translations }: Explained, language: LanguageCode): string[] =>
  translations?.filter((each) => each.language === language).map((each) => each.text) ?? [];

/** Every translation into the other language; the meanings where there is none. */
export function answerLines(material: LearningMaterial): string[] {
  const language = oppositeLanguage(material.language);
  const translations = translationsIn(material, language);
  return translations.length > 0 ? translations : meaningsIn(material, language);
}

/** The one line that says best what a material means. */
export function mainTranslation(material: LearningMaterial): string | undefined {
  const language = oppositeLanguage(material.language);
  const primary = material.translations?.find(
    (each) => each.language === language && each.isPrimary,
  );
  return primary?.text ?? answerLines(material)[0];
}

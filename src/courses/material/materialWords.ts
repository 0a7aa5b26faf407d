import { oppositeLanguage } from '../../core/i18n/languageProfile';
import type { LessonMaterial, LetterTeaching } from '../../learning/content/lessonRecords';
import { meaningsIn } from '../../learning/data/materialTexts';

/** Between two slashes, whether or not it came with them. */
export function formatPronunciation(text: string | null | undefined): string {
  const bare = (text ?? '')
    .trim()
    .replace(/^\/+|\/+$/g, '')
    .trim();
  return bare.replace(/[/\s]/g, '') ? `/${bare}/` : '';
}

export const pronunciationOf = (material: LessonMaterial, alphabet = false): string =>
  formatPronunciation(alphabet ? material.phonetic : material.romanization || material.phonetic);

/** The translations that say something, the primary ones first. */
export function rankedTranslations({ translations = [] }: LessonMaterial) {
  return (translations ?? [])
    .filter(({ text }) => text.trim())
    .sort((a, b) => Number(b.isPrimary) - Number(a.isPrimary));
}

export function referenceMeaning(material: LessonMaterial): { main: string; note: string } {
  const target = oppositeLanguage(material.language);
  const translations = rankedTranslations(material);
  const [main = '', ...further] =
    [
      translations.filter(({ language }) => language === target).map(({ text }) => text),
      meaningsIn(material, target),
      translations.map(({ text }) => text),
      material.meanings.map(({ definition }) => definition),
    ].find((list) => list.length > 0) ?? [];
  const repeated = `${main}；`;
  const notes = further.map((one) => (one.startsWith(repeated) ? one.slice(repeated.length) : one));
  return { main, note: notes.filter(Boolean).join('；') };
}

export const sharesHint = ({ examples }: LetterTeaching): boolean =>
  examples.length > 1 && examples.every(({ hint }) => hint === examples[0]?.hint);

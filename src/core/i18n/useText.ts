import { useI18n } from './context';
import type { LanguageCode } from './languageProfile';

/** `text('新增', 'ເພີ່ມ')` is the one in the interface language. */
export type TextChooser = (chinese: string, lao: string) => string;

/** A text in Chinese and in Lao, for tables; `pick` takes the one to show. */
export type TextPair = readonly [chinese: string, lao: string];

export interface Texts {
  readonly lang: LanguageCode;
  readonly isLao: boolean;
  readonly text: TextChooser;
  readonly pick: (pair: TextPair) => string;
}

const TEXTS: Readonly<Record<LanguageCode, Texts>> = {
  zh: { lang: 'zh', isLao: false, text: (chinese) => chinese, pick: ([chinese]) => chinese },
  lo: { lang: 'lo', isLao: true, text: (_, lao) => lao, pick: ([, lao]) => lao },
};

export const textsFor = (lang: LanguageCode): Texts => TEXTS[lang];

/** The object and its members stay the same while the language does. */
export function useText(): Texts {
  return textsFor(useI18n().lang);
}

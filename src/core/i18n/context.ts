import { createContext, useContext } from 'react';
import type { LanguageCode, LanguageProfile } from './languageProfile';
import { lo } from './tables/lo';
import { type StringTable, zh } from './tables/zh';

export { PREFERENCE_KEYS, preferencesStorage } from '../storage/preferences';

export const translations: Readonly<Record<LanguageCode, StringTable>> = { zh, lo };

export interface I18nValue {
  t: StringTable;
  lang: LanguageCode;
  profile: LanguageProfile;
  learningLanguage: LanguageCode;
  interfaceLanguage: LanguageCode;
  /** False until the stored languages were read. */
  isHydrated: boolean;
  /** The phone's, from UTC: whoever words a time is drawn again when it changes. */
  clockOffset: number;
  setLearningLanguage(code: LanguageCode): Promise<void>;
  setInterfaceLanguage(code: LanguageCode): void;
  completeInitialLanguageSelection(learningLanguage: LanguageCode): Promise<void>;
}

export const I18nContext = createContext<I18nValue | null>(null);

export function useI18n(): I18nValue {
  const value = useContext(I18nContext);
  if (!value) throw new Error('useI18n must be used inside <I18nProvider>.');
  return value;
}

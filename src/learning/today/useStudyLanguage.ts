import { useI18n } from '../../core/i18n/context';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useLearntLanguage } from '../../startup/auth/useAccountScope';

/** What the account learns; while its session is being restored, what it learned last. */
export function useStudyLanguage(): LanguageCode {
  const { learningLanguage } = useI18n();
  return useLearntLanguage() ?? learningLanguage;
}

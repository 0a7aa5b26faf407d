import { useI18n } from '../../core/i18n/context';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useAuth } from '../../startup/auth/AuthContext';
import { useStartupOwner } from '../../startup/presentation/StartupProvider';

/** What the account learns; while its session is being restored, what it learned last. */
export function useStudyLanguage(): LanguageCode {
  const { session, isAuthenticated } = useAuth();
  const snapshot = useStartupOwner();
  const { learningLanguage } = useI18n();
  const known = isAuthenticated ? session.learningDirection?.learning_language : snapshot.language;
  return known ?? learningLanguage;
}

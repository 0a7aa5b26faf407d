import { type LanguageCode, oppositeLanguage } from '../../core/i18n/languageProfile';

/** The language tag the phone formats dates in, or null when it tells none. */
function deviceLanguage(): string | null {
  try {
    return new Intl.DateTimeFormat().resolvedOptions().locale || null;
  } catch {
    return null;
  }
}

/** Who has a phone in one of the two languages most likely learns the other. */
export function preselectedLearningLanguage(
  locale: string | null = deviceLanguage(),
): LanguageCode | null {
  const own = locale?.toLowerCase().split(/[-_]/, 1)[0];
  return own === 'zh' || own === 'lo' ? oppositeLanguage(own) : null;
}

import { PREFERENCE_KEYS, type PreferencesStorage } from '../storage/preferences';
import {
  deriveProfile,
  type LanguageCode,
  type LanguageProfile,
  normalizeLanguageCode,
} from './languageProfile';

export type LanguageStorage = Pick<PreferencesStorage, 'getString' | 'setString'>;

export type FirstOpenLanguageState =
  { status: 'required' } | { status: 'completed'; profile: LanguageProfile };

export async function resolveFirstOpenLanguageState(
  storage: LanguageStorage,
): Promise<FirstOpenLanguageState> {
  try {
    const [completed, storedLearning, storedInterface] = await Promise.all([
      storage.getString(PREFERENCE_KEYS.onboardingCompleted),
      storage.getString(PREFERENCE_KEYS.learningLanguage),
      storage.getString(PREFERENCE_KEYS.interfaceLanguage),
    ]);
    const learningLanguage = normalizeLanguageCode(storedLearning);
    const interfaceLanguage = normalizeLanguageCode(storedInterface);
    if (completed !== 'true' || !learningLanguage || !interfaceLanguage) {
      return { status: 'required' };
    }
    return {
      status: 'completed',
      profile: { ...deriveProfile(learningLanguage), interfaceLanguage },
    };
  } catch {
    return { status: 'required' };
  }
}

/** Preference writes fail in silence, so the choice counts only once it can be read back. */
export async function completeFirstOpenLanguageSelection(
  storage: LanguageStorage,
  learningLanguage: LanguageCode,
): Promise<LanguageProfile> {
  const profile = deriveProfile(learningLanguage);
  await storage.setString(PREFERENCE_KEYS.learningLanguage, profile.learningLanguage);
  await storage.setString(PREFERENCE_KEYS.interfaceLanguage, profile.interfaceLanguage);
  await storage.setString(PREFERENCE_KEYS.onboardingCompleted, 'true');

  const saved = await resolveFirstOpenLanguageState(storage);
  if (
    saved.status !== 'completed' ||
    saved.profile.learningLanguage !== learningLanguage ||
    saved.profile.interfaceLanguage !== profile.interfaceLanguage
  ) {
    throw new Error('The language choice could not be saved. Please try again.');
  }
  return profile;
}

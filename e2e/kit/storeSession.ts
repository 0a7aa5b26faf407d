// Runs in the page before the app does, and leaves what an earlier sign-in would have left.
import { PREFERENCE_KEYS, preferencesStorage } from '../../src/core/storage/preferences';
import { tokenStore } from '../../src/core/storage/tokenStore';

export interface EarlierUse {
  interfaceLanguage: string;
  session: {
    subjectId: string;
    refreshToken: string;
    installationId: string;
    learningLanguage: string;
  } | null;
}

export async function storeSession({ interfaceLanguage, session }: EarlierUse): Promise<void> {
  const { setString } = preferencesStorage;
  await setString(PREFERENCE_KEYS.interfaceLanguage, interfaceLanguage);
  if (!session) return;
  await setString(PREFERENCE_KEYS.learningLanguage, session.learningLanguage);
  await setString(PREFERENCE_KEYS.onboardingCompleted, 'true');
  await setString(PREFERENCE_KEYS.installationId, session.installationId);
  await tokenStore.setRefreshToken(session.refreshToken);
  const updatedAt = new Date().toISOString();
  await tokenStore.writeSessionMetadata({ subjectId: session.subjectId, updatedAt });
}

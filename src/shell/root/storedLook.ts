// Language and theme are read while the start waits for stored content. Found there, the providers
// begin with them, and the first screen is not drawn a second time for them.
import { readStoredProfile } from '../../core/i18n/I18nProvider';
import type { LanguageProfile } from '../../core/i18n/languageProfile';
import { PREFERENCE_KEYS, preferencesStorage } from '../../core/storage';
import { resolveMigratedThemeId } from '../../design/theme/presets';

interface StoredLook {
  readonly profile?: LanguageProfile;
  readonly themeId?: string;
}

let look: StoredLook = {};
let taken = false;

export async function readLookAhead(): Promise<void> {
  const [profile, stored] = await Promise.all([
    readStoredProfile(preferencesStorage),
    preferencesStorage.getString(PREFERENCE_KEYS.themeId),
  ]);
  const themeId = resolveMigratedThemeId(stored ?? undefined);
  // An id of former times is the provider's to replace.
  if (!taken) look = !stored || stored === themeId ? { profile, themeId } : { profile };
}

/** What has been read by now, once: later the person may have chosen otherwise. */
export function takeStoredLook(): StoredLook {
  const read = look;
  look = {};
  taken = true;
  return read;
}

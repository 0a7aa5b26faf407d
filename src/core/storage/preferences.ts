/*
 * Reads and writes small settings as text in a key-value store and turns storage failures into log
 * entries. The boolean and JSON methods convert values and go through `getString` and `setString`,
 * which check the key and catch the failure; `remove` and `multiRead` call the store themselves.
 * The in-memory variant puts another store under the same logic.
 */
import { keyValueStore } from '../../platform/keyValueStore';
import type { KeyValueStore } from '../../platform/textStores';
import { createLogger } from '../logging/logger';
import { createMemoryStorage } from './memoryStorage';

/**
 * Values are stored under these strings, so changing one leaves what was saved under the old
 * string unread.
 */
export const PREFERENCE_KEYS = {
  socialLocationClosures: 'pivra.preferences.social_location_closures',
  installationId: 'pivra.preferences.installation_id',
  themeId: 'pivra.preferences.theme_id',
  interfaceLanguage: 'pivra.preferences.interface_language',
  learningLanguage: 'pivra.preferences.learning_language',
  onboardingCompleted: 'pivra.preferences.onboarding_completed',
  translationJobs: 'pivra.preferences.translation_jobs',
  imageTranslationDirections: 'pivra.preferences.image_translation_directions',
  imageTranslationJobs: 'pivra.preferences.image_translation_jobs',
  imageTranslationUploads: 'pivra.preferences.image_translation_uploads',
  readingAutoplay: 'pivra.preferences.reading_autoplay',
  learningGameSound: 'quorvelin.preferences.learning_game_sound',
} as const;

export const FORBIDDEN_ASYNC_STORAGE_KEYS = [
  'refresh_token',
  'refreshtoken',
  'access_token',
  'accesstoken',
  'password',
  'otp',
] as const;

const log = createLogger('preferences');

// Only letters count, so that no spelling of a credential's name slips through.
function refuseCredentialKey(key: string) {
  // `Access-Token 2` becomes `accesstoken` and is refused. The match may lie anywhere in the key,
  // so a name such as `footprint` is refused too, for the `otp` inside it.
  const letters = key.toLowerCase().replace(/[^a-z]/g, '');
  if (FORBIDDEN_ASYNC_STORAGE_KEYS.some((word) => letters.includes(word))) {
    throw new Error(
      `Refusing to write credential-like key "${key}" to the asynchronous key-value storage. Use secureStorage instead.`,
    );
  }
}

/** A lost preference is no reason to stop anyone: storage failures are logged and read as absent. */
export function createPreferencesStorage(store: KeyValueStore) {
  async function getString(key: string): Promise<string | null> {
    // Outside the `try`, so that a refused key rejects the call and is not logged as a storage
    // failure.
    refuseCredentialKey(key);
    try {
      // Without `await` here a rejected read would pass the `catch` by.
      return await store.getItem(key);
    } catch (error) {
      log.warn('preference read failed', { key, error: String(error) });
      return null;
    }
  }

  async function setString(key: string, value: string): Promise<void> {
    refuseCredentialKey(key);
    try {
      await store.setItem(key, value);
    } catch (error) {
      log.warn('preference write failed', { key, error: String(error) });
    }
  }

  return {
    getString,
    setString,

    async getBoolean(key: string): Promise<boolean | null> {
      const text = await getString(key);
      // Null means that nothing was read; any text other than `true` counts as false.
      return text === null ? null : text === 'true';
    },
    setBoolean: (key: string, value: boolean) => setString(key, String(value)),

    async getJson(key: string): Promise<unknown> {
      const text = await getString(key);
      // Empty text is treated as absent, without a warning.
      if (!text) return null;
      try {
        return JSON.parse(text);
      } catch {
        log.warn('preference JSON parse failed', { key });
        return null;
      }
    },
    // Being `async` turns a failure of `JSON.stringify`, as on a cyclic value, into a rejection;
    // it is not logged.
    setJson: async (key: string, value: unknown) => setString(key, JSON.stringify(value)),

    async remove(key: string): Promise<void> {
      try {
        await store.removeItem(key);
      } catch (error) {
        log.warn('preference delete failed', { key, error: String(error) });
      }
    },

    async multiRead<Key extends string>(keys: readonly Key[]): Promise<Record<Key, string | null>> {
      // Starting from null gives each requested key an entry, even when the read fails. The values
      // are merged only once the whole read has succeeded, so a failure leaves no partial result.
      const result = Object.fromEntries(keys.map((key) => [key, null])) as Record<
        Key,
        string | null
      >;
      try {
        keys.forEach(refuseCredentialKey);
        return Object.assign(result, Object.fromEntries(await store.multiGet(keys)));
      } catch (error) {
        log.warn('preference multi-read failed', { error: String(error) });
        return result;
      }
    },
  };
}

export type PreferencesStorage = ReturnType<typeof createPreferencesStorage>;

export const preferencesStorage = createPreferencesStorage(keyValueStore);

/**
 * Each call has its own memory, so two instances share nothing.
 */
export function createInMemoryPreferencesStorage(): PreferencesStorage {
  const memory = createMemoryStorage();
  return createPreferencesStorage({
    getItem: async (key) => memory.get(key),
    setItem: async (key, value) => memory.set(key, value),
    removeItem: async (key) => memory.remove(key),
    multiGet: async (keys) => keys.map((key) => [key, memory.get(key)]),
  });
}

import type { TextStore } from '../../platform/textStores';
import { createLogger } from '../logging/logger';
import { credentialMemory } from './memoryStorage';
import { SECURE_KEYS, secureStorage } from './secureStorage';

export const ACCESS_TOKEN_KEY = 'pivra.auth.access_token';

export interface SessionMetadata {
  subjectId: string;
  /** ISO 8601 */
  updatedAt: string;
}

/** What was found in the store: nobody has checked its shape yet. */
type StoredSessionMetadata = { readonly [Field in keyof SessionMetadata]?: unknown };

const log = createLogger('token-store');

/** The access token lives in memory only and is shared by all token stores. */
export function createTokenStore(secure: TextStore = secureStorage) {
  return {
    getAccessToken: () => credentialMemory.get(ACCESS_TOKEN_KEY),
    setAccessToken(token: string) {
      credentialMemory.set(ACCESS_TOKEN_KEY, token);
      log.debug('access token stored in memory');
    },
    clearAccessToken() {
      credentialMemory.remove(ACCESS_TOKEN_KEY);
      log.debug('access token cleared from memory');
    },

    getRefreshToken: () => secure.getItem(SECURE_KEYS.refreshToken),
    async setRefreshToken(token: string) {
      await secure.setItem(SECURE_KEYS.refreshToken, token);
      log.debug('refresh token stored in secure storage');
    },
    clearRefreshToken: () => secure.removeItem(SECURE_KEYS.refreshToken),

    async readSessionMetadata(): Promise<StoredSessionMetadata | null> {
      const text = await secure.getItem(SECURE_KEYS.sessionMetadata);
      if (!text) return null;
      try {
        return JSON.parse(text);
      } catch {
        log.warn('session metadata could not be parsed');
        return null;
      }
    },
    writeSessionMetadata: (metadata: SessionMetadata) =>
      secure.setItem(SECURE_KEYS.sessionMetadata, JSON.stringify(metadata)),

    /** Removes all it can before it reports the first failure. */
    async clearAll() {
      credentialMemory.remove(ACCESS_TOKEN_KEY);
      const removals = await Promise.allSettled([
        secure.removeItem(SECURE_KEYS.refreshToken),
        secure.removeItem(SECURE_KEYS.sessionMetadata),
      ]);
      for (const removal of removals) {
        if (removal.status === 'rejected') throw removal.reason;
      }
      log.debug('all credentials cleared');
    },
  };
}

export type TokenStore = ReturnType<typeof createTokenStore>;

export const tokenStore = createTokenStore();

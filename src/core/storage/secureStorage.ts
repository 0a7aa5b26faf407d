import { secureStore } from '../../platform/secureStore';
import type { TextStore } from '../../platform/textStores';
import { createLogger } from '../logging/logger';
import { createMemoryStorage } from './memoryStorage';

export const SECURE_KEYS = {
  refreshToken: 'pivra.auth.refresh_token',
  sessionMetadata: 'pivra.auth.session_metadata',
} as const;

export interface SecureStorage extends TextStore {
  readonly isSupported: boolean;
}

const log = createLogger('secure-storage');

/** Failures are logged and passed on: whoever keeps a secret must know when it was not kept. */
export function createSecureStorage(store: TextStore): SecureStorage {
  async function logged<Result>(action: string, key: string, run: () => Promise<Result>) {
    try {
      return await run();
    } catch (error) {
      log.warn(`SecureStore ${action} failed`, { key, error: String(error) });
      throw error;
    }
  }
  return {
    isSupported: true,
    getItem: (key) => logged('read', key, () => store.getItem(key)),
    setItem: (key, value) => logged('write', key, () => store.setItem(key, value)),
    removeItem: (key) => logged('delete', key, () => store.removeItem(key)),
  };
}

export const secureStorage = createSecureStorage(secureStore);

export function createInMemorySecureStorage(): SecureStorage {
  const memory = createMemoryStorage();
  return {
    isSupported: true,
    getItem: async (key) => memory.get(key),
    setItem: async (key, value) => memory.set(key, value),
    removeItem: async (key) => memory.remove(key),
  };
}

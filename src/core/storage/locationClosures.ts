import { keyValueStore } from '../../platform/keyValueStore';
import type { TextStore } from '../../platform/textStores';
import { PREFERENCE_KEYS } from './preferences';

/** Entries of several accounts side by side; their owner checks and merges them. */
type LocationClosures = Record<string, unknown>;

const KEY = PREFERENCE_KEYS.socialLocationClosures;

export function createLocationClosureStorage(store: Pick<TextStore, 'getItem' | 'setItem'>) {
  return {
    async read(): Promise<LocationClosures> {
      const text = await store.getItem(KEY);
      if (text === null) return {};
      const closures: unknown = JSON.parse(text);
      // Taking a damaged record for an empty one would let the next write erase what is pending.
      if (typeof closures !== 'object' || closures === null || Array.isArray(closures)) {
        throw new Error('Invalid location closure state');
      }
      return closures as LocationClosures;
    },
    write: async (closures: Readonly<LocationClosures>) =>
      store.setItem(KEY, JSON.stringify(closures)),
  };
}

export const locationClosureStorage = createLocationClosureStorage(keyValueStore);

import type { KeyValueStore } from './textStores';

// Texts by key, kept between runs, without the size limit of the usual key-value storage.
// SQLite is loaded with the first call, so that what merely imports this file stays light.
const storage = () =>
  (require('expo-sqlite/kv-store') as typeof import('expo-sqlite/kv-store')).default;

export const keyValueStore: KeyValueStore = {
  getItem: async (key) => storage().getItem(key),
  setItem: async (key, value) => storage().setItem(key, value),
  removeItem: async (key) => storage().removeItem(key),
  multiGet: async (keys) => storage().multiGet([...keys]),
};

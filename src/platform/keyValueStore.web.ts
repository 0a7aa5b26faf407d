import { createStore, del, get, getMany, set } from 'idb-keyval';
import type { KeyValueStore } from './textStores';

const database = createStore('quorvelin-values', 'entries');

export const keyValueStore: KeyValueStore = {
  getItem: async (key) => (await get<string>(key, database)) ?? null,
  setItem: (key, value) => set(key, value, database),
  removeItem: (key) => del(key, database),
  multiGet: async (keys) => {
    const values = await getMany<string | undefined>([...keys], database);
    return keys.map((key, index) => [key, values[index] ?? null]);
  },
};

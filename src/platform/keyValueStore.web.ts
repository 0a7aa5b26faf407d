import { createStore, get, getMany, promisifyRequest, set } from 'idb-keyval';
import type { KeyValueStore } from './textStores';

const database = createStore('quorvelin-values', 'entries');

/** Keys to remove in one go: a transaction for each of dozens holds up the first screen. */
let doomed: string[] | null = null;
let removal: Promise<void> = Promise.resolve();

/** What comes after a removal must not be overtaken by later ones that join it. */
function inTurn<Result>(operation: Promise<Result>): Promise<Result> {
  doomed = null;
  return operation;
}

export const keyValueStore: KeyValueStore = {
  getItem: async (key) => (await inTurn(get<string>(key, database))) ?? null,
  setItem: (key, value) => inTurn(set(key, value, database)),
  removeItem(key) {
    if (doomed) doomed.push(key);
    else {
      const keys = [key];
      doomed = keys;
      removal = database('readwrite', (store) => {
        if (doomed === keys) doomed = null;
        for (const name of keys) store.delete(name);
        return promisifyRequest(store.transaction);
      });
    }
    return removal;
  },
  multiGet: async (keys) => {
    const values = await inTurn(getMany<string | undefined>([...keys], database));
    return keys.map((key, index) => [key, values[index] ?? null]);
  },
};

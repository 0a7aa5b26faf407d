// Secrets in the browser: AES-GCM under a key that scripts can use but never read out. Both lie in
// IndexedDB, so a reload keeps the session and no token stands anywhere in the clear.
import { createStore, del, get, set, update } from 'idb-keyval';
import type { TextStore } from './textStores';

interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

const entries = createStore('quorvelin-secrets', 'entries');
const keys = createStore('quorvelin-secret-key', 'entries');
const KEY_NAME = 'aes-gcm';

let pendingKey: Promise<CryptoKey> | undefined;

// Every start reads secrets, one after the other, so both databases open while the scripts run. A
// failure here shows at the first real read.
const keyAtStart = get<CryptoKey>(KEY_NAME, keys).catch(() => undefined);
entries('readonly', () => {}).catch(() => {});

async function loadKey(): Promise<CryptoKey> {
  const stored = (await keyAtStart) ?? (await get<CryptoKey>(KEY_NAME, keys));
  if (stored) return stored;
  const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  // Another tab may have been quicker: the key that was stored first is the one that counts.
  let winner = fresh;
  await update<CryptoKey>(
    KEY_NAME,
    (existing) => {
      winner = existing ?? fresh;
      return winner;
    },
    keys,
  );
  return winner;
}

function secretKey(): Promise<CryptoKey> {
  pendingKey ??= loadKey().catch((error: unknown) => {
    pendingKey = undefined;
    throw error;
  });
  return pendingKey;
}

// The phone refuses other keys; a mistake should show in the browser already.
function checked(key: string): string {
  if (!/^[\w.-]+$/.test(key)) throw new Error(`Invalid secure store key "${key}"`);
  return key;
}

export const secureStore: TextStore = {
  async getItem(key) {
    const sealed = await get<Sealed>(checked(key), entries);
    if (!sealed) return null;
    const algorithm = { name: 'AES-GCM', iv: sealed.iv };
    return new TextDecoder().decode(
      await crypto.subtle.decrypt(algorithm, await secretKey(), sealed.data),
    );
  },
  async setItem(key, value) {
    const name = checked(key);
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const data = await crypto.subtle.encrypt(
      { name: 'AES-GCM', iv },
      await secretKey(),
      new TextEncoder().encode(value),
    );
    await set(name, { iv, data } satisfies Sealed, entries);
  },
  async removeItem(key) {
    await del(checked(key), entries);
  },
};

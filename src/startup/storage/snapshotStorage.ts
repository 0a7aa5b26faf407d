// One encrypted text in the key-value store. It is cut into chunks that go to two slots in turn, and
// the manifest that names the current slot is written last: whenever the app is killed, the manifest
// points to a complete text.
import { bytesToHex } from '@noble/ciphers/utils.js';
import { isRecord } from '../../core/http/envelope';
import { secureStorage } from '../../core/storage/secureStorage';
import { randomBytes } from '../../platform/crypto';
import { keyValueStore } from '../../platform/keyValueStore';
import type { TextStore } from '../../platform/textStores';
import { fromHex } from './fromHex';
import { createPatientPace, createUrgentPace, runFirst } from './pace';
import { KEY_BYTES, NONCE_BYTES, open, SEAL_OVERHEAD_BYTES, seal } from './sealedText';

export const MAX_SNAPSHOT_BYTES = 1048576;

const CHUNK_LENGTH = 524288;
const MAX_NAVIGATION_LENGTH = 1024;
const MAX_SEALED_NAVIGATION_LENGTH = 4096;

/** Tells where the current text lies. */
export interface SnapshotManifest {
  readonly slot: 0 | 1;
  readonly chunks: number;
}

interface SnapshotStorageOptions {
  readonly namespace?: string;
  /** The longest text in UTF-8 bytes. */
  readonly maxBytes?: number;
  /** Whether `read` fails for a text that cannot be opened, instead of giving none. */
  readonly strict?: boolean;
}

/** There is a text, but nobody will ever be able to open it. */
export class CacheKeyLostError extends Error {
  override readonly name = 'CacheKeyLostError';

  constructor() {
    super('Cache key unavailable');
  }
}

/** Keeps no state between calls: whoever owns a store runs its operations one at a time. */
export interface SnapshotStorage {
  read(): Promise<string | null>;
  /** `giveWay` is awaited between the stretches of the sealing; when it fails, nothing is written. */
  write(text: string, giveWay?: () => Promise<void>): Promise<void>;
  /** A small record beside the text; it exists only together with the text's key. */
  readNavigation(): Promise<string | null>;
  writeNavigation(text: string): Promise<void>;
  /** Removes all that this store holds, the key included. */
  clear(): Promise<void>;
}

function storageNames(namespace: string | undefined) {
  return namespace === undefined
    ? {
        main: 'pivra.startup.snapshot.v1',
        key: 'pivra.startup.encryption_key.v1',
        navigation: 'pivra.startup.navigation.v1',
      }
    : {
        main: `${namespace}.snapshot`,
        key: `${namespace}.key`,
        navigation: `${namespace}.navigation`,
      };
}

function parseManifest(text: string | null, maxChunks: number): SnapshotManifest | null {
  // A sealed text is long and never begins with a brace.
  if (!text?.startsWith('{')) return null;
  try {
    const manifest: unknown = JSON.parse(text);
    if (!isRecord(manifest)) return null;
    const { slot, chunks } = manifest;
    if (slot !== 0 && slot !== 1) return null;
    if (typeof chunks !== 'number' || !Number.isInteger(chunks)) return null;
    return chunks >= 1 && chunks <= maxChunks ? { slot, chunks } : null;
  } catch {
    return null;
  }
}

const range = (count: number) => Array.from({ length: count }, (_, index) => index);

async function settleAll(
  operations: readonly Promise<unknown>[],
): Promise<PromiseRejectedResult[]> {
  const results = await Promise.allSettled(operations);
  return results.filter((result) => result.status === 'rejected');
}

export function createSnapshotStorage(
  values: TextStore = keyValueStore,
  secrets: TextStore = secureStorage,
  random: (count: number) => Promise<Uint8Array> = async (count) => randomBytes(count),
  { namespace, maxBytes = MAX_SNAPSHOT_BYTES, strict = false }: SnapshotStorageOptions = {},
): SnapshotStorage {
  const names = storageNames(namespace);
  const maxSealedLength = (maxBytes + SEAL_OVERHEAD_BYTES) * 2;
  const maxChunks = Math.ceil(maxSealedLength / CHUNK_LENGTH);
  const chunkName = (slot: number, index: number) => `${names.main}.${slot}.${index}`;

  // The first screen waits for the start-up snapshot only; the larger caches are opened after it.
  const isStartup = namespace === undefined;

  async function openParts(value: string, key: string): Promise<string> {
    const manifest = parseManifest(value, maxChunks);
    const parts = manifest
      ? await Promise.all(
          range(manifest.chunks).map((index) => values.getItem(chunkName(manifest.slot, index))),
        )
      : [value];
    if (parts.includes(null)) throw new Error('Cache chunk missing');
    const sealed = parts.join('');
    if (sealed.length > maxSealedLength) throw new Error('Cache budget exceeded');
    return open(sealed, fromHex(key), isStartup ? createUrgentPace() : createPatientPace());
  }

  async function read(): Promise<string | null> {
    const [value, key] = await Promise.all([
      values.getItem(names.main),
      secrets.getItem(names.key),
    ]);
    if (value === null) return null;
    try {
      if (key === null) throw new CacheKeyLostError();
      return await openParts(value, key);
    } catch (error) {
      if (strict) throw error;
      return null;
    }
  }

  async function readOrMakeKey(): Promise<Uint8Array> {
    const stored = await secrets.getItem(names.key);
    if (stored !== null) return fromHex(stored);
    const key = await random(KEY_BYTES);
    await secrets.setItem(names.key, bytesToHex(key));
    return key;
  }

  return {
    read: isStartup ? () => runFirst(read) : read,

    async write(text, giveWay) {
      const plain = new TextEncoder().encode(text);
      if (plain.length > maxBytes) throw new Error('Snapshot exceeds budget');
      const key = await readOrMakeKey();
      const sealed = await seal(plain, key, await random(NONCE_BYTES), createPatientPace(giveWay));
      const current = parseManifest(await values.getItem(names.main), maxChunks);
      const slot = current?.slot === 0 ? 1 : 0;
      const chunks = Math.ceil(sealed.length / CHUNK_LENGTH);
      const [failure] = await settleAll(
        range(chunks).map((index) => {
          const start = index * CHUNK_LENGTH;
          return values.setItem(chunkName(slot, index), sealed.slice(start, start + CHUNK_LENGTH));
        }),
      );
      if (failure) throw failure.reason;
      await values.setItem(names.main, JSON.stringify({ slot, chunks } satisfies SnapshotManifest));
    },

    async readNavigation() {
      const [value, key] = await Promise.all([
        values.getItem(names.navigation),
        secrets.getItem(names.key),
      ]);
      if (value === null || key === null || value.length > MAX_SEALED_NAVIGATION_LENGTH)
        return null;
      try {
        return await open(value, fromHex(key), createUrgentPace());
      } catch {
        return null;
      }
    },

    async writeNavigation(text) {
      if (text.length > MAX_NAVIGATION_LENGTH) return;
      const key = await secrets.getItem(names.key);
      if (key === null) return;
      const nonce = await random(NONCE_BYTES);
      const sealed = await seal(new TextEncoder().encode(text), fromHex(key), nonce);
      await values.setItem(names.navigation, sealed);
    },

    async clear() {
      const chunkNames = [0, 1].flatMap((slot) =>
        range(maxChunks).map((index) => chunkName(slot, index)),
      );
      const failures = await settleAll([
        secrets.removeItem(names.key),
        ...[names.main, names.navigation, ...chunkNames].map((name) => values.removeItem(name)),
      ]);
      if (failures.length > 0) throw new Error('Startup snapshot cleanup failed');
    },
  };
}

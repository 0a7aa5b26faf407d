import { SerialQueue } from '../../core/async/SerialQueue';
import { isRecord } from '../../core/http/envelope';
import { locationClosureStorage } from '../../core/storage/locationClosures';

/** A withdrawal of consent that the server has not confirmed yet. */
export interface LocationClosure {
  /** Its idempotency key. */
  readonly key: string;
  /** The consent version that it is sent against. */
  readonly version: number;
}

export interface PendingDisableStore {
  read(): Promise<LocationClosure | null>;
  write(closure: LocationClosure | null): Promise<void>;
}

// All accounts share one stored map, and an old manager may still be writing when a new one starts.
const writes = new SerialQueue();

function isClosure(entry: unknown): entry is LocationClosure {
  if (!isRecord(entry) || typeof entry.key !== 'string') return false;
  return Number.isSafeInteger(entry.version) && Number(entry.version) >= 0;
}

export function pendingDisableStore(
  scopeKey: string,
  storage = locationClosureStorage,
): PendingDisableStore {
  return {
    async read() {
      await writes.idle;
      const entry = (await storage.read())[scopeKey];
      if (entry === undefined) return null;
      if (!isClosure(entry)) throw new Error('Invalid location closure');
      return entry;
    },

    write: (closure) =>
      writes.run(async () => {
        const { [scopeKey]: _, ...others } = await storage.read();
        await storage.write(closure ? { ...others, [scopeKey]: closure } : others);
        const stored = (await storage.read())[scopeKey] ?? null;
        if (JSON.stringify(stored) !== JSON.stringify(closure)) {
          throw new Error('Unable to persist location closure');
        }
      }),
  };
}

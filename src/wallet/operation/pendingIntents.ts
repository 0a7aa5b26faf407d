// An account has at most one command whose outcome is open. It is written down before it leaves,
// and every screen of that account sees the same one.
import { SerialQueue } from '../../core/async/SerialQueue';
import { isRecord } from '../../core/http/envelope';
import { createLogger } from '../../core/logging/logger';
import { createListeners } from '../../core/state/store';
import type { SecureStorage } from '../../core/storage';

export interface CommercePendingIntent {
  readonly action: string;
  readonly body: unknown;
  readonly fingerprint: string;
  readonly key: string;
}

const log = createLogger('commerce');

/** The system's own words name the key, and help nobody. */
const inPlainWords = (cause: unknown): never => {
  throw new Error('手机的安全存储打不开，请稍后重试。', { cause });
};

export const fingerprintOf = (action: string, body: unknown) => JSON.stringify([action, body]);

export const isSameIntent = (
  one: CommercePendingIntent | null,
  other: CommercePendingIntent | null,
) => one?.key === other?.key && one?.fingerprint === other?.fingerprint;

function isIntent(value: unknown): value is CommercePendingIntent {
  return (
    isRecord(value) &&
    typeof value.action === 'string' &&
    typeof value.key === 'string' &&
    value.fingerprint === fingerprintOf(value.action, value.body)
  );
}

export function createIntentSlot(scope: string, storage: SecureStorage) {
  const storageKey = `pivra.commerce.pending.${scope}`;
  const serialStorage = new SerialQueue();
  const changes = createListeners();
  let owned: CommercePendingIntent | null = null;
  /** How many attempts at it may have reached the books. */
  let attempts = 0;
  const owns = (intent: CommercePendingIntent) => isSameIntent(owned, intent);

  return {
    current: () => owned,
    owns,
    subscribe: changes.subscribe,

    /** Rejects when what is stored cannot be read. */
    load: () =>
      serialStorage
        .run(async () => {
          if (owned || !storage.isSupported) return;
          const stored: unknown = JSON.parse((await storage.getItem(storageKey)) ?? 'null');
          if (owned || !isIntent(stored)) return;
          owned = stored;
          attempts = 1;
        })
        .catch(inPlainWords),

    /** Takes the slot at once, and resolves when the intent would survive the app's end. */
    claim(intent: CommercePendingIntent): Promise<void> {
      const { action, body, fingerprint, key } = intent;
      attempts = owns(intent) ? attempts + 1 : 1;
      owned = { action, body, fingerprint, key };
      const text = JSON.stringify(owned);
      changes.notify();
      return serialStorage
        .run(async () => {
          if (owns(intent) && storage.isSupported) await storage.setItem(storageKey, text);
        })
        .catch(inPlainWords);
    },

    /** For an attempt that never reached the books. Answers whether another one still may have. */
    withdraw(): boolean {
      attempts -= 1;
      return attempts > 0;
    },

    release: (intent: CommercePendingIntent) =>
      serialStorage.run(async () => {
        if (owns(intent) && storage.isSupported) {
          // What is left behind can only be sent again under its own key.
          await storage
            .removeItem(storageKey)
            .catch(() => log.warn('A settled command stays stored'));
        }
        if (!owns(intent)) return;
        owned = null;
        changes.notify();
      }),
  };
}

export type IntentSlot = ReturnType<typeof createIntentSlot>;

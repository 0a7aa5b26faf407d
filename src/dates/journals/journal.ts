// A journal keeps one write per account from before it is sent until its outcome is known, so that
// it is resent under its key after a restart and no second one starts meanwhile. An entry that
// breaks the rules is reported, never discarded: it may stand for a write that the server applied.
import type { z } from 'zod';
import { SerialQueue } from '../../core/async/SerialQueue';
import { isUuid } from '../../core/ids/routeIds';

export interface JournalStorage {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
}

interface JournalRules<Entry, Operation> {
  readonly name: 'lifecycle' | 'confirmation' | 'verification';
  /** Hands out only the entry's own fields, in the order in which they are stored. */
  readonly entry: z.ZodType<Entry>;
  /** Stored in front of the fields; an entry of another version is broken. */
  readonly version?: number;
  /** The entry with which an operation starts, or null when the operation breaks the rules. */
  readonly opening: (operation: Operation) => Entry | null;
  /** Whether such an operation is refused even before the stored entry is looked at. */
  readonly checksFirst: boolean;
  readonly isSame: (entry: Entry, operation: Operation) => boolean;
  readonly errors: {
    readonly operation: string;
    readonly needsRecovery: string;
    readonly changed: string;
  };
}

export const JOURNAL_KEY_PATTERN = /^[A-Za-z0-9._:-]{8,128}$/;

export function createJournal<Entry extends { readonly key: string }, Operation>(
  storage: JournalStorage,
  rules: JournalRules<Entry, Operation>,
) {
  const { name, version, errors } = rules;
  const queues = new Map<string, SerialQueue>();
  const keyOf = (account: string) => `pivra.dates.${name}.${account}`;

  async function inTurn<Result>(account: string, task: () => Promise<Result>): Promise<Result> {
    if (!isUuid(account)) throw new Error(`Invalid ${name} account`);
    const queue = queues.get(account) ?? new SerialQueue();
    queues.set(account, queue);
    const result = queue.run(task);
    const end = queue.idle;
    try {
      return await result;
    } finally {
      if (queue.idle === end) queues.delete(account);
    }
  }

  async function load(account: string): Promise<Entry | null> {
    const text = await storage.getItem(keyOf(account));
    if (text === null) return null;
    const stored = JSON.parse(text);
    const { data } = rules.entry.safeParse(stored);
    if (!data || (version !== undefined && stored.version !== version)) {
      throw new Error(`Invalid ${name} recovery record`);
    }
    return data;
  }

  const save = (account: string, entry: Entry) =>
    storage.setItem(keyOf(account), JSON.stringify({ version, ...entry }));

  return {
    read: (account: string) => inTurn(account, () => load(account)),

    /** Gives the stored entry when it is of the same operation: it may have succeeded already. */
    begin: (account: string, operation: Operation) =>
      inTurn(account, async () => {
        const opening = rules.opening(operation);
        const stored = opening || !rules.checksFirst ? await load(account) : null;
        if (stored) {
          if (!rules.isSame(stored, operation)) throw new Error(errors.needsRecovery);
          return stored;
        }
        if (!opening) throw new Error(errors.operation);
        await save(account, opening);
        return opening;
      }),

    /** Notes the outcome; `settled` gives null for one that contradicts the entry. */
    amend: (account: string, key: string, settled: (entry: Entry) => Entry | null) =>
      inTurn(account, async () => {
        const stored = await load(account);
        const entry = stored?.key === key ? settled(stored) : null;
        if (!entry) throw new Error(errors.changed);
        await save(account, entry);
      }),

    clear: (account: string, key: string) =>
      inTurn(account, async () => {
        const stored = await load(account);
        if (stored && stored.key !== key) throw new Error(errors.changed);
        await storage.removeItem(keyOf(account));
      }),
  };
}

/*
 * Keeps one text per server, user and device, holding the command whose outcome is open and the
 * active round of each workbook. A command is put in by prepare and taken out by settle, which
 * updates the rounds in the same write. Each of these reads, checks and writes as one step of a
 * shared queue, so that no other step changes the record in between. Text that can't be read
 * counts as an empty record, and once the store is cleared or disposed its steps reject.
 */
import { z } from 'zod';
import { SerialQueue } from '../../core/async/SerialQueue';
import { fittingOf } from '../../core/http/shapeParts';
import { readingRecoveryStorage } from '../../core/storage/readingRecovery';
import type { TextStore } from '../../platform/textStores';
import {
  createInputSchema,
  feedbackInputSchema,
  readingUuid,
  reportInputSchema,
  versionInputSchema,
} from '../api/readingRecords';
import { ReadingRecoveryConflict } from './refusals';

const keyed = z.object({ request_key: readingUuid });
const onRound = keyed.extend({ round_id: readingUuid });
const onItem = onRound.extend({ item_id: readingUuid });

/**
 * The action decides which ids must be there. A create has no round yet, resume and end need one,
 * and the rest name an item as well.
 */
const pendingCommandSchema = z.discriminatedUnion('action', [
  keyed.extend({ action: z.literal('create'), body: createInputSchema }),
  onRound.extend({ action: z.literal('resume'), body: versionInputSchema }),
  onRound.extend({ action: z.literal('end'), body: versionInputSchema }),
  onItem.extend({ action: z.literal('reveal'), body: versionInputSchema }),
  onItem.extend({ action: z.literal('feedback'), body: feedbackInputSchema }),
  onItem.extend({ action: z.literal('playback_report'), body: reportInputSchema }),
]);

export const activeRoundSchema = z.object({
  workbook_id: readingUuid,
  round_id: readingUuid,
});
/**
 * A null round only tells settle to forget the workbook. Such an entry is not written.
 */
const entrySchema = activeRoundSchema.extend({ round_id: readingUuid.nullable() });

/**
 * The fields fall back separately: a pending command that can't be read becomes null without
 * costing the active rounds.
 */
const recordSchema = z.object({
  active_rounds: fittingOf(activeRoundSchema).catch([]),
  pending: pendingCommandSchema.nullable().catch(null),
});

export type PendingCommand = z.infer<typeof pendingCommandSchema>;
export type ActiveEntry = z.infer<typeof entrySchema>;
type RecoveryRecord = z.infer<typeof recordSchema>;

export interface RecordOwner {
  readonly userId: string;
  readonly deviceKey: string;
  readonly apiBaseUrl: string;
}

/**
 * What the phone has kept. Another version of the app may have written it: what this one can't read
 * counts as absent, or its owner could never practise again.
 */
export function storedRecord<Schema extends z.ZodType>(
  schema: Schema,
  text: string | null,
): z.infer<Schema> {
  try {
    return schema.parse(JSON.parse(text ?? '{}'));
  } catch {
    // Missing and broken text both end up as an empty object, so the schema has to accept one.
    // Otherwise this second parse throws.
    return schema.parse({});
  }
}

/** One text for equal values, whatever the order of their keys. */
export function canonical(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(canonical).join(',')}]`;
  if (value === null || typeof value !== 'object') return JSON.stringify(value);
  // With b before a or a before b, the values 1 and 2 give the same text, {"a":1,"b":2}. Arrays
  // keep their order, since there it has meaning.
  const fields = Object.entries(value).sort(([a], [b]) => (a < b ? -1 : 1));
  return `{${fields.map(([key, inner]) => `${JSON.stringify(key)}:${canonical(inner)}`).join(',')}}`;
}

/** Keeps the one first-version command whose outcome is not known yet. */
export function createReadingRecoveryStore(
  owner: RecordOwner,
  storage: TextStore = readingRecoveryStorage,
) {
  const userId = readingUuid.parse(owner.userId).toLowerCase();
  const deviceKey = readingUuid.parse(owner.deviceKey).toLowerCase();
  // The ids are in lower case, so another spelling of the same UUID finds the same record.
  // Encoding the address keeps its colons apart from the separators.
  const key = `pivra.reading.v1:${encodeURIComponent(owner.apiBaseUrl)}:${userId}:${deviceKey}`;
  const steps = new SerialQueue();
  let disposed = false;

  function live(): void {
    if (disposed) throw new ReadingRecoveryConflict('Reading session was disposed');
  }

  async function read(): Promise<RecoveryRecord> {
    live();
    const text = await storage.getItem(key);
    // Asked again because the store may have been disposed during the wait. In write the text may
    // then be saved already, though the caller gets an error.
    live();
    return storedRecord(recordSchema, text);
  }

  async function write(record: RecoveryRecord): Promise<void> {
    live();
    await storage.setItem(key, JSON.stringify({ format: 1, ...record }));
    live();
  }

  return {
    load: () => steps.run(read),

    async prepare(command: PendingCommand): Promise<PendingCommand> {
      const pending = pendingCommandSchema.parse(command);
      if (pending.body.device_key.toLowerCase() !== deviceKey) {
        throw new ReadingRecoveryConflict('Device does not match reading session');
      }
      return steps.run(async () => {
        const record = await read();
        // Preparing the same command again is allowed, whatever the order of its fields. The
        // request key is compared too, so an equal action under a new key counts as another
        // command.
        if (record.pending && canonical(record.pending) !== canonical(pending)) {
          throw new ReadingRecoveryConflict('Resolve the pending command before sending another');
        }
        await write({ ...record, pending });
        return pending;
      });
    },

    async settle(requestKey: string, given?: ActiveEntry): Promise<void> {
      readingUuid.parse(requestKey);
      const entry = entrySchema.optional().parse(given);
      return steps.run(async () => {
        const { pending, active_rounds } = await read();
        // A late outcome may settle only its own command, not one stored since.
        if (pending?.request_key !== requestKey) {
          throw new ReadingRecoveryConflict('Pending command changed');
        }
        // For a workbook stored with round 1, an entry with round 2 replaces it and one with null
        // just removes it. Without an entry the filter keeps all.
        const rounds = active_rounds.filter((one) => one.workbook_id !== entry?.workbook_id);
        if (entry?.round_id) rounds.push({ ...entry, round_id: entry.round_id });
        await write({ active_rounds: rounds, pending: null });
      });
    },

    clear(): Promise<void> {
      // Set before the removal is queued, so steps still waiting reject and can't write the record
      // anew behind it.
      disposed = true;
      return steps.run(() => storage.removeItem(key));
    },

    dispose(): void {
      disposed = true;
    },
  };
}

export type ReadingRecoveryStore = ReturnType<typeof createReadingRecoveryStore>;

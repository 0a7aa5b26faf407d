import { z } from 'zod';
import { SerialQueue } from '../../core/async/SerialQueue';
import { fittingOf } from '../../core/http/shapeParts';
import type { TextStore } from '../../platform/textStores';
import { readingUuid } from '../api/readingRecords';
import {
  issueInputSchema,
  protocolSchema,
  type ReviewRound,
  reviewActionSchema,
} from '../api/reviewRecords';
import type { ModelCore } from './modelCore';
import { activeRoundSchema, type RecordOwner, storedRecord } from './recoveryStore';

export const reviewCommandSchema = z.object({
  action: reviewActionSchema,
  request_key: readingUuid,
  round_id: readingUuid.optional(),
  attempt_id: readingUuid.optional(),
  body: z.record(z.string(), z.unknown()),
});

export const pendingIssueSchema = z.object({
  request_key: readingUuid,
  round_id: readingUuid,
  item_id: readingUuid,
  protocol: protocolSchema,
  body: issueInputSchema,
});

const recordSchema = z.object({
  active: fittingOf(activeRoundSchema).catch([]),
  pending: reviewCommandSchema.nullable().catch(null),
  issuePending: pendingIssueSchema.nullable().catch(null),
});

export type ReviewCommand = z.infer<typeof reviewCommandSchema>;
export type PendingIssue = z.infer<typeof pendingIssueSchema>;
type Contents = z.infer<typeof recordSchema>;
type Outbox = 'pending' | 'issuePending';

export interface ReviewState {
  readonly busy: boolean;
  readonly round: ReviewRound | null;
  readonly summary: ReviewRound | null;
  readonly pending: ReviewCommand | null;
  readonly issuePending: PendingIssue | null;
  readonly issueBusy: boolean;
  readonly noCandidates: boolean;
  /** The active first-version round that a start reported in place of a new one. */
  readonly legacyRoundId: string | null;
  readonly error: unknown;
  readonly issueConfirmedKey?: string;
}

/** The review model's two outboxes and its active rounds: held in memory, and written whole. */
export function createReviewRecord(
  { userId, deviceKey, apiBaseUrl }: RecordOwner,
  storage: TextStore,
  { live, update }: ModelCore<ReviewState>,
) {
  const ids = `${readingUuid.parse(userId)}:${readingUuid.parse(deviceKey)}`;
  const key = `pivra.reading.v2:${encodeURIComponent(apiBaseUrl)}:${ids}`;
  const saves = new SerialQueue();
  let contents: Contents = storedRecord(recordSchema, null);

  async function save(): Promise<void> {
    const text = JSON.stringify({ format: 2, ...contents });
    await saves.run(async () => {
      live();
      await storage.setItem(key, text);
      live();
    });
  }

  return {
    save,
    contents: (): Readonly<Contents> => contents,
    remove: () => saves.run(() => storage.removeItem(key)),

    async hydrate(): Promise<void> {
      live();
      const text = await storage.getItem(key);
      live();
      contents = storedRecord(recordSchema, text);
      update({ pending: contents.pending, issuePending: contents.issuePending });
    },

    noteShown({ id, workbook_id, status }: ReviewRound): void {
      const others = contents.active.filter(({ round_id }) => round_id !== id);
      contents.active = status === 'active' ? [{ workbook_id, round_id: id }, ...others] : others;
    },

    /** Changes an outbox, or leaves it as it was when that cannot be stored. */
    async put<Name extends Outbox>(outbox: Name, entry: Contents[Name]): Promise<void> {
      const before = contents[outbox];
      contents[outbox] = entry;
      try {
        await save();
      } catch (failure) {
        contents[outbox] = before;
        throw failure;
      }
    },

    /** When this save fails, the snapshot keeps the entry, and its recovery comes here again. */
    async empty(outbox: Outbox, shown?: Partial<ReviewState>): Promise<void> {
      live();
      contents[outbox] = null;
      await save();
      update({ ...shown, [outbox]: null });
    },
  };
}

export type ReviewRecord = ReturnType<typeof createReviewRecord>;

/*
 * Sends one content report at a time and keeps it recoverable when the outcome is unclear.
 * `submitIssue` puts the report in the record before sending it, and success empties that place
 * and notes the confirmed key. After an unclear failure the report stays there, and `restoreIssue`
 * asks for a receipt before sending it again.
 */
import { isRefusal } from '../../core/errors/outcome';
import type { ReadingReviewApi } from '../api/readingReviewApi';
import type { IssueInput, Protocol } from '../api/reviewRecords';
import type { ModelCore } from './modelCore';
import { hasNoReceipt, ReadingRecoveryConflict, receiptOrNone } from './refusals';
import {
  type PendingIssue,
  pendingIssueSchema,
  type ReviewRecord,
  type ReviewState,
} from './reviewRecord';

interface IssuePorts {
  readonly api: ReadingReviewApi;
  readonly deviceKey: string;
  readonly newKey: () => string;
  readonly core: ModelCore<ReviewState>;
  readonly record: ReviewRecord;
}

/** Reports about faulty content. They travel beside the commands, and neither waits for the other. */
export function createIssueOutbox({ api, deviceKey, newKey, core, record }: IssuePorts) {
  const { live, update, release, signal, getSnapshot } = core;

  const askReceipt = (issue: PendingIssue) =>
    api.issueReceipt(issue.request_key, deviceKey, signal);
  const confirm = (issue: PendingIssue) =>
    record.empty('issuePending', { issueConfirmedKey: issue.request_key });

  async function send(issue: PendingIssue): Promise<void> {
    live();
    const { round_id, item_id, protocol, body, request_key } = issue;
    try {
      await api.issue(round_id, item_id, protocol, body, request_key, signal);
    } catch (failure) {
      // The session may have changed during the request; this throws before the record is touched.
      live();
      // A refusal alone does not drop the report: the receipt check must also find none. Otherwise
      // it stays pending for `restoreIssue`.
      if (isRefusal(failure) && (await hasNoReceipt(askReceipt(issue)))) {
        await record.empty('issuePending');
      }
      throw failure;
    }
    await confirm(issue);
  }

  async function whileBusy(issuePending: PendingIssue, task: () => Promise<void>): Promise<void> {
    update({ issuePending, issueBusy: true });
    try {
      await task();
    } finally {
      // Uses `release`, not `update`, so the flag falls even if the session is no longer current.
      release({ issueBusy: false });
    }
  }

  return {
    async submitIssue(
      roundId: string,
      itemId: string,
      protocol: Protocol,
      input: Omit<IssueInput, 'device_key'>,
    ): Promise<void> {
      live();
      // A report left from an earlier failure blocks a new one too, since the record has a single
      // place for it.
      if (getSnapshot().issueBusy || record.contents().issuePending) {
        throw new ReadingRecoveryConflict('Resolve original issue first');
      }
      const issue = pendingIssueSchema.parse({
        round_id: roundId,
        item_id: itemId,
        protocol,
        request_key: newKey(),
        body: { ...input, device_key: deviceKey },
      });
      // Recorded before sending, so a recovery repeats the request under the same `request_key`.
      await record.put('issuePending', issue);
      await whileBusy(issue, () => send(issue));
    },

    async restoreIssue(): Promise<void> {
      live();
      if (getSnapshot().issueBusy) {
        throw new ReadingRecoveryConflict('Issue recovery already in progress');
      }
      const issue = record.contents().issuePending;
      if (!issue) return record.empty('issuePending');
      await whileBusy(issue, async () =>
        (await receiptOrNone(askReceipt(issue))) ? confirm(issue) : send(issue),
      );
    },
  };
}

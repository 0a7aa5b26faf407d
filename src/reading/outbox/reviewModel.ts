// A review round. As in the first version a command is stored before it is sent, but here the server
// alone judges it, and the receipt is asked for after every refusal, that of the first send too.
import { isRefusal } from '../../core/errors/outcome';
import { readingRecoveryStorage } from '../../core/storage/readingRecovery';
import type { TextStore } from '../../platform/textStores';
import { timeZoneName } from '../../platform/timeZone';
import {
  type Assessment,
  feedbackInputSchema,
  reportInputSchema,
  type SkipReason,
  versionInputSchema,
} from '../api/readingRecords';
import type { ReadingReviewApi } from '../api/readingReviewApi';
import {
  type ReviewAction,
  type ReviewMode,
  type ReviewRound,
  reviewCreateInputSchema,
  type TailInput,
  tailInputSchema,
} from '../api/reviewRecords';
import { createIssueOutbox } from './issueOutbox';
import { createModelCore } from './modelCore';
import type { RecordOwner } from './recoveryStore';
import {
  hasNoReceipt,
  isReceiptOf,
  RECEIPT_REJECTED,
  ReadingRecoveryConflict,
  receiptOrNone,
} from './refusals';
import {
  createReviewRecord,
  type ReviewCommand,
  type ReviewState,
  reviewCommandSchema,
} from './reviewRecord';

interface ReviewModelOptions extends RecordOwner {
  readonly api: ReadingReviewApi;
  readonly newKey: () => string;
  readonly isCurrentSession: () => boolean;
  readonly storage?: TextStore;
}

export const emptyReviewState: ReviewState = {
  busy: false,
  round: null,
  summary: null,
  pending: null,
  issuePending: null,
  issueBusy: false,
  noCandidates: false,
  legacyRoundId: null,
  error: null,
};

const NO_ROUND = { round: null, summary: null };

export function createReviewModel(options: ReviewModelOptions) {
  const { api, deviceKey, newKey, isCurrentSession, storage = readingRecoveryStorage } = options;
  const core = createModelCore(emptyReviewState, isCurrentSession, 'Reading command in progress');
  const { live, update, run, signal, getSnapshot } = core;
  const record = createReviewRecord(options, storage, core);

  // Shows a round, with its summary once it is over. The session is checked again after that
  // request, because it may have ended meanwhile. Clearing the other two fields keeps an earlier
  // empty start or first-version round from being shown beside this one.
  async function project(round: ReviewRound): Promise<void> {
    live();
    const isOver = round.status !== 'active';
    const summary = isOver ? await api.summary(round.id, deviceKey, signal) : null;
    live();
    record.noteShown(round);
    update({ round, summary, noCandidates: false, legacyRoundId: null });
  }

  const show = async (roundId: string) => project(await api.round(roundId, deviceKey, signal));

  const askReceipt = ({ request_key, action }: ReviewCommand) =>
    api.receipt(request_key, action, deviceKey, signal);

  // Sends a command and shows its outcome, but leaves the pending command to the caller. The body
  // is parsed by the schema of its action first, so a stored body that doesn't fit throws before a
  // request is made.
  async function send(command: ReviewCommand): Promise<void> {
    // An id that a stored command lacks is refused by the client, as any other that is no UUID.
    const { body, request_key: key, round_id: id = '', attempt_id: attempt = '' } = command;
    switch (command.action) {
      case 'create': {
        const answer = await api.create(reviewCreateInputSchema.parse(body), key, signal);
        // The workbook has a round of the first version, which this model can't show. It passes on
        // the id alone.
        if (answer.protocol_version === 1)
          return update({ ...NO_ROUND, legacyRoundId: answer.round_id });
        if (answer.round) return project(answer.round);
        return update({ ...NO_ROUND, noCandidates: true, legacyRoundId: null });
      }
      case 'reveal':
        return project(await api.reveal(id, attempt, versionInputSchema.parse(body), key, signal));
      case 'feedback':
        return project(
          await api.feedback(id, attempt, feedbackInputSchema.parse(body), key, signal),
        );
      case 'resume':
        return project(await api.resume(id, versionInputSchema.parse(body), key, signal));
      case 'end':
        return project(await api.end(id, versionInputSchema.parse(body), key, signal));
      case 'tail':
        return project(await api.tail(id, tailInputSchema.parse(body), key, signal));
      case 'playback_report':
        await api.report(id, attempt, reportInputSchema.parse(body), key, signal);
    }
  }

  // Sends a stored command and removes it once it is answered. After a failure the command stays,
  // unless it was refused and the server says that it holds no receipt. The error is passed on in
  // either case.
  async function dispatchConfirmed(command: ReviewCommand): Promise<void> {
    live();
    try {
      await send(command);
    } catch (failure) {
      live();
      // A receipt that can't be read counts as possibly there, so the command stays for restore to
      // settle.
      if (isRefusal(failure) && (await hasNoReceipt(askReceipt(command)))) {
        await record.empty('pending');
      }
      throw failure;
    }
    live();
    // The stored command goes before the snapshot says so. A save that fails rejects here, and the
    // update below is not reached.
    await record.put('pending', null);
    update({ pending: null });
  }

  // Takes a new command through storing, showing and sending, in that order. The key is made here,
  // once, and stored with the draft, so recovery can ask for the receipt under it.
  const command = (draft: Omit<ReviewCommand, 'request_key'>) =>
    core.obey(async () => {
      // There is room for one pending command. Storing a second would lose the key by which the
      // first can still be settled.
      if (record.contents().pending)
        throw new ReadingRecoveryConflict('Resolve pending command first');
      const pending = reviewCommandSchema.parse({ ...draft, request_key: newKey() });
      await record.put('pending', pending);
      // What an earlier start reported must not be taken for the outcome of this one.
      update(pending.action === 'create' ? { pending, legacyRoundId: null } : { pending });
      await dispatchConfirmed(pending);
    });

  // Builds a command from the round shown. At version 4, rate('known') gives a body with
  // expected_version 4, result 'rated' and assessment 'known'. Reveal and feedback also name the
  // current attempt and are refused without one; the other actions concern the whole round.
  async function onRound(action: ReviewAction, fields?: object): Promise<void> {
    const { round } = getSnapshot();
    if (!round) throw new ReadingRecoveryConflict('No active round');
    const body = { device_key: deviceKey, expected_version: round.version, ...fields };
    const draft = { action, body, round_id: round.id };
    if (action !== 'reveal' && action !== 'feedback') return command(draft);
    if (!round.current_attempt) throw new ReadingRecoveryConflict('No current item');
    return command({ ...draft, attempt_id: round.current_attempt.attempt_id });
  }

  // Settles a command left from before, by its receipt if there is one and otherwise by sending it
  // again under the stored key. A receipt that doesn't match throws and leaves the command stored.
  async function recover(pending: ReviewCommand): Promise<void> {
    const receipt = await receiptOrNone(askReceipt(pending));
    if (!receipt) return dispatchConfirmed(pending);
    live();
    if (!isReceiptOf(pending, receipt, ['action', 'request_key', 'round_id', 'attempt_id'])) {
      throw new ReadingRecoveryConflict('Receipt mismatch');
    }
    if (!receipt.accepted) {
      // Emptied before the throw, so that the next restore can go on to the active round. The
      // message matters as well: hasFailedForGood recognises this case by it.
      await record.empty('pending');
      throw new ReadingRecoveryConflict(RECEIPT_REJECTED);
    }
    if (receipt.round_id) await show(receipt.round_id);
    // Only the answer itself tells an active first-version round from nothing to practise.
    else if (pending.action === 'create') return dispatchConfirmed(pending);
    else update({ ...NO_ROUND, noCandidates: true });
    // Comes after the round is shown. If reading the round fails, the command is still stored and
    // the next restore starts over.
    await record.empty('pending');
  }

  return {
    getSnapshot,
    subscribe: core.subscribe,
    hydrate: record.hydrate,
    ...createIssueOutbox({ api, deviceKey, newKey, core, record }),

    async load(roundId: string): Promise<void> {
      await run(async () => {
        await show(roundId);
        await record.save();
      });
      const { round } = getSnapshot();
      // Stands outside the run above, because the resume is a command with a run of its own: it is
      // stored, sent and recoverable like the others.
      if (round?.status === 'active' && round.requires_resume) await onRound('resume');
    },

    async start(workbookId: string, mode: ReviewMode, sourceSessionId?: string): Promise<void> {
      // Parsed before anything is stored, so a bad id rejects without leaving a pending command.
      // The source is added only when given, which keeps the field out of the other bodies
      // altogether.
      const body = reviewCreateInputSchema.parse({
        device_key: deviceKey,
        workbook_id: workbookId,
        mode,
        timezone: timeZoneName(),
        ...(sourceSessionId !== undefined && { source_session_id: sourceSessionId }),
      });
      await command({ action: 'create', body });
    },

    reveal: () => onRound('reveal'),
    rate: (assessment: Assessment) => onRound('feedback', { result: 'rated', assessment }),
    skip: (skip_reason: SkipReason) => onRound('feedback', { result: 'skipped', skip_reason }),
    resume: () => onRound('resume'),
    end: () => onRound('end'),
    tail: (decision: TailInput['decision']) => onRound('tail', { decision }),

    // Settles the pending command if there is one, and otherwise shows the first of the remembered
    // active rounds. With neither, the snapshot keeps what it shows.
    restore: () =>
      run(async () => {
        const { pending, active } = record.contents();
        if (pending) return recover(pending);
        // Not idle although nothing is pending: an earlier attempt to empty the record may have
        // failed on a full disk, and this repeats the save.
        await record.empty('pending');
        if (!active[0]) return;
        await show(active[0].round_id);
        await record.save();
      }),

    // Ends this model but keeps its record, from which a later one can recover.
    dispose: () => core.stop(),

    clear(): Promise<void> {
      // Stopped before the removal, so that a command still under way finds its session over and
      // does not carry on.
      core.stop();
      return record.remove();
    },
  };
}

export type ReviewModel = ReturnType<typeof createReviewModel>;

// A first-version round. Every command is stored before it is sent. One whose answer never came is
// looked up by its receipt and, when the server knows none, sent again under the same key.
import { AppError } from '../../core/errors/appError';
import { isRefusal } from '../../core/errors/outcome';
import type { ReadingApi } from '../api/readingApi';
import {
  type Assessment,
  type Receipt,
  type Round,
  type RoundSummary,
  readingUuid,
  type SkipReason,
} from '../api/readingRecords';
import { createModelCore } from './modelCore';
import type { ActiveEntry, PendingCommand, ReadingRecoveryStore } from './recoveryStore';
import { isReceiptOf, ReadingRecoveryConflict, receiptOrNone } from './refusals';

/**
 * What a settled command leaves to be shown. The three fields are replaced together, so that a
 * summary or an empty result does not linger beside a later round.
 */
interface Result {
  readonly round: Round | null;
  readonly summary: RoundSummary | null;
  readonly noCandidates: boolean;
}

export interface ReadingState extends Result {
  readonly busy: boolean;
  readonly pending: PendingCommand | null;
  readonly error: unknown;
}

interface ReadingModelOptions {
  readonly api: ReadingApi;
  readonly store: ReadingRecoveryStore;
  readonly deviceKey: string;
  readonly newKey: () => string;
  readonly isCurrentSession: () => boolean;
}

const BLANK: Result = { round: null, summary: null, noCandidates: false };
const NO_CANDIDATES: Result = { ...BLANK, noCandidates: true };

export const emptyReadingState: ReadingState = {
  ...BLANK,
  busy: false,
  pending: null,
  error: null,
};

/**
 * Tells the store what to remember for a workbook. An active round gives its id, and a finished
 * one gives null, which takes the workbook off the list. A create that found nothing to practise
 * has no round, so the workbook comes from the command itself. For other commands without a round,
 * undefined leaves the list as it is.
 */
function activeEntry(command: PendingCommand, result: Result): ActiveEntry | undefined {
  const round = result.round ?? result.summary;
  if (round) {
    return {
      workbook_id: round.workbook_id,
      round_id: round.status === 'active' ? round.id : null,
    };
  }
  if (command.action !== 'create') return undefined;
  return { workbook_id: command.body.workbook_id, round_id: null };
}

export function createReadingModel(options: ReadingModelOptions) {
  const { api, store, newKey, isCurrentSession } = options;
  // A device key that is no UUID fails here, at creation, and not at the first command.
  const deviceKey = readingUuid.parse(options.deviceKey);
  const core = createModelCore(
    emptyReadingState,
    isCurrentSession,
    'Reading operation already in progress',
  );
  const { live, update, signal, getSnapshot } = core;

  // Checks the session once more after the task, so that work which ends in a session already gone
  // rejects and does not pass for success.
  const staying = (task: () => Promise<void>) => async () => {
    await task();
    live();
  };
  const run = (task: () => Promise<void>) => core.run(staying(task));
  const obey = (task: () => Promise<void>) => core.obey(staying(task));

  // Completes a round for display. A round that is no longer active needs a second request for its
  // summary, and the round itself is kept beside it.
  async function project(round: Round): Promise<Result> {
    live();
    const isOver = round.status !== 'active';
    const summary = isOver ? await api.summary(round.id, deviceKey, signal) : null;
    return { round, summary, noCandidates: false };
  }

  // Sends a command under the key it was stored with, so that a repeat is recognisable as the same
  // command. It only returns the result: clearing the stored command and showing the outcome are
  // left to accept.
  async function dispatch(command: PendingCommand): Promise<Result> {
    live();
    const key = command.request_key;
    if (command.action === 'create') {
      const { round } = await api.create(command.body, key, signal);
      return round ? project(round) : NO_CANDIDATES;
    }
    const id = command.round_id;
    switch (command.action) {
      case 'resume':
        return project(await api.resume(id, command.body, key, signal));
      case 'reveal':
        return project(await api.reveal(id, command.item_id, command.body, key, signal));
      case 'feedback':
        return project((await api.feedback(id, command.item_id, command.body, key, signal)).round);
      case 'end':
        // The answer to an end is the summary itself, so there is nothing to project and the round
        // is cleared.
        return { ...BLANK, summary: await api.end(id, command.body, key, signal) };
      case 'playback_report':
        await api.report(id, command.item_id, command.body, key, signal);
        // A report does not change the round. What is shown is passed on, because accept replaces
        // all of it and would otherwise blank the round.
        return { ...BLANK, round: getSnapshot().round, summary: getSnapshot().summary };
    }
  }

  async function accept(command: PendingCommand, result: Result): Promise<void> {
    live();
    // The store comes first. If this write fails, the snapshot still shows the command as pending
    // and a later restore can settle it.
    await store.settle(command.request_key, activeEntry(command, result));
    update({ ...result, pending: null });
  }

  // Gives the store no entry, so the remembered rounds stay as they are. The snapshot loses its
  // round and summary, and a later restore needs a round id to show one again.
  async function drop(command: PendingCommand): Promise<void> {
    await store.settle(command.request_key);
    update({ ...BLANK, pending: null });
  }

  // Nothing is caught here: after any failed send, even a refused one, the command stays stored
  // and pending until recoverPending settles it.
  async function execute(command: PendingCommand): Promise<void> {
    live();
    const pending = await store.prepare(command);
    update({ pending });
    await accept(pending, await dispatch(pending));
  }

  async function fromReceipt(command: PendingCommand, receipt: Receipt): Promise<Result> {
    // Fields that the command lacks are not compared. A create has neither round nor item, so
    // action and key decide; a feedback must match in all four.
    if (!isReceiptOf(command, receipt, ['action', 'request_key', 'round_id', 'item_id'])) {
      throw new ReadingRecoveryConflict('Receipt does not match pending command');
    }
    if (!receipt.accepted) {
      // Dropped before the error is thrown, or each later restore would meet the same rejected
      // command.
      await drop(command);
      throw new AppError('conflict', 'Reading command was rejected', {
        code: receipt.outcome_code,
      });
    }
    // Reads the round as it stands now, which may be further on than the command left it.
    if (receipt.round_id) return project(await api.round(receipt.round_id, deviceKey, signal));
    // A create may rightly end without a round. The other commands act on one, so a receipt
    // without it is a conflict, and the command stays stored.
    if (command.action === 'create') return NO_CANDIDATES;
    throw new ReadingRecoveryConflict('Receipt has no round');
  }

  /** Answers whether the server had a receipt. */
  async function settleByReceipt(command: PendingCommand): Promise<boolean> {
    const { request_key, action } = command;
    const receipt = await receiptOrNone(api.receipt(request_key, action, deviceKey, signal));
    live();
    if (receipt) await accept(command, await fromReceipt(command, receipt));
    return receipt !== null;
  }

  async function showPending(): Promise<PendingCommand | null> {
    const { pending } = await store.load();
    update({ pending });
    return pending;
  }

  // Answers false only when nothing was stored. Asking for the receipt comes before sending, so a
  // command that had arrived is not sent again.
  async function recoverPending(): Promise<boolean> {
    const command = await showPending();
    if (!command) return false;
    if (await settleByReceipt(command)) return true;
    try {
      await accept(command, await dispatch(command));
    } catch (failure) {
      live();
      // A lost connection says nothing about the outcome, so the command is kept for another try.
      // Only a refusal can lead to dropping it.
      if (!isRefusal(failure)) throw failure;
      // The first send may have arrived in the meantime, and be the reason for this refusal.
      if (await settleByReceipt(command)) return true;
      await drop(command);
      throw failure;
    }
    return true;
  }

  // Gives the round to act on, or refuses. While a command is pending, or a resume is required,
  // the version shown may be out of date.
  function active(): Round {
    const { round, pending } = getSnapshot();
    if (!pending && round?.status === 'active' && !round.requires_resume) return round;
    throw new ReadingRecoveryConflict('Reconcile the round before interacting');
  }

  // Names the version that the user saw. If the round has moved from 3 to 4 elsewhere, a command
  // expecting 3 is refused and does not act on something unseen.
  const commandOn = (round: Round) => ({
    request_key: newKey(),
    round_id: round.id,
    body: { device_key: deviceKey, expected_version: round.version },
  });

  // Without a state, as for skip, hidden and revealed items both pass. A reveal demands a hidden
  // item and a rating a revealed one.
  function commandOnItem(refusal: string, state?: 'hidden' | 'revealed') {
    const round = active();
    const item = round.current_item;
    if (!item || (state && item.state !== state)) throw new ReadingRecoveryConflict(refusal);
    return { ...commandOn(round), item_id: item.item_id };
  }

  return {
    getSnapshot,
    subscribe: core.subscribe,
    // Only shows the stored command. Settling it is left to restore.
    hydrate: () => run(async () => void (await showPending())),

    start: (workbookId: string, requestedSize: number, sourceRoundId?: string) =>
      obey(() => {
        const wanted = {
          device_key: deviceKey,
          workbook_id: workbookId,
          requested_size: requestedSize,
        };
        // A press makes a new key, since it is a new command. Repeating an old one is the work of
        // restore, which uses the stored key.
        return execute({
          action: 'create',
          request_key: newKey(),
          body:
            sourceRoundId === undefined
              ? { ...wanted, mode: 'normal' }
              : { ...wanted, mode: 'consolidation', source_round_id: sourceRoundId },
        });
      }),

    restore: (roundId?: string) =>
      run(async () => {
        // Has to come first: recovery may itself set the round or summary from which the target is
        // taken when no id is given.
        const found = await recoverPending();
        const target = roundId ?? getSnapshot().round?.id ?? getSnapshot().summary?.id;
        if (target === undefined) {
          // Resets only if nothing was pending. A recovered create that found no candidates also
          // leaves no target, and its result must stay visible.
          if (!found) update(BLANK);
          return;
        }
        const round = await api.round(target, deviceKey, signal);
        // An active round is taken up again by a resume command, stored and sent like any other. A
        // finished one just needs its summary.
        if (round.status === 'active') await execute({ action: 'resume', ...commandOn(round) });
        else update(await project(round));
      }),

    reveal: () =>
      obey(() =>
        execute({ action: 'reveal', ...commandOnItem('Current item is not hidden', 'hidden') }),
      ),

    feedback: (assessment: Assessment) =>
      obey(() => {
        const { body, ...ids } = commandOnItem('Reveal before rating', 'revealed');
        return execute({
          action: 'feedback',
          ...ids,
          body: { ...body, result: 'rated', assessment },
        });
      }),

    skip: (skip_reason: SkipReason) =>
      obey(() => {
        const { body, ...ids } = commandOnItem('No current item');
        return execute({
          action: 'feedback',
          ...ids,
          body: { ...body, result: 'skipped', skip_reason },
        });
      }),

    end: () => obey(() => execute({ action: 'end', ...commandOn(active()) })),

    // Leaves the stored command in place for the next model, whereas clear removes it too.
    dispose(): void {
      core.stop(emptyReadingState);
      store.dispose();
    },

    clear(): Promise<void> {
      core.stop(emptyReadingState);
      return store.clear();
    },
  };
}

export type ReadingModel = ReturnType<typeof createReadingModel>;

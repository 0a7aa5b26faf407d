import { createStore } from '../../core/state/store';
import { readingReviewApi } from '../api/readingReviewApi';
import type { Entry, Protocol } from '../api/reviewRecords';
import type { ReviewModel } from '../outbox/reviewModel';
import { availableFor, entryFor, modeFor, readActive } from './entries';

export type OpenRound = (roundId: string, protocol: Protocol) => void;
export type WorkbookRead = 'reading-workbook' | 'reading-next' | 'reading-entry-active';

/** The block as it was last drawn. */
interface EntryOwner {
  readonly model: ReviewModel | null;
  readonly deviceKey: string;
  readonly focused: boolean;
  /** A command of either model is unconfirmed. */
  readonly pending: boolean;
  readonly onOpen: OpenRound;
  readonly invalidate: (...reads: WorkbookRead[]) => Promise<unknown>;
}

/** Continues or starts the round of an entry, and opens it only for a learner who is still there. */
export function createEntryActions(workbookId: string) {
  const store = createStore({ busy: false, failed: false, nothingToStart: false });
  let owner: EntryOwner | null = null;
  /** The entry of a start whose answer was lost. */
  let remembered: Entry | null = null;

  async function open(entry: Entry, { model, deviceKey }: EntryOwner): Promise<void> {
    if (!model) return;
    function stillShown(): EntryOwner {
      if (owner?.model === model && owner.focused) return owner;
      throw new Error('Reading screen changed');
    }
    const book = await readingReviewApi.workbook(workbookId, deviceKey);
    if (book.availability !== 'available') throw new Error('Workbook withdrawn');
    const active = (await readActive(book, deviceKey)).find((round) => round.entry === entry);
    const shown = stillShown();
    if (active) return shown.onOpen(active.id, active.protocol);
    if (availableFor(entry, book) === 0) return store.update({ nothingToStart: true });
    try {
      await model.start(workbookId, modeFor(entry, book));
    } catch (failure) {
      if (model.getSnapshot().pending) remembered = entry;
      throw failure;
    }
    const { onOpen } = stillShown();
    const { round, legacyRoundId } = model.getSnapshot();
    if (round) onOpen(round.id, 2);
    else if (legacyRoundId) onOpen(legacyRoundId, 1);
    else store.update({ nothingToStart: true });
  }

  function settled({ model, onOpen, invalidate }: EntryOwner): void {
    store.update({ failed: false });
    void invalidate('reading-workbook', 'reading-entry-active');
    const entry = remembered;
    remembered = null;
    if (!entry || !model) return;
    const { round, legacyRoundId } = model.getSnapshot();
    if (legacyRoundId) onOpen(legacyRoundId, 1);
    else if (
      round?.status === 'active' &&
      round.workbook_id === workbookId &&
      entryFor(round.mode) === entry
    ) {
      onOpen(round.id, 2);
    }
  }

  return {
    getSnapshot: store.getSnapshot,
    subscribe: store.subscribe,

    dispose(): void {
      owner = null;
    },

    follow(next: EntryOwner): void {
      const hasSettled = owner?.pending && !next.pending;
      owner = next;
      if (!hasSettled) return;
      if (next.focused) settled(next);
      // Else the end of some later command would open a round that nobody has asked for since.
      else remembered = null;
    },

    async run(entry: Entry): Promise<void> {
      const asking = owner;
      if (!asking || store.getSnapshot().busy) return;
      store.update({ busy: true, failed: false, nothingToStart: false });
      await open(entry, asking).catch(() => store.update({ failed: true }));
      await asking.invalidate('reading-workbook', 'reading-next', 'reading-entry-active');
      store.update({ busy: false });
    },
  };
}

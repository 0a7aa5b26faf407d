// Plays one line of a lesson, or all in turn. Audio addresses live for moments only, so the lesson is
// read again before anything starts and for as long as anything plays. Every press that changes the
// plan raises the generation, which voids the reads that are still under way.
import type { PlaybackController } from '../../core/audio/playbackController';
import { createStore } from '../../core/state/store';
import type { LessonDocument } from '../../learning/content/lessonRecords';
import { isLinkExpired, playbackOf } from '../../learning/data/audioLink';
import { type DialogueSource, isSentence, type LessonMode, lessonShape } from './dialogueSources';

/**
 * Milliseconds between two reads of the lesson while something is being played.
 */
export const RENEWAL_MS = 1500;

interface Queue {
  readonly index: number;
  /** Why the queue stands still; absent while it is active. */
  readonly waiting?: 'unavailable' | 'expired' | 'error';
}

interface DialogueState {
  readonly mode: LessonMode;
  readonly dialogueIndex: number;
  /** The source whose audio the player holds. */
  readonly activeId: string | undefined;
  /** What was pressed waits for its fresh address, or a single line could not start from it. */
  readonly start: 'preparing' | 'failed' | null;
  readonly queue: Queue | null;
  /** The sentence that is being taken apart. */
  readonly target: { readonly contentId: string; readonly revisionId: string } | null;
}

interface DialoguePorts {
  readonly player: Pick<
    PlaybackController,
    'getSnapshot' | 'subscribe' | 'load' | 'play' | 'pause' | 'release'
  >;
  /** Reads the lesson again; gives nothing when that fails. */
  readonly read: () => Promise<LessonDocument | undefined>;
  readonly isCurrent: () => boolean;
  readonly now: () => number;
}

/**
 * Spread before other fields, so that a caller can put back the one it needs, such as a waiting
 * queue.
 */
const SILENT = { activeId: undefined, start: null, queue: null } as const;

/**
 * Compares the line's revision too, since a revised line can keep its id. Two missing lines count
 * as the same.
 */
const isSameLine = (one: DialogueSource | undefined, other: DialogueSource | undefined) =>
  one?.id === other?.id && one?.line.revisionId === other?.line.revisionId;

const linkOf = (source: DialogueSource | undefined) => playbackOf(source?.line.material?.audio);

export class DialoguePlayback {
  private readonly store = createStore<DialogueState>({
    ...SILENT,
    mode: 'dialogue',
    dialogueIndex: 0,
    target: null,
  });
  readonly getSnapshot = this.store.getSnapshot;
  readonly subscribe = this.store.subscribe;

  /**
   * Replaced by each `show`, also when only the addresses in it are new.
   */
  private document: LessonDocument | undefined;
  /**
   * Outlives a missing document, so the same revision coming back after a read error keeps the
   * chosen dialogue.
   */
  private revisionId: string | undefined;
  private generation = 0;
  /**
   * The player's count of finished sounds when the queue's current line was loaded; a higher count
   * means that this line has ended.
   */
  private finishedMark = 0;
  private renewal: ReturnType<typeof setInterval> | null = null;
  /**
   * True while a timed read is under way; reads caused by a press do not set it.
   */
  private renewing = false;
  private unfollow: (() => void) | undefined;

  constructor(private readonly ports: DialoguePorts) {}

  /**
   * Has to run before playback, since the queue learns only from the player that a line has ended
   * or failed.
   */
  readonly activate = (): void => {
    this.unfollow = this.ports.player.subscribe(() => this.followPlayer());
  };

  readonly dispose = (): void => {
    // Clears the renewal timer and voids reads under way, so nothing starts after leaving.
    this.reset();
    this.unfollow?.();
  };

  /** The document on the screen: none before the first read, and while the read has an error. */
  show(document: LessonDocument | undefined): void {
    this.document = document;
    if (!document) {
      this.reset({ target: null });
    } else if (document.revisionId !== this.revisionId) {
      // The same revision gets past here without a reset, which is how renewed addresses arrive
      // while a line goes on playing.
      this.revisionId = document.revisionId;
      this.reset({ dialogueIndex: 0 });
    }
  }

  readonly resetPlayback = (): void => this.reset();

  readonly chooseMode = (mode: LessonMode): void => this.reset({ mode, target: null });

  readonly chooseDialogue = (dialogueIndex: number): void => this.reset({ dialogueIndex });

  readonly closeDecomposition = (): void => this.update({ target: null });

  decompose(id: string): void {
    const line = this.sourcesOf().find((source) => source.id === id)?.line;
    // An unknown id, or a line that is not a sentence, leaves playback untouched.
    if (!line || !isSentence(line)) return;
    this.reset({ target: { contentId: line.entityId, revisionId: line.revisionId } });
  }

  /**
   * Plays a single line, or pauses or resumes it when the player already holds it. A press also
   * ends a running queue, even when it falls on the queue's own line.
   */
  async play(id: string): Promise<void> {
    const { player } = this.ports;
    const { activeId, start, queue } = this.getSnapshot();
    // A repeated press would void the read it is waiting for and start another. While a queue is
    // preparing this line the press does count, as it turns the queue into a single line.
    if (activeId === id && start === 'preparing' && !queue) return;
    this.generation += 1;
    this.update({ queue: null, start: null });
    const shown = this.sourcesOf();
    const index = shown.findIndex((source) => source.id === id);
    if (!linkOf(shown[index])) return;

    if (activeId === id) {
      const { state, isBuffering } = player.getSnapshot();
      // A download under way is left alone here, whereas `playAll` pauses it.
      if (state === 'loading' || isBuffering) return;
      if (state === 'playing') return player.pause();
      // In 'idle' or 'error' the line is loaded again below.
      if (state === 'paused') return this.resume();
    }
    player.release();
    // Set before the read, so the pressed line can be shown as waiting at once.
    this.update({ activeId: id, start: 'preparing' });
    await this.reauthorizeSources((fresh) => {
      // The index from before the read still fits, because this runs only when the fresh lines
      // match the shown ones one by one.
      const link = linkOf(fresh[index]);
      const usable = link && !isLinkExpired(link, {}, this.ports.now());
      // After 'failed' the player is still released, so pressing the line again makes a new
      // attempt.
      this.update({ start: usable ? null : 'failed' });
      if (usable) void player.load(link.url);
    });
  }

  /**
   * Starts, pauses, resumes or retries the queue, depending on where it stands. A queue that waits
   * at a line is retried there; moving past it takes `skipQueue`.
   */
  readonly playAll = async (): Promise<void> => {
    const { player } = this.ports;
    const { queue, start } = this.getSnapshot();
    if (queue && start === 'preparing') return;
    if (queue?.waiting) return this.retryQueue(queue.index);
    if (queue) {
      const { state, isBuffering } = player.getSnapshot();
      if (state === 'playing' || state === 'loading' || isBuffering) return player.pause();
      if (state === 'paused') return this.resume();
    }
    // A queue finds the player idle after a pause during a download, which releases it.
    const index = queue?.index ?? 0;
    this.prepareQueueAt(index);
    await this.reauthorizeSources((fresh) => this.startQueueAt(index, fresh));
  };

  readonly skipQueue = (): void => {
    const { queue } = this.getSnapshot();
    if (!queue?.waiting) return;
    this.generation += 1;
    // Uses the addresses at hand without a read. If the next one has expired, the queue waits
    // there as 'expired', and a retry fetches a fresh one.
    this.startQueueAt(queue.index + 1);
  };

  private async retryQueue(index: number): Promise<void> {
    // Taken before the read, because `show` may replace the held document in the meantime.
    const shown = this.sourcesOf()[index];
    this.prepareQueueAt(index);
    await this.readAgain((document) => {
      const fresh = this.sourcesOf(document);
      // Only the waiting line has to be unchanged, not the whole lesson as in
      // `reauthorizeSources`.
      if (isSameLine(fresh[index], shown)) this.startQueueAt(index, fresh);
      else this.reset();
    });
  }

  /** The queue stands at its line from the press on, so that the wait can be seen. */
  private prepareQueueAt(index: number): void {
    this.generation += 1;
    this.update({
      queue: { index },
      activeId: this.sourcesOf()[index]?.id,
      start: 'preparing',
    });
    // Comes after the update, so that `followPlayer` sees 'preparing' and does not take the
    // release for news of the queue.
    this.ports.player.release();
  }

  /**
   * The player keeps the audio it holds; the read only confirms that the lesson is still the one
   * on the screen.
   */
  private resume(): Promise<void> {
    this.update({ start: 'preparing' });
    return this.reauthorizeSources(() => {
      this.update({ start: null });
      this.ports.player.play();
    });
  }

  private async readAgain(use: (document: LessonDocument) => void): Promise<void> {
    const { generation } = this;
    const document = await this.ports.read();
    // A later press, a reset or a lesson that is no longer current has taken over, so this read
    // must not even reset.
    if (generation !== this.generation || !this.ports.isCurrent()) return;
    if (document) use(document);
    else this.reset();
  }

  /** Goes on with fresh addresses, provided that the lines are still the ones on the screen. */
  private reauthorizeSources(proceed: (fresh: DialogueSource[]) => void): Promise<void> {
    const { revisionId } = this;
    const shown = this.sourcesOf();
    return this.readAgain((document) => {
      const fresh = this.sourcesOf(document);
      const unchanged =
        document.revisionId === revisionId &&
        fresh.length === shown.length &&
        fresh.every((source, at) => isSameLine(source, shown[at]));
      // Otherwise the index of the pressed line could point at another one, so everything stops.
      if (unchanged) proceed(fresh);
      else this.reset();
    });
  }

  private startQueueAt(index: number, sources = this.sourcesOf()): void {
    const { player, now } = this.ports;
    const link = linkOf(sources[index]);
    // Checked before the address: past the end there is none either, and a finished queue would
    // wait as 'unavailable'. With three lines, index 3 ends the run.
    if (index >= sources.length) {
      this.reset();
    } else if (!link || isLinkExpired(link, {}, now())) {
      this.update({ ...SILENT, queue: { index, waiting: link ? 'expired' : 'unavailable' } });
      player.release();
    } else {
      // Marked before loading, since the player may report back during `load`. If the count is 4
      // now, 5 moves the queue on, and further reports of 5 do not move it twice.
      this.finishedMark = player.getSnapshot().finishedSequence;
      this.update({ queue: { index }, activeId: sources[index]?.id, start: null });
      void player.load(link.url);
    }
  }

  private followPlayer(): void {
    const { queue, start } = this.getSnapshot();
    const { state, finishedSequence } = this.ports.player.getSnapshot();
    // While the queue waits or prepares, the player's reports belong to an earlier sound.
    if (queue && !queue.waiting && start !== 'preparing') {
      if (finishedSequence > this.finishedMark) this.startQueueAt(queue.index + 1);
      else if (state === 'error') this.update({ ...SILENT, queue: { ...queue, waiting: 'error' } });
    }
    this.timeRenewal();
  }

  /**
   * Called after changes of the player and of the own state, because the need for renewal depends
   * on both.
   */
  private timeRenewal(): void {
    const { queue, activeId } = this.getSnapshot();
    const holds = ['loading', 'playing', 'paused'].includes(this.ports.player.getSnapshot().state);
    // An active queue needs fresh addresses even while the player is idle, for the lines to come;
    // a single line needs them only while the player holds it.
    if ((queue && !queue.waiting) || (activeId !== undefined && holds)) {
      // Keeps a running timer, since frequent player reports would otherwise push the next read
      // off again and again.
      this.renewal ??= setInterval(() => void this.renew(), RENEWAL_MS);
    } else if (this.renewal !== null) {
      clearInterval(this.renewal);
      this.renewal = null;
    }
  }

  /** The new document comes back through `show`. */
  private async renew(): Promise<void> {
    // When a read takes longer than the interval, the ticks in between are dropped.
    if (this.renewing || !this.ports.isCurrent()) return;
    this.renewing = true;
    try {
      await this.ports.read();
    } finally {
      this.renewing = false;
    }
  }

  private sourcesOf(document = this.document): DialogueSource[] {
    const { mode, dialogueIndex } = this.getSnapshot();
    return lessonShape(document, mode, dialogueIndex).sources;
  }

  /**
   * Stops all playback and applies a change in the same update, so no subscriber sees the new mode
   * or dialogue with the old line still active.
   */
  private reset(change?: Partial<DialogueState>): void {
    this.generation += 1;
    this.update({ ...SILENT, ...change });
    this.ports.player.release();
  }

  private update(change: Partial<DialogueState>): void {
    this.store.update(change);
    this.timeRenewal();
  }
}

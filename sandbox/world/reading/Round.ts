/*
 * Runs one pass through a list of items, from the first presentation to the end. The head of a
 * queue is what the learner sees; rating it either settles it or, in protocol 2, sends it to the
 * back, and the round completes itself when the queue runs empty. Changes to a running round are
 * meant to pass through `command`, which checks version, status and device before the work and
 * raises the version after it. `targets` keeps all items with their outcomes, while the queue
 * holds just the unsettled ones.
 */
import { randomUUID } from 'node:crypto';
import type {
  Assessment,
  Round as FirstVersionRound,
} from '../../../src/reading/api/readingRecords';
import type { Entry, Protocol, ReviewMode } from '../../../src/reading/api/reviewRecords';
import { Failure } from '../../answers';
import type { Item, Workbook } from './workbooks';

export type Outcome = 'pending' | 'passed' | 'deferred' | 'skipped' | 'unavailable';

export interface Target {
  id: string;
  item: Item;
  position: number;
  outcome: Outcome;
  ratings: Assessment[];
  /** One id for each time that it was shown. */
  attempts: string[];
  /** Its audio was answered as unavailable. */
  silent: boolean;
}

export interface RoundPlan {
  protocol: Protocol;
  book: Workbook;
  mode: ReviewMode;
  device: string;
  timezone: string;
  sourceId?: string | undefined;
}

/**
 * Applies to protocol 2 alone: a fifth showing that still isn't rated known defers the item.
 */
const MOST_PRESENTATIONS = 5;

export const entryOf = (mode: ReviewMode): Entry => (mode === 'new' ? 'learn' : 'review');

/** A round of either protocol: a queue of targets, to whose end protocol 2 sends the weak ones. */
export class Round {
  readonly id = randomUUID();
  readonly targets: Target[];
  version = 1;
  status: FirstVersionRound['status'] = 'active';
  endReason: FirstVersionRound['end_reason'] = null;
  revealed = false;
  private device: string;
  private queue: Target[];
  /**
   * Set when the only item left was rated weak. Showing it again at once would be pointless
   * repetition, so the head counts as `tail` instead of `current` until `decide` is called.
   */
  private awaitsTail = false;

  constructor(
    readonly plan: RoundPlan,
    items: Item[],
  ) {
    this.device = plan.device;
    this.targets = items.map((item, index) => ({
      id: randomUUID(),
      item,
      position: index + 1,
      outcome: 'pending',
      ratings: [],
      attempts: [],
      silent: false,
    }));
    // A copy, because `leave` shifts items off the queue and `targets` must keep them. With no
    // items at all, the next call completes the round immediately.
    this.queue = [...this.targets];
    this.present();
  }

  get current(): Target | undefined {
    return this.awaitsTail ? undefined : this.queue[0];
  }

  get tail(): Target | undefined {
    return this.awaitsTail ? this.queue[0] : undefined;
  }

  requiresResume(device: string): boolean {
    return this.status === 'active' && (device !== this.device || this.plan.book.withdrawn);
  }

  /** Paths name an item in protocol 1 and an attempt in protocol 2. */
  target(id: string): Target {
    const found = this.targets.find(({ item, attempts }) =>
      this.plan.protocol === 1 ? item.id === id : attempts.includes(id),
    );
    if (!found) throw new Failure('NOT_FOUND', 'The round has no such item.');
    return found;
  }

  /** The target, if it is the one before the learner, and in that state. */
  shown(id: string, state?: 'hidden' | 'revealed'): Target {
    const target = this.target(id);
    // In protocol 2 an earlier attempt's id still finds its target, but only the newest one may be
    // acted on.
    const isLatest = this.plan.protocol === 1 || target.attempts.at(-1) === id;
    if (target !== this.current || !isLatest) throw new Failure('CONFLICT', 'That item is past.');
    if (state && this.revealed !== (state === 'revealed')) {
      throw new Failure('CONFLICT', `The item is not ${state}.`);
    }
    return target;
  }

  /** Does the work of a command that names this version, from the device that holds the round. */
  command(
    body: { device_key: string; expected_version: number },
    work: () => void,
    takesOver = false,
  ): void {
    if (body.expected_version !== this.version) throw new Failure('STALE_VERSION_CONFLICT');
    if (this.status !== 'active') throw new Failure('CONFLICT', 'The round is over.');
    if (takesOver) this.device = body.device_key;
    else if (this.requiresResume(body.device_key)) throw new Failure('CONFLICT', 'Resume first.');
    work();
    // Reached only if the work didn't throw, so a refused command leaves the version as it was.
    this.version += 1;
  }

  /**
   * The target must be the head of the queue, since `leave` settles the head whatever was passed
   * in. With A and B queued, A rated unsure gives B, A; B known leaves A; A unsure again then
   * waits for a decision.
   */
  rate(target: Target, assessment: Assessment): void {
    target.ratings.push(assessment);
    const isLast = this.plan.protocol === 1 || target.attempts.length >= MOST_PRESENTATIONS;
    if (assessment === 'known') this.leave('passed');
    else if (isLast) this.leave('deferred');
    else if (this.queue.length === 1) this.awaitsTail = true;
    else {
      this.queue = [...this.queue.slice(1), target];
      this.present();
    }
  }

  decide(decision: 'retry' | 'defer'): void {
    if (!this.awaitsTail) throw new Failure('CONFLICT', 'No target waits for a decision.');
    if (decision === 'retry') this.present();
    else this.leave('deferred');
  }

  /** The first of the queue is done with. */
  leave(outcome: Outcome): void {
    const done = this.queue.shift();
    if (done) done.outcome = outcome;
    this.present();
  }

  passOverSilent(): void {
    if (!this.current?.silent) return;
    this.leave('unavailable');
    // This happens outside `command`, so the version is raised here. One call passes over one item
    // at most.
    this.version += 1;
  }

  end(reason: Round['endReason']): void {
    this.status = reason === 'queue_exhausted' ? 'completed' : 'ended';
    this.endReason = reason;
    // Items not reached keep the outcome `pending`; emptying the queue leaves neither a current
    // item nor a tail.
    this.queue = [];
  }

  private present(): void {
    // Must be cleared first, because `current` is undefined while it is set and the round would
    // end with an item still queued.
    this.awaitsTail = false;
    this.revealed = false;
    if (this.current) this.current.attempts.push(randomUUID());
    else this.end('queue_exhausted');
  }
}

// The tasks of a run: which tab is prepared next, and what mark each outcome leaves.
import { isAppError } from '../../core/errors/appError';
import { preloadRuntime } from '../../core/http/preloadRuntime';
import { isRecoverableReadError } from '../../core/network/readErrors';
import { type TabTarget, tabReadiness } from '../../navigation/readiness/tabReadiness';
import { type Marks, ownerFor, type PreloadKey } from './Marks';
import { preloadTarget } from './recipes/preloadTarget';
import { discoverySections, isDiscovery, type Situation } from './Situation';
import { PreloadQueue } from './task/PreloadQueue';
import { PreloadSkipped } from './task/PreloadSkipped';
import { PreloadTask } from './task/PreloadTask';

/**
 * Ten minutes, for tabs other than the discovery sections; those go by the task's own freshUntil.
 */
const PREPARED_MS = 600_000;

/**
 * The claim is looked at first, so a task that was claimed and then aborted still counts as handed
 * over.
 */
function interruptionOf(task: PreloadTask): 'handoff' | 'cancel' | undefined {
  if (task.claimed) return 'handoff';
  return task.signal.aborted ? 'cancel' : undefined;
}

/**
 * Keeps at most one task for each key. The entry in `tasks` also decides whose outcome counts:
 * once it is removed or replaced, the old task may still finish but leaves no marks.
 */
export class Preparations {
  private readonly queue = new PreloadQueue();
  private readonly tasks = new Map<PreloadKey, PreloadTask>();

  constructor(
    private readonly situation: Situation,
    private readonly marks: Marks,
    private readonly onEnded: () => void,
  ) {}

  get running(): PreloadTask[] {
    // A copy, so callers can stop tasks while entries are being removed from the map.
    return [...this.tasks.values()];
  }

  isRunning(key: PreloadKey): boolean {
    return this.tasks.has(key);
  }

  /** Neither being prepared nor before the person's eyes. */
  isAtRest(key: PreloadKey): boolean {
    return !this.tasks.has(key) && ownerFor(key) !== this.situation.selection;
  }

  /** The section of the discover tab that is not shown waits for all others. */
  startDue(): void {
    const [section, otherSection] = discoverySections();
    const order: TabTarget[] = [section, 'chats', 'community', 'learning', 'profile'];
    // A tab that is running or paused counts as work too, so the other section starts only when
    // all of these have ended. Each ending calls onEnded(), which leads back here.
    const hasWork = order.some(
      (key) => this.situation.includes(key) && (this.tasks.has(key) || this.isEligible(key)),
    );
    for (const key of hasWork ? order : [otherSection]) {
      if (this.isEligible(key)) void this.prepare(key);
    }
  }

  /** A retry that is due already needs no timer: it starts when those before it have ended. */
  msToNextRetry(): number | undefined {
    const now = this.situation.services.now();
    const waits = [...this.marks.retryTimes]
      .filter(([key, time]) => time > now && this.isAtRest(key))
      .map(([, time]) => Math.ceil(time - now));
    return waits.length > 0 ? Math.min(...waits) : undefined;
  }

  retryLater(key: PreloadKey): void {
    const { now, random } = this.situation.services;
    const attempt = this.marks.retryLater(key, now(), random());
    if (attempt === undefined) return;
    preloadRuntime.record({ event: 'recovery-scheduled', target: ownerFor(key), attempt });
  }

  /** What was prepared for these tabs is of no use any more. */
  invalidate(targets: readonly TabTarget[]): void {
    for (const target of targets) {
      this.situation.services.images.setRequired(target, []);
      preloadRuntime.record({ event: 'manifest-invalidated', target });
      const keys: PreloadKey[] = target === 'partner' ? [target, 'partner-next'] : [target];
      for (const key of keys) {
        this.tasks.get(key)?.stop(true);
        // Removed at once, not when the task ends, so that a late outcome no longer counts and the
        // key can start afresh.
        this.tasks.delete(key);
        this.marks.forget(key);
      }
      tabReadiness.invalidate(target);
    }
  }

  private isEligible(key: PreloadKey): boolean {
    const { situation, marks } = this;
    return (
      this.isAtRest(key) &&
      marks.isDue(key, situation.services.now()) &&
      situation.includes(ownerFor(key))
    );
  }

  private async prepare(key: PreloadKey): Promise<void> {
    const { situation, marks } = this;
    const target = ownerFor(key);
    const isSecondary = key !== target;
    const allowed = () => situation.isPermitted() && situation.includes(target);
    const task = new PreloadTask(target, situation.client, allowed, {
      images: situation.services.images,
      queue: this.queue,
      // Marked when the task makes an attempt, not when it is created; a task stopped before that
      // leaves the tab untouched.
      onAttempt: () => marks.attempted.add(key),
      inScope: situation.isCurrent,
    });
    // Left in place, the time would stay in the past and isDue() would let the key start again
    // after every failure, even one that is not to be retried.
    marks.retryTimes.delete(key);
    marks.failed.delete(key);
    // Entered before the first await, so a further startDue() finds the key taken.
    this.tasks.set(key, task);
    task.record(isSecondary ? 'secondary-start' : 'start');
    try {
      await preloadTarget(task, situation.context(), isSecondary);
      if (this.counts(key, task)) await this.complete(key, task);
    } catch (failure) {
      if (this.counts(key, task)) this.fail(key, task, failure);
      // Its pictures may still be queued. Paused, with nobody to resume them, they would block the lane.
      task.stop();
    } finally {
      // After an invalidation a newer task may stand under this key, and it must not be removed by
      // the older one. The entry goes before onEnded(), so that the next pass finds the key at
      // rest.
      if (this.tasks.get(key) === task) this.tasks.delete(key);
      this.onEnded();
    }
  }

  private counts(key: PreloadKey, task: PreloadTask): boolean {
    return this.situation.isCurrent() && this.tasks.get(key) === task;
  }

  private async complete(key: PreloadKey, task: PreloadTask): Promise<void> {
    const { marks } = this;
    const { target, dataCompleted, missing } = task;
    const prefix = key === target ? '' : 'secondary-';
    // Published before the pictures are waited for, so the tab's data counts as soon as it is
    // there.
    if (key === target) this.publish(task);
    task.record(task.dataReady ? `${prefix}data-ready` : 'data-partial', {
      dataCompleted,
      missing,
    });

    const images = await task.finishImages();
    // Loading the pictures takes time, in which the tab may have been invalidated or the run
    // ended.
    if (!this.counts(key, task)) return;
    const interruption = interruptionOf(task);
    const isWhole = task.dataReady && images.ready;
    // A whole tab is done. If only pictures are missing, a retry is set; a cancelled task loses
    // its attempted mark and may start again soon. A handover or partial data keeps the mark
    // without a retry time, so the tab waits until its marks are cleared.
    if (isWhole) {
      marks.attempted.delete(key);
      marks.done.add(key);
    } else if (!interruption && task.dataReady) this.retryLater(key);
    else if (interruption === 'cancel') marks.attempted.delete(key);
    else marks.attempted.add(key);

    task.record(interruption ?? (isWhole ? `${prefix}complete` : 'partial'), {
      dataCompleted,
      mediaCompleted: images.complete,
      mediaTotal: images.total,
      missing,
    });
  }

  private publish(task: PreloadTask): void {
    const { target } = task;
    tabReadiness.track(target, () => task.status());
    if (!task.dataReady) return;
    const now = this.situation.services.now();
    tabReadiness.prepare(target, isDiscovery(target) ? task.freshUntil : now + PREPARED_MS);
  }

  private fail(key: PreloadKey, task: PreloadTask, failure: unknown): void {
    const { marks } = this;
    const interruption = interruptionOf(task);
    // A cancelled task may start again, and a recoverable error gets a retry. Otherwise a tab that
    // made an attempt stays attempted, and one that never did is marked done, so that it is not
    // started again in every pass.
    if (interruption === 'cancel') marks.attempted.delete(key);
    else if (!interruption && isRecoverableReadError(failure)) this.retryLater(key);
    else if (task.hasAttempted) marks.attempted.add(key);
    else if (!task.signal.aborted) marks.done.add(key);

    if (interruption) task.record(interruption);
    else if (failure instanceof PreloadSkipped)
      task.record('skipped', { missing: [failure.message] });
    else {
      // PreloadRun reads this mark when entries leave the cache, and does not reopen such a tab
      // for them.
      if (task.hasAttempted && isAppError(failure)) marks.failed.add(key);
      task.record('deferred-or-failed');
    }
  }
}

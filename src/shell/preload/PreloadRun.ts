// Prepares the other tabs while a person rests on one. Everything that could matter ends in
// `schedule`, which compares the world with what it saw last, and then starts work or holds it back.
import { preloadRuntime } from '../../core/http/preloadRuntime';
import type { NetworkSnapshot } from '../../core/network/networkState';
import { discardUnconsumed } from '../../core/query/preloadLeases';
import { learningWrites } from '../../learning/data/learningWrites';
import {
  type TabTarget,
  type TargetManifest,
  tabReadiness,
} from '../../navigation/readiness/tabReadiness';
import { dependsOnLocation } from './affected';
import { followCache } from './followCache';
import { ManifestCheck } from './ManifestCheck';
import { Marks } from './Marks';
import { Preparations } from './Preparations';
import { expireLearningPreloads } from './recipes/learning';
import { SceneQueue } from './SceneQueue';
import { type CurrentValues, QUIET_MS, type RunSetup, Situation } from './Situation';
import { Timer } from './Timer';

const { record } = preloadRuntime;

/**
 * Joined into text so that sizes are compared by value; a new viewport object with the same
 * numbers is no change.
 */
const viewportKey = ({ viewport: { width, height, fontScale, top, bottom } }: CurrentValues) =>
  `${width}:${height}:${fontScale}:${top}:${bottom}`;

/** Whether the location may be used; nothing while that is being found out. */
const settledPermission = ({ location: { snapshot, allowed } }: CurrentValues) =>
  snapshot.ready && !snapshot.permissionChecking ? allowed : undefined;

/**
 * True on the step from a held-up state to a usable one. If the connection returns while the app
 * is in the background, this gives false, and the later return to the foreground gives true,
 * because the last snapshot was not in the foreground.
 */
function hasRecovered(last: NetworkSnapshot, now: NetworkSnapshot): boolean {
  const isBackOnline = last.connectivity === 'offline' && now.connectivity !== 'offline';
  const wasHeldUp = !last.foreground || isBackOnline || last.memoryPressure;
  return wasHeldUp && now.foreground && !now.memoryPressure;
}

/**
 * Used for one stretch from begin() to end(). Notices of the runtime, the network and the caches
 * go to schedule(); those of pictures and inbox only ask for a manifest check, whose findings come
 * back through follow(). The `last...` fields hold what the previous pass saw, and each is moved
 * on by the step that compares it.
 */
export class PreloadRun {
  private readonly situation: Situation;
  private readonly marks: Marks;
  private readonly preparations: Preparations;
  private readonly manifests: ManifestCheck;
  private readonly scenes: SceneQueue;
  private readonly startTimer = new Timer();
  private readonly retryTimer = new Timer();
  private subscriptions: ((() => void) | undefined)[] = [];

  private lastSelection = tabReadiness.selected();
  private lastNetwork: NetworkSnapshot;
  private lastValues: CurrentValues;
  /**
   * The last settled answer, undefined only until there has been one. A recheck in between does
   * not overwrite it, so true, unsettled, true is no change, while true, unsettled, false is one.
   */
  private lastPermission: boolean | undefined;
  private isFirstCheck = true;
  private beganInBackground = false;
  private isScheduling = false;
  private isNoticePending = false;

  constructor(private readonly setup: RunSetup) {
    const { client, scope, services } = setup;
    const situation = new Situation(setup);
    this.situation = situation;
    this.marks = new Marks(client, `${scope.baseUrl}:${scope.account}:${scope.generation}`);
    this.preparations = new Preparations(situation, this.marks, () => this.schedule());
    this.manifests = new ManifestCheck(situation, (target, found) => this.follow(target, found));
    this.scenes = new SceneQueue(situation);
    this.lastNetwork = services.network.getSnapshot();
    this.lastValues = situation.values;
    this.lastPermission = settledPermission(situation.values);
    situation.quiet = this.restedMs() >= QUIET_MS;
  }

  begin(): void {
    const { client, inbox, services } = this.setup;
    const { marks, preparations, manifests } = this;
    const schedule = () => this.schedule();
    tabReadiness.configure(this.situation.targets);
    this.subscriptions = [
      preloadRuntime.subscribe(schedule),
      services.network.subscribe(schedule),
      client.getMutationCache().subscribe(schedule),
      followCache(client, {
        removed(target) {
          record({ event: 'dependency-removed', target });
          tabReadiness.invalidate(target);
          // Entries leave one by one, and each would have the read that failed sent once more.
          if (!preparations.isRunning(target) && !marks.failed.has(target)) marks.reopen(target);
        },
        switchedOff(targets) {
          preparations.invalidate(targets);
          // Has to follow invalidate(), which forgets all marks of the target. Marked as done, the
          // tab is not due and nothing is started for it.
          for (const target of targets) marks.done.add(target);
        },
        invalidated: (targets) => preparations.invalidate(targets),
        changed: schedule,
      }),
      services.images.subscribe(manifests.request),
      inbox?.subscribe(manifests.request),
      services.onMemoryWarning(() => this.releasePressure()),
      learningWrites.subscribe(() => expireLearningPreloads(client)),
    ];
    schedule();
  }

  /** When the session has ended too, nothing of it is left for the next account. */
  end(): void {
    const { client, scope, services } = this.setup;
    // Asked once, before anything is stopped, so that the tasks and the cleaning below go by the
    // same answer.
    const holds = scope.holds();
    // Comes before the tasks are stopped: a notice raised by stopping them then finds the loop in
    // schedule() closed and starts nothing.
    this.situation.alive = false;
    this.cancelStarts();
    this.manifests.cancel();
    for (const unsubscribe of this.subscriptions) unsubscribe?.();
    for (const task of this.preparations.running) task.stop(!holds);
    // While the session holds, cached reads, pictures and marks stay. A later run with the same
    // client and scope takes over what was attempted and done.
    if (holds) return;
    discardUnconsumed(client);
    services.images.clear();
    tabReadiness.reset();
    this.marks.endScope();
  }

  /** Stopping a task can raise a notice on the spot; that one is served afterwards. */
  private schedule(): void {
    // Set even when a pass is running; that pass is then followed by one more, however many
    // notices came. So passes never nest, and each sees the state the one before it left.
    this.isNoticePending = true;
    if (this.isScheduling) return;
    this.isScheduling = true;
    try {
      while (this.isNoticePending && this.situation.alive) {
        this.isNoticePending = false;
        this.takeNotice();
      }
    } finally {
      // Without this, an error in a pass would leave the flag set, and every later notice would be
      // ignored.
      this.isScheduling = false;
    }
  }

  private takeNotice(): void {
    const { situation } = this;
    // Has to come before followValues(), which moves lastPermission on, and before the request
    // below, which is the one to be served at once.
    if (settledPermission(situation.values) && !this.lastPermission) this.manifests.hurry();
    this.followSelection();
    if (this.isFirstCheck) this.checkStartUp();
    this.manifests.request();
    this.scenes.prepareNextScene();
    this.followNetwork();
    for (const task of this.preparations.running) {
      // The person has opened a tab that is still being prepared. Its task is claimed, not
      // stopped, and its outcome is then recorded as a handoff.
      if (task.target === situation.selection) task.claim();
    }
    this.followValues();

    // Asked after the steps above, since followNetwork() may just have set or lifted the memory
    // pressure.
    const obstacles = situation.obstacles();
    if (obstacles.length > 0) this.holdBack(obstacles);
    else if (!this.startTimer.isPending) {
      // Reached only when no start is pending, so a stream of notices cannot keep pushing the
      // start back. Once it is quiet, further starts come without delay.
      this.startTimer.set(situation.quiet ? 0 : QUIET_MS, () => this.start());
    }
  }

  private followSelection(): void {
    const { selection } = this.situation;
    if (selection === this.lastSelection) return;
    this.lastSelection = selection;
    this.cancelStarts();
    this.manifests.cancel();
    for (const task of this.preparations.running) if (task.target !== selection) task.pause();
  }

  /** For how long the person has had a usable page and left it alone. */
  private restedMs(): number {
    const since = tabReadiness.usableSince(this.situation.selection);
    if (since === undefined) return 0;
    // Counts from whichever is later. Usable since 1000 and last touched at 1400, the page has
    // rested 200 ms at 1600.
    return this.setup.services.now() - Math.max(since, preloadRuntime.lastForegroundActionAt());
  }

  /**
   * Repeated with each notice until the situation first permits work. If the app was seen in the
   * background before that, the full quiet period is asked for, however long the page has been
   * usable.
   */
  private checkStartUp(): void {
    const { situation } = this;
    if (!situation.services.network.getSnapshot().foreground) this.beganInBackground = true;
    if (!situation.isPermitted()) return;
    this.isFirstCheck = false;
    const rested = this.restedMs();
    situation.quiet = !this.beganInBackground && rested >= QUIET_MS;

    const lack = this.beganInBackground ? 'foreground-resume' : 'quiet-period';
    const missing = situation.quiet ? [] : [lack];
    // Without a time, or with a time of 0, the duration is left out of the record.
    const ageOf = (time?: number) => (time ? { durationMs: situation.services.now() - time } : {});
    const target = situation.selection;
    record({ event: 'startup-quiet-check', durationMs: rested, missing });
    record({ event: 'startup-page-age', target, ...ageOf(tabReadiness.usableSince(target)) });
    record({ event: 'startup-action-age', ...ageOf(preloadRuntime.lastForegroundActionAt()) });
  }

  private followNetwork(): void {
    const { situation, marks, preparations } = this;
    const network = situation.services.network.getSnapshot();
    // The second condition keeps the release from being repeated with every notice while the
    // pressure lasts.
    if (network.memoryPressure && !situation.pressure) this.releasePressure();
    if (hasRecovered(this.lastNetwork, network)) {
      situation.pressure = false;
      this.scenes.recover();
      // Forgetting also clears the retry count, so a tab that had used up its retries gets new
      // ones. Tabs being prepared or on show keep their marks.
      for (const key of marks.marked) if (preparations.isAtRest(key)) marks.forget(key);
    }
    this.lastNetwork = network;
  }

  private followValues(): void {
    const { marks, preparations, lastValues: last, lastPermission } = this;
    const { values, client } = this.situation;
    if (values === last) return;
    const permission = settledPermission(values);
    this.lastValues = values;
    this.lastPermission = permission ?? lastPermission;

    if (values.language !== last.language) preparations.invalidate(['learning']);
    if (viewportKey(values) !== viewportKey(last)) {
      // Reopened, not forgotten: a new size lets the tab start again but gives it no further
      // retries.
      for (const key of marks.marked) if (preparations.isAtRest(key)) marks.reopen(key);
    }
    const hasMoved = values.location.snapshot.revision !== last.location.snapshot.revision;
    // The local lastPermission is the answer before this pass, the field the one after it. A first
    // answer, coming after undefined, is no change and discards nothing.
    if (hasMoved || (lastPermission !== undefined && this.lastPermission !== lastPermission)) {
      preparations.invalidate(['partner', 'dates']);
      discardUnconsumed(client, ({ queryKey }) => dependsOnLocation(queryKey));
    }
  }

  private start(): void {
    const { situation, preparations } = this;
    // Things may have changed between setting the timer and its end.
    if (!situation.isPermitted()) return;
    situation.quiet = true;
    this.scenes.prepareNextScene();
    // Paused tasks are still in the map, so they are continued here and startDue() does not start
    // a second one for them.
    for (const task of preparations.running) task.resume();
    preparations.startDue();
    const wait = preparations.msToNextRetry();
    // Goes through schedule(), so the obstacles are looked at again before the retry is sent.
    if (wait !== undefined) this.retryTimer.set(wait, () => this.schedule());
  }

  private cancelStarts(): void {
    this.situation.quiet = false;
    this.startTimer.clear();
    this.retryTimer.clear();
    this.scenes.interrupt();
  }

  private holdBack(obstacles: readonly string[]): void {
    // Has to be read before cancelStarts() sets it to false. Only the loss of a quiet state is
    // recorded, not each obstacle that follows.
    if (this.situation.quiet) record({ event: 'quiet-period-reset', missing: obstacles });
    this.cancelStarts();
    const hasAny = (...words: string[]) => words.some((word) => obstacles.includes(word));
    const interactions = preloadRuntime.foregroundInteractions();
    // A touch may be the one that opens the tab, so what is under way is let finish.
    const isTouchOnly = interactions > 0 && interactions === preloadRuntime.foregroundActions();
    for (const task of this.preparations.running) {
      // The gravest obstacle decides: in the background and offline at once, a task is stopped by
      // this first branch.
      if (hasAny('background', 'read-only', 'scope')) task.stop(true);
      else if (hasAny('offline', 'restricted', 'memory-pressure')) task.stop();
      else task.pause(isTouchOnly);
    }
  }

  private follow(target: TabTarget, { dataReady, mediaReady, missing }: TargetManifest): void {
    const { marks, preparations, scenes } = this;
    if (dataReady && mediaReady) {
      if (target !== this.situation.selection) scenes.offer(target);
      return;
    }
    scenes.withdraw(target);
    // It was whole, and has lost something since.
    if (missing.length > 0 || !marks.done.has(target) || !preparations.isAtRest(target)) return;
    marks.reopen(target);
    // Comes after reopen(), which would take the attempted mark away again. Lost pictures thus
    // wait for the retry delay and use up a retry, while lost data alone may be read again at the
    // next start.
    if (!mediaReady) preparations.retryLater(target);
    this.schedule();
  }

  private releasePressure(): void {
    const { client, services } = this.setup;
    // Set here as well because a memory warning can come without any change in the network
    // snapshot. followNetwork() lifts it on recovery.
    this.situation.pressure = true;
    this.scenes.release();
    for (const task of this.preparations.running) task.stop();
    discardUnconsumed(client);
    services.images.clear(true);
    record({ event: 'memory-pressure-release' });
  }
}

// Has the hidden scenes of prepared tabs mounted: one at a time, each in an idle moment, and the
// next only when the last is laid out or given up.
import { preloadRuntime } from '../../core/http/preloadRuntime';
import { type TabTarget, tabReadiness } from '../../navigation/readiness/tabReadiness';
import { discoverySections, QUIET_MS, type Situation } from './Situation';
import { Timer } from './Timer';

const LAYOUT_LIMIT_MS = 5000;

export class SceneQueue {
  private readonly ready = new Set<TabTarget>();
  private readonly requested = new Set<TabTarget>();
  private readonly timer = new Timer();
  /** What the pending timer waits for, if that may be over sooner than it. */
  private awaited = { partner: false, quiet: false };
  private inPreparation: TabTarget | null = null;
  private lastSceneAt: number | null = null;
  private locationDeadline: number | null = null;
  private cancelIdleStep: (() => void) | null = null;

  constructor(private readonly situation: Situation) {}

  /** The tab's data and pictures are there. */
  offer(target: TabTarget): void {
    this.ready.add(target);
    this.prepareNextScene();
  }

  /** They are not any more; the scenes behind it must not wait for it. */
  withdraw(target: TabTarget): void {
    if (this.ready.delete(target)) this.prepareNextScene();
  }

  readonly prepareNextScene = (): void => {
    const { situation, timer } = this;
    if (!situation.values.prepareScene || !situation.isPermitted()) return;
    if (this.inPreparation) {
      if (!tabReadiness.sceneReady(this.inPreparation)) {
        this.watch();
        return;
      }
      this.inPreparation = null;
      timer.clear();
    }
    const next = this.next();
    if (!next) return;

    const wait = this.partnerWait(next);
    const { partner, quiet } = this.awaited;
    if ((partner && wait === 0) || (quiet && situation.quiet)) timer.clear();
    if (timer.isPending || this.cancelIdleStep) return;
    this.arm(Math.max(wait, this.delay()), () => this.awaitIdle());
    this.awaited = { partner: wait > 0, quiet: !situation.quiet && this.lastSceneAt === null };
  };

  /** Calls off what has not begun. */
  interrupt(): void {
    this.cancelIdleStep?.();
    this.cancelIdleStep = null;
    this.timer.clear();
  }

  release(): void {
    this.interrupt();
    this.inPreparation = null;
    tabReadiness.releaseUnvisitedScenes();
  }

  /** Scenes that were given up or released may be asked for again. */
  recover(): void {
    for (const target of this.requested) {
      if (!tabReadiness.sceneReady(target)) this.requested.delete(target);
    }
  }

  private next(): TabTarget | undefined {
    const [section, otherSection] = discoverySections();
    const order: TabTarget[] = [section, 'chats', 'community', 'profile', 'learning', otherSection];
    return order.find(
      (target) => this.ready.has(target) && !this.requested.has(target) && this.isMissing(target),
    );
  }

  private isMissing(target: TabTarget): boolean {
    return !tabReadiness.sceneReady(target) && target !== this.situation.selection;
  }

  /** The deck is to be the first scene, but the location that it needs is known a little late. */
  private partnerWait(next: TabTarget): number {
    const { targets, values, services } = this.situation;
    const mayComeFirst =
      this.lastSceneAt === null &&
      next !== 'partner' &&
      tabReadiness.discoverySection() === 'partner' &&
      targets.includes('partner') &&
      this.isMissing('partner');
    if (!mayComeFirst) return 0;

    const { ready, permissionChecking, permissionGranted, state } = values.location.snapshot;
    const isSettled = ready && !permissionChecking && (!permissionGranted || state !== null);
    if (!isSettled) this.locationDeadline ??= services.now() + QUIET_MS;
    if (isSettled && !values.location.allowed) return 0;
    return this.msUntil(this.locationDeadline);
  }

  private delay(): number {
    if (!this.situation.quiet) return QUIET_MS;
    return this.msUntil(this.lastSceneAt === null ? null : this.lastSceneAt + QUIET_MS);
  }

  /** Never more than one pause, even after the clock was set back. */
  private msUntil(time: number | null): number {
    if (time === null) return 0;
    return Math.min(QUIET_MS, Math.max(0, time - this.situation.services.now()));
  }

  private arm(delayMs: number, fire: () => void): void {
    this.awaited = { partner: false, quiet: false };
    this.timer.set(delayMs, fire);
  }

  private awaitIdle(): void {
    const { situation } = this;
    if (!situation.isPermitted()) return;
    this.cancelIdleStep = situation.services.whenIdle(() => {
      this.cancelIdleStep = null;
      if (!situation.isPermitted()) return;
      if (situation.services.isInputQuiet()) this.requestNext();
      else this.arm(QUIET_MS, this.prepareNextScene);
    });
  }

  private requestNext(): void {
    const target = this.next();
    const manifest = target && tabReadiness.snapshot().targets.get(target);
    if (!target || !manifest?.dataReady || !manifest.mediaReady) return;
    this.requested.add(target);
    this.inPreparation = target;
    this.lastSceneAt = this.situation.services.now();
    tabReadiness.requestScene(target);
    preloadRuntime.record({ event: 'scene-prepare', target });
    this.situation.values.prepareScene?.(target);
    if (this.inPreparation) this.watch();
  }

  private watch(): void {
    if (this.timer.isPending) return;
    this.arm(LAYOUT_LIMIT_MS, () => {
      this.inPreparation = null;
      this.prepareNextScene();
    });
  }
}

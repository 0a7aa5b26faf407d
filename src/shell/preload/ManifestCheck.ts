/*
 * Inspects each tab of the situation with an inspect-only task and reports what it finds. A
 * request arms one timer, and requests made while it is pending are absorbed by it. When it fires,
 * each target is inspected on its own: its required images and its readiness are updated, then the
 * manifest goes to the log if it changed, and to the callback either way.
 */
import { preloadRuntime } from '../../core/http/preloadRuntime';
import {
  type TabTarget,
  type TargetManifest,
  tabReadiness,
} from '../../navigation/readiness/tabReadiness';
import { inspectTarget } from './recipes/preloadTarget';
import { QUIET_MS, type Situation } from './Situation';
import { Timer } from './Timer';
import { PreloadTask } from './task/PreloadTask';

/** Finds out, without the network, what each tab would show if it were opened now. */
export class ManifestCheck {
  private readonly timer = new Timer();
  private readonly recorded = new Map<TabTarget, string>();
  private atOnce = true;

  constructor(
    private readonly situation: Situation,
    private readonly onManifest: (target: TabTarget, manifest: TargetManifest) => void,
  ) {}

  /** However often it is asked for, a check is made at most every 300 ms. */
  readonly request = (): void => {
    const { situation, timer } = this;
    if (timer.isPending || !situation.isCurrent()) return;
    if (!situation.services.network.getSnapshot().foreground) return;
    timer.set(this.atOnce ? 0 : QUIET_MS, () => {
      for (const target of situation.targets) void this.inspect(target);
    });
    this.atOnce = false;
  };

  /** The next request is served without delay. */
  hurry(): void {
    // A pending timer has to go, because request() returns early while there is one and would not
    // use the new setting.
    this.timer.clear();
    this.atOnce = true;
  }

  cancel(): void {
    this.timer.clear();
  }

  private async inspect(target: TabTarget): Promise<void> {
    const { situation } = this;
    const { images } = situation.services;
    const task = new PreloadTask(target, situation.client, situation.isCurrent, {
      images,
      inspectOnly: true,
    });
    await inspectTarget(task, situation.context());
    // The inspection is asynchronous, so the situation may have ended meanwhile; its result is
    // then dropped.
    if (!situation.isCurrent()) return;
    images.setRequired(target, task.imageUrls);
    tabReadiness.track(target, () => task.status());
    const manifest = { ...task.status(), renderReady: tabReadiness.sceneReady(target) };
    this.record(target, manifest);
    this.onManifest(target, manifest);
  }

  private record(target: TabTarget, manifest: TargetManifest): void {
    // Compared as text, so a new object with the same content is not logged again.
    const text = JSON.stringify(manifest);
    if (this.recorded.get(target) === text) return;
    this.recorded.set(target, text);
    const { dataReady, mediaReady, renderReady, missing } = manifest;
    preloadRuntime.record({
      event: 'manifest',
      target,
      dataReady,
      mediaReady,
      renderReady,
      missing,
    });
  }
}

// What is known about every main tab: whether its page can be used, whether its data and pictures
// were fetched ahead, whether its hidden scene stands. Pages report, preloading and the tabs ask.

import { preloadRuntime } from '../../core/http/preloadRuntime';
import type { TabTarget } from '../../core/query/preloadLeases';
import { createListeners } from '../../core/state/store';

export type { TabTarget };

/** How far a tab's first screen has been prepared. */
export interface TargetManifest {
  readonly dataReady: boolean;
  readonly mediaReady: boolean;
  readonly renderReady: boolean;
  readonly refreshing: boolean;
  readonly degraded: boolean;
  readonly missing: readonly string[];
}

export interface ReadinessSnapshot {
  readonly allTabsReady: boolean;
  /** In the order of the configured targets. */
  readonly targets: ReadonlyMap<string, TargetManifest>;
}

const TARGETS: ReadonlySet<string> = new Set<TabTarget>([
  'partner',
  'dates',
  'chats',
  'community',
  'learning',
  'profile',
]);

const UNCHECKED: TargetManifest = {
  dataReady: false,
  mediaReady: false,
  renderReady: false,
  refreshing: false,
  degraded: false,
  missing: ['manifest-not-checked'],
};

/** The key as a target; the translation tab has a key but is never prepared. */
function asTarget(key: string): TabTarget | undefined {
  return TARGETS.has(key) ? (key as TabTarget) : undefined;
}

/** Whether a tab can be shown whole the moment somebody asks for it. */
export const isPrepared = ({
  dataReady,
  mediaReady,
  renderReady,
  degraded,
}: TargetManifest): boolean => dataReady && mediaReady && renderReady && !degraded;

function targetField(key: string) {
  const target = asTarget(key);
  return target ? { target } : {};
}

export class TabReadiness {
  /** When each usable page became usable. */
  private readonly usable = new Map<string, number>();
  private readonly selectedAt = new Map<string, number>();
  /** The selection for which a page was last reported usable. */
  private readonly reportedSelection = new Map<string, number>();
  private readonly preparedUntil = new Map<string, number>();
  private readonly readers = new Map<string, () => TargetManifest>();
  private readonly requestedScenes = new Set<string>();
  private readonly laidOutScenes = new Set<string>();
  private readonly sceneListeners = createListeners();
  private revision = 0;
  private configured: readonly string[] = [];
  private current = '';
  private section: 'partner' | 'dates' = 'partner';

  readonly subscribeScenes = this.sceneListeners.subscribe;

  readonly sceneRevision = (): number => this.revision;

  requestScene(key: string): void {
    if (this.requestedScenes.has(key)) return;
    this.requestedScenes.add(key);
    this.scenesChanged();
  }

  sceneRequested(key: string): boolean {
    return this.requestedScenes.has(key);
  }

  sceneReady(key: string): boolean {
    return this.laidOutScenes.has(key);
  }

  layoutScene(key: string): void {
    if (this.laidOutScenes.has(key)) return;
    this.laidOutScenes.add(key);
    this.scenesChanged();
    preloadRuntime.record({ event: 'scene-layout', ...targetField(key) });
    preloadRuntime.changed();
  }

  /** Lets go of the scenes that nobody has looked at. */
  releaseUnvisitedScenes(): void {
    for (const key of [...this.requestedScenes]) {
      if (this.selectedAt.has(key)) continue;
      this.requestedScenes.delete(key);
      this.laidOutScenes.delete(key);
    }
    this.scenesChanged();
  }

  configure(keys: readonly string[]): void {
    this.configured = [...keys];
  }

  track(key: string, reader: () => TargetManifest): void {
    this.readers.set(key, reader);
  }

  snapshot(): ReadinessSnapshot {
    const targets = new Map<string, TargetManifest>();
    for (const key of this.configured) {
      const manifest = this.readers.get(key)?.() ?? UNCHECKED;
      targets.set(key, { ...manifest, renderReady: this.laidOutScenes.has(key) });
    }
    const allTabsReady = targets.size > 0 && [...targets.values()].every(isPrepared);
    return { allTabsReady, targets };
  }

  prepare(key: string, until: number): void {
    this.preparedUntil.set(key, until);
  }

  prepared(key: string): boolean {
    return (this.preparedUntil.get(key) ?? 0) > Date.now();
  }

  invalidate(key: string): void {
    this.preparedUntil.delete(key);
    this.readers.delete(key);
  }

  select(key: string): void {
    if (key === this.current) return;
    this.current = key;
    if (key === 'partner' || key === 'dates') this.section = key;
    this.selectedAt.set(key, Date.now());
    const { dataReady, mediaReady, missing } = this.readers.get(key)?.() ?? UNCHECKED;
    preloadRuntime.record({
      event: 'entry',
      ...targetField(key),
      dataReady,
      mediaReady,
      renderReady: this.laidOutScenes.has(key),
      missing,
    });
    preloadRuntime.changed();
  }

  /** The key selected last, or the empty text. */
  selected(): string {
    return this.current;
  }

  discoverySection(): 'partner' | 'dates' {
    return this.section;
  }

  /** Takes the section of the discover tab that was stored at the last start. */
  restoreSection(stored: unknown): void {
    if (stored === 'dates') this.section = 'dates';
    else if (stored === 'users') this.section = 'partner';
  }

  ready(key: string): boolean {
    return this.usable.has(key);
  }

  /** Since when the person has had a usable page before them. */
  usableSince(key: string): number | undefined {
    const since = this.usable.get(key);
    return since === undefined ? undefined : Math.max(since, this.selectedAt.get(key) ?? 0);
  }

  /** Takes the word of a visible page. */
  report(key: string, ready: boolean): void {
    if (ready) this.reportUsable(key);
    else this.usable.delete(key);
    preloadRuntime.changed();
  }

  reset(): void {
    const kept = [this.usable, this.selectedAt, this.reportedSelection, this.preparedUntil];
    for (const map of [...kept, this.readers]) map.clear();
    this.requestedScenes.clear();
    this.laidOutScenes.clear();
    this.configured = [];
    this.current = '';
    this.section = 'partner';
    this.scenesChanged();
  }

  private reportUsable(key: string): void {
    const now = Date.now();
    const selectedAt = this.selectedAt.get(key);
    const isNew = !this.usable.has(key);
    if (isNew) this.usable.set(key, now);
    if (!isNew && this.reportedSelection.get(key) === selectedAt) return;
    const duration = selectedAt === undefined ? {} : { durationMs: now - selectedAt };
    preloadRuntime.record({ event: 'usable', ...targetField(key), ...duration });
    if (selectedAt !== undefined) this.reportedSelection.set(key, selectedAt);
  }

  private scenesChanged(): void {
    this.revision += 1;
    this.sceneListeners.notify();
  }
}

export const tabReadiness = new TabReadiness();

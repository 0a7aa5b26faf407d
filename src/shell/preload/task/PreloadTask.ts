// One attempt to prepare one tab. A recipe asks it for reads and pictures; it keeps a record of
// them, from which it can tell at any later time whether the tab could be shown at once.
import type { QueryClient } from '@tanstack/react-query';
import type { TabTarget, TargetManifest } from '../../../navigation/readiness/tabReadiness';
import { Dependencies } from './Dependencies';
import { Fetches } from './Fetches';
import { ImageDownloads, type TaskImageCache } from './ImageDownloads';
import { PreloadQueue } from './PreloadQueue';
import { PreloadSkipped } from './PreloadSkipped';
import { fetchingReads, inspectingReads, type QueryReads } from './queryReads';
import { TaskGate } from './TaskGate';

const LONGEST_FRESH_MS = 30_000;

interface PreloadTaskOptions {
  readonly images: TaskImageCache;
  readonly queue?: PreloadQueue;
  /** Called once, before the first thing is sent. */
  readonly onAttempt?: () => void;
  /** Looks into the caches and sends nothing. */
  readonly inspectOnly?: boolean;
  /** The account's session goes on, so that its pages may read for themselves. */
  readonly inScope?: () => boolean;
}

export class PreloadTask {
  readonly inspectOnly: boolean;
  readonly query: QueryReads['query'];
  readonly page: QueryReads['page'];

  private readonly gate: TaskGate;
  private readonly queue: PreloadQueue;
  private readonly dependencies: Dependencies;
  private readonly images: ImageDownloads;
  private readonly gaps = new Set<string>();
  private readonly watched: (() => boolean)[] = [];
  private activeResources = 0;

  constructor(
    readonly target: TabTarget,
    readonly client: QueryClient,
    allowed: () => boolean,
    options: PreloadTaskOptions,
  ) {
    const { queue = new PreloadQueue(), inspectOnly = false, inScope = () => true } = options;
    const dependencies = new Dependencies(client);
    const work = {
      isBusy: () => this.activeResources > 0 || images.isBusy() || fetches.isBusy(),
      isObserved: () => fetches.isObserved(),
      isOutdated: () => !dependencies.areUntouched() || dependencies.earliestEnd() <= Date.now(),
      cancel() {
        fetches.cancel();
        images.cancel();
      },
    };
    const gate = new TaskGate(target, allowed, work, options.onAttempt);
    const fetches: Fetches = new Fetches(client, gate, dependencies, inScope);
    const images: ImageDownloads = new ImageDownloads(options.images, gate, queue, inspectOnly);
    const reads = inspectOnly
      ? inspectingReads(client, dependencies)
      : fetchingReads(client, { gate, queue, fetches, dependencies });

    this.inspectOnly = inspectOnly;
    this.query = reads.query;
    this.page = reads.page;
    this.gate = gate;
    this.queue = queue;
    this.dependencies = dependencies;
    this.images = images;
  }

  /** Loads something that lives outside the query cache. */
  resource<Result>(load: () => Promise<Result>): Promise<Result> {
    return this.queue.run('data', async () => {
      await this.gate.whenReady();
      this.gate.attempt();
      this.activeResources += 1;
      try {
        return await load();
      } finally {
        this.activeResources -= 1;
      }
    });
  }

  /** Returns at once: pictures come while the reads go on. */
  image(url: string | null | undefined): void {
    if (url) this.images.add(url);
  }

  /** The data counts as ready only for as long as this holds. */
  watch(holds: () => boolean): void {
    this.watched.push(holds);
  }

  skip(reason: string): never {
    throw new PreloadSkipped(reason);
  }

  /** Notes what the data lacks. */
  partial(reason: string): void {
    this.gaps.add(reason);
  }

  pause(soft = false): void {
    this.gate.pause(soft);
  }

  resume(): void {
    this.gate.resume();
  }

  stop(forced = false): void {
    this.gate.stop(forced);
  }

  /** The person has opened the tab. */
  claim(): void {
    this.gate.claim();
  }

  bytes(count: number, estimated: boolean): void {
    this.gate.bytes(count, estimated);
  }

  record(event: string, fields?: object): void {
    this.gate.record(event, fields);
  }

  finishImages() {
    return this.images.finish();
  }

  status(): TargetManifest {
    const dataReady = this.dataReady && !this.signal.aborted;
    const mediaReady = this.images.areHeld();
    return {
      dataReady,
      mediaReady,
      renderReady: true,
      refreshing: this.dependencies.areRefreshing(),
      degraded: !dataReady || !mediaReady,
      missing: this.missing,
    };
  }

  get dataReady(): boolean {
    if (this.gaps.size > 0 || !this.watched.every((holds) => holds())) return false;
    return this.inspectOnly ? this.dependencies.areShowable() : this.dependencies.areUntouched();
  }

  get signal(): AbortSignal {
    return this.gate.signal;
  }

  get claimed(): boolean {
    return this.gate.claimed;
  }

  get paused(): boolean {
    return this.gate.suspended;
  }

  get hasAttempted(): boolean {
    return this.gate.attempted;
  }

  get missing(): string[] {
    return [...this.gaps];
  }

  get dataCompleted(): number {
    return this.dependencies.size;
  }

  get imageUrls(): string[] {
    return this.images.urls;
  }

  get freshUntil(): number {
    return Math.min(Date.now() + LONGEST_FRESH_MS, this.dependencies.earliestEnd());
  }
}

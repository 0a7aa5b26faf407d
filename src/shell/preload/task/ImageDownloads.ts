/*
 * Downloads a task's pictures through the media lane of the queue and remembers one outcome for
 * each address. A download first waits for the task's gate, then runs under its own abort
 * controller, so that a picture already on a screen can outlive the task that asked for it. In a
 * read-only task the cache is merely asked what it holds.
 */
import { ownTransfer } from '../../../core/http/preloadRuntime';
import type { PublicImageCache } from '../../../core/images/publicImageCache';
import type { PreloadQueue } from './PreloadQueue';
import type { TaskGate } from './TaskGate';

export type TaskImageCache = Pick<PublicImageCache, 'has' | 'prefetch'>;

/** The pictures of one task. One that fails is merely missing; it never fails the task. */
export class ImageDownloads {
  /**
   * Entries are never removed, so an address is tried once per task, even when it fails.
   */
  private readonly outcomes = new Map<string, Promise<boolean>>();
  /**
   * Holds only downloads that have begun; pictures still queued or waiting at the gate do not make
   * the task busy.
   */
  private readonly controllers = new Set<AbortController>();

  constructor(
    private readonly cache: TaskImageCache,
    private readonly gate: TaskGate,
    private readonly queue: PreloadQueue,
    private readonly inspectOnly: boolean,
  ) {}

  get urls(): string[] {
    return [...this.outcomes.keys()];
  }

  isBusy(): boolean {
    return this.controllers.size > 0;
  }

  /**
   * Asks the cache anew, since a picture may have left it after its download. Without any pictures
   * this is true.
   */
  areHeld(): boolean {
    return this.urls.every((url) => this.cache.has(url));
  }

  add(url: string): void {
    if (this.outcomes.has(url)) return;
    // The `catch` turns every rejection, an abort included, into a plain `false`, so `finish`
    // cannot reject because of a picture.
    const outcome = this.inspectOnly
      ? Promise.resolve(this.cache.has(url))
      : this.queue.run('media', () => this.download(url)).catch(() => false);
    this.outcomes.set(url, outcome);
  }

  async finish() {
    const { urls } = this;
    const arrived = await Promise.all(this.outcomes.values());
    // The addresses and outcomes are taken in the same turn and in insertion order, so the indexes
    // match. Pictures added during the wait are not counted.
    const complete = urls.filter((url, index) => arrived[index] && this.cache.has(url)).length;
    return { ready: complete === urls.length, complete, total: urls.length };
  }

  /**
   * Unlike `giveUp`, this aborts claimed pictures as well.
   */
  cancel(): void {
    for (const controller of this.controllers) controller.abort();
  }

  private async download(url: string): Promise<boolean> {
    const { gate } = this;
    await gate.whenReady();
    gate.attempt();

    let isShown = false;
    const isClaimed = () => isShown || gate.claimed;
    const controller = new AbortController();
    const giveUp = () => {
      if (!isClaimed()) controller.abort();
    };
    const disown = ownTransfer(controller.signal, {
      // A getter, because the claim can come while the transfer is already running.
      get claimed() {
        return isClaimed();
      },
      bytes: (count, estimated) => gate.bytes(count, estimated, isClaimed()),
    });
    this.controllers.add(controller);
    gate.signal.addEventListener('abort', giveUp);
    try {
      return await this.cache.prefetch(url, controller.signal, () => {
        if (!isShown) gate.record('image-claim');
        isShown = true;
      });
    } catch (failure) {
      // An abort of the whole task is no failure of the picture, so it is not recorded as one.
      if (gate.signal.aborted) throw failure;
      gate.record('image-failed');
      return false;
    } finally {
      this.controllers.delete(controller);
      gate.signal.removeEventListener('abort', giveUp);
      disown();
    }
  }
}

import {
  ADVERTISING_TIMEOUT_MS,
  type AdvertisingAd,
  type AdvertisingContext,
  type AdvertisingServing,
  type advertisingApi,
} from '../advertisingApi';
import type { Timing } from '../timing';

// Keeps the one advertisement that may be shown. Every invalidation starts a new generation; an
// answer, a timer or a picture event of an older one does nothing.

export interface AdvertisingSnapshot {
  readonly generation: number;
  /** "loading" and "ready" speak of the picture. */
  readonly status: 'placeholder' | 'loading' | 'ready';
  readonly ad: AdvertisingAd | null;
}

export const NO_ADVERTISEMENT: AdvertisingSnapshot = {
  generation: 0,
  status: 'placeholder',
  ad: null,
};

interface ConfigurationDependencies extends Timing {
  readonly current: typeof advertisingApi.current;
  readonly changed: (snapshot: AdvertisingSnapshot) => void;
}

const LONGEST_WINDOW_MS = 60_000;
const RETRY_MS = 60_000;

/** How long an answer holds; not a number when one of its times is none. */
function servingWindow({ server_time, valid_until, next_boundary }: AdvertisingServing): number {
  const boundary = next_boundary === null ? Number.POSITIVE_INFINITY : Date.parse(next_boundary);
  const end = Math.min(Date.parse(valid_until), boundary);
  return Math.min(end - Date.parse(server_time), LONGEST_WINDOW_MS);
}

export class AdvertisingConfiguration {
  private context: AdvertisingContext | null = null;
  private enabled = false;
  private request: AbortController | null = null;
  /** The one timer: the answer's watchdog, the end of the window, or the retry. */
  private cancelTimer: (() => void) | null = null;
  private deadline = 0;
  private serverTime = 0;
  private receivedAt = 0;
  private snapshot = NO_ADVERTISEMENT;

  constructor(private readonly dependencies: ConfigurationDependencies) {}

  getSnapshot(): AdvertisingSnapshot {
    return this.snapshot;
  }

  setContext(context: AdvertisingContext | null, allowed: boolean): void {
    const enabled = context !== null && allowed;
    if (enabled === this.enabled && JSON.stringify(context) === JSON.stringify(this.context))
      return;
    this.context = context && { ...context };
    this.enabled = enabled;
    this.refresh();
  }

  readonly refresh = (): void => {
    this.invalidate();
    if (this.enabled && this.context) void this.read({ ...this.context });
  };

  imageLoaded(generation: number): void {
    if (generation === this.snapshot.generation && this.snapshot.ad && this.isCurrent()) {
      this.publish({ ...this.snapshot, status: 'ready' });
    }
  }

  /** The slot stays empty until the window ends. */
  imageFailed(generation: number): void {
    if (generation === this.snapshot.generation) this.publish({ ...NO_ADVERTISEMENT, generation });
  }

  clickable(): AdvertisingAd | null {
    return this.snapshot.status === 'ready' && this.isCurrent() ? this.snapshot.ad : null;
  }

  estimatedServerTime(): string | null {
    if (!this.isCurrent()) return null;
    return new Date(this.serverTime + this.dependencies.now() - this.receivedAt).toISOString();
  }

  /** Stops everything; a later `setContext` starts it again. */
  dispose(): void {
    this.enabled = false;
    this.context = null;
    this.invalidate();
  }

  private async read(context: AdvertisingContext): Promise<void> {
    const { current, now } = this.dependencies;
    const { generation } = this.snapshot;
    const request = new AbortController();
    const startedAt = now();
    this.request = request;
    this.after(ADVERTISING_TIMEOUT_MS, () => {
      this.invalidate();
      this.after(RETRY_MS, this.refresh);
    });
    const serving = await current(context, request.signal).catch(() => null);
    if (generation !== this.snapshot.generation) return;
    this.request = null;

    // Counted from the moment the request left: a slow answer must not lengthen the window.
    const deadline = serving ? startedAt + servingWindow(serving) : 0;
    const ad = serving?.ad ?? null;
    if (!serving || !(deadline > now()) || (ad && ad.locale !== context.locale)) {
      return this.after(RETRY_MS, this.refresh);
    }
    this.deadline = deadline;
    this.serverTime = Date.parse(serving.server_time);
    this.receivedAt = now();
    this.after(deadline - now(), this.refresh);
    this.publish({ generation, status: ad ? 'loading' : 'placeholder', ad });
  }

  private isCurrent(): boolean {
    return this.enabled && this.dependencies.now() < this.deadline;
  }

  private after(ms: number, callback: () => void): void {
    this.cancelTimer?.();
    this.cancelTimer = this.dependencies.schedule(callback, ms);
  }

  private invalidate(): void {
    this.request?.abort();
    this.cancelTimer?.();
    this.request = this.cancelTimer = null;
    this.deadline = 0;
    this.publish({ ...NO_ADVERTISEMENT, generation: this.snapshot.generation + 1 });
  }

  private publish(snapshot: AdvertisingSnapshot): void {
    this.snapshot = snapshot;
    this.dependencies.changed(snapshot);
  }
}

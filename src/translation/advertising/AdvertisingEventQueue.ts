import {
  ADVERTISING_TIMEOUT_MS,
  type AdvertisingEvent,
  type AdvertisingEventsResult,
  type advertisingApi,
} from './advertisingApi';
import type { Timing } from './timing';

const MAX_ENTRIES = 200;
const MAX_AGE_MS = 86_400_000;
const MAX_ATTEMPTS = 6;
const BATCH_SIZE = 50;

const FINAL_REASONS: ReadonlySet<unknown> = new Set([
  'invalid_event',
  'invalid_token',
  'invalid_context',
  'event_too_old',
  'event_in_future',
  'outside_window',
  'event_conflict',
]);

interface EventQueueDependencies extends Timing {
  readonly send: typeof advertisingApi.events;
}

interface Entry {
  readonly event: AdvertisingEvent;
  readonly queuedAt: number;
  attempts: number;
  nextAt: number;
}

const backOff = (attempts: number) => Math.min(60_000, 1000 * 2 ** (attempts - 1));

function inWireOrder(record: AdvertisingEvent): AdvertisingEvent {
  const { id, visit_id, sequence, kind, occurred_at, impression_token, click_id, click_token } =
    record;
  return {
    id,
    visit_id,
    sequence,
    kind,
    occurred_at,
    impression_token,
    ...(click_id ? { click_id } : null),
    ...(click_token ? { click_token } : null),
  };
}

/** The events that the server has settled, one way or the other. */
function settledIds({ accepted, rejected }: AdvertisingEventsResult): ReadonlySet<string> {
  if (!Array.isArray(accepted) || !Array.isArray(rejected)) return new Set();
  const refused = rejected.filter((item) => FINAL_REASONS.has(item?.reason));
  return new Set([...accepted, ...refused.map((item) => item.id)]);
}

/** Uploads events in batches, one request at a time. It lives in memory and fails silently. */
export class AdvertisingEventQueue {
  private entries: Entry[] = [];
  private enabled = false;
  private cancelTimer: (() => void) | null = null;
  /** The send in flight. A stop drops it, which is how its late answer is told from a wanted one. */
  private active: { readonly cancel: (reason: string) => void } | null = null;

  constructor(private readonly dependencies: EventQueueDependencies) {}

  enqueue(record: AdvertisingEvent): void {
    this.prune();
    if (this.entries.length >= MAX_ENTRIES) return;
    if (this.entries.some(({ event }) => event.id === record.id)) return;
    const now = this.dependencies.now();
    this.entries.push({ event: inWireOrder(record), queuedAt: now, attempts: 0, nextAt: now });
    this.plan();
  }

  setEnabled(enabled: boolean): void {
    if (enabled === this.enabled) return;
    this.enabled = enabled;
    if (enabled) this.plan();
    else this.stop();
  }

  clear(): void {
    this.stop();
    this.entries = [];
  }

  private prune(): void {
    const now = this.dependencies.now();
    this.entries = this.entries.filter(
      ({ queuedAt, attempts }) => now - queuedAt < MAX_AGE_MS && attempts < MAX_ATTEMPTS,
    );
  }

  private plan(): void {
    this.prune();
    if (!this.enabled || this.active || this.entries.length === 0) return;
    const { now, schedule } = this.dependencies;
    const due = Math.min(...this.entries.map(({ nextAt }) => nextAt));
    this.cancelTimer?.();
    this.cancelTimer = schedule(() => void this.flush(), Math.max(0, due - now()));
  }

  private async flush(): Promise<void> {
    this.prune();
    if (!this.enabled || this.active) return;
    const { now, schedule, send } = this.dependencies;
    const batch = this.entries.filter(({ nextAt }) => nextAt <= now()).slice(0, BATCH_SIZE);
    if (batch.length === 0) return this.plan();

    // Before the send, so that whatever it does not settle waits its turn.
    for (const entry of batch) {
      entry.attempts += 1;
      entry.nextAt = now() + backOff(entry.attempts);
    }
    const request = new AbortController();
    const sending = { cancel: (_reason: string) => {} };
    const cancelled = new Promise<never>((_, reject) => {
      sending.cancel = (reason) => {
        request.abort();
        reject(new Error(reason));
      };
    });
    this.active = sending;
    const cancelTimeout = schedule(
      () => sending.cancel('Advertising event timeout'),
      ADVERTISING_TIMEOUT_MS,
    );
    try {
      const events = batch.map(({ event }) => event);
      const result = await Promise.race([send(events, request.signal), cancelled]);
      if (this.active !== sending) return;
      const settled = settledIds(result);
      this.entries = this.entries.filter(
        (entry) => !(batch.includes(entry) && settled.has(entry.event.id)),
      );
    } catch {
      // The entries stay, and go out again after their back-off.
    } finally {
      cancelTimeout();
      if (this.active === sending) {
        this.active = null;
        this.plan();
      }
    }
  }

  private stop(): void {
    this.cancelTimer?.();
    this.active?.cancel('Advertising event cancelled');
    this.cancelTimer = this.active = null;
  }
}

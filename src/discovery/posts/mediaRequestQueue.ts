// Pictures that somebody looks at go before those that are only loaded ahead: the latter are capped,
// and never take the last free slot.
import type { LoadPriority } from '../../social/queries/SocialLoadScope';

const RANK: Readonly<Record<LoadPriority, number>> = { critical: 2, visible: 1, prefetch: 0 };
const COMMUNITY_LIMITS = { running: 6, prefetching: 4 };
const SLOW = { durationMs: 1500, bytesPerSecond: 98_304, inARow: 2, lastsMs: 30_000, running: 2 };

interface Waiting {
  readonly priority: () => LoadPriority;
  readonly start: () => void;
}

interface MediaRequestQueue {
  <Result>(
    task: () => Promise<Result>,
    signal?: AbortSignal,
    priority?: LoadPriority | (() => LoadPriority),
  ): Promise<Result>;
  /** Asks the waiting requests for their priorities again, and starts what the limits allow. */
  reschedule(): void;
  setCommunityActive(active: boolean): void;
  recordTransfer(bytes: number, durationMs: number): void;
}

const cancelled = () => Object.assign(new Error('Media request cancelled'), { name: 'AbortError' });

export function createMediaRequestQueue(baseConcurrency = 3): MediaRequestQueue {
  const baseLimits = { running: baseConcurrency, prefetching: 1 };
  const waiting = new Set<Waiting>();
  let limits = baseLimits;
  let running = 0;
  let prefetching = 0;
  let slowUntil = 0;
  let slowInARow = 0;

  function next(): Waiting | undefined {
    const isSlow = Date.now() < slowUntil;
    const runLimit = isSlow ? Math.min(SLOW.running, limits.running) : limits.running;
    if (running >= runLimit) return undefined;
    const mayPrefetch =
      prefetching < (isSlow ? 1 : limits.prefetching) && running < Math.max(1, runLimit - 1);
    const [first] = [...waiting].sort(
      (one, other) => RANK[other.priority()] - RANK[one.priority()],
    );
    return first?.priority() === 'prefetch' && !mayPrefetch ? undefined : first;
  }

  function reschedule(): void {
    for (let entry = next(); entry; entry = next()) {
      waiting.delete(entry);
      entry.start();
    }
  }

  /** Resolves with what frees the slot. */
  function slot(priority: Waiting['priority'], signal?: AbortSignal): Promise<() => void> {
    return new Promise((resolve, reject) => {
      if (signal?.aborted) return reject(cancelled());
      const abort = () => {
        waiting.delete(entry);
        reject(cancelled());
      };
      const start = () => {
        signal?.removeEventListener('abort', abort);
        if (signal?.aborted) return reject(cancelled());
        const asPrefetch = priority() === 'prefetch' ? 1 : 0;
        running += 1;
        prefetching += asPrefetch;
        resolve(() => {
          running -= 1;
          prefetching -= asPrefetch;
          reschedule();
        });
      };
      const entry = { priority, start };
      waiting.add(entry);
      signal?.addEventListener('abort', abort, { once: true });
      reschedule();
    });
  }

  async function run<Result>(
    task: () => Promise<Result>,
    signal?: AbortSignal,
    priority: LoadPriority | (() => LoadPriority) = 'visible',
  ): Promise<Result> {
    const release = await slot(typeof priority === 'function' ? priority : () => priority, signal);
    try {
      return await task();
    } finally {
      release();
    }
  }

  return Object.assign(run, {
    reschedule,
    setCommunityActive(active: boolean) {
      limits = active ? COMMUNITY_LIMITS : baseLimits;
      reschedule();
    },
    recordTransfer(bytes: number, durationMs: number) {
      const speed = (bytes / Math.max(1, durationMs)) * 1000;
      const isSlow = durationMs >= SLOW.durationMs && speed < SLOW.bytesPerSecond;
      slowInARow = isSlow ? slowInARow + 1 : 0;
      if (slowInARow < SLOW.inARow) return;
      slowInARow = 0;
      slowUntil = Date.now() + SLOW.lastsMs;
    },
  });
}

export const readSocialMedia = createMediaRequestQueue();

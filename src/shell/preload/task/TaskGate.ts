// Whether a task may take its next step. A paused task waits here; a stopped one is refused. A
// claimed task is stopped too, but what it has under way goes on, for the screen that wants it.
import { preloadRuntime, type TransferOwner } from '../../../core/http/preloadRuntime';
import type { PreloadLease, TabTarget } from '../../../core/query/preloadLeases';

interface Continuation {
  readonly promise: Promise<void>;
  resolve(): void;
  reject(reason: Error): void;
}

function createContinuation(): Continuation {
  let settlers = { resolve: () => {}, reject: (_reason: Error) => {} };
  const promise = new Promise<void>((resolve, reject) => {
    settlers = { resolve, reject };
  });
  return { promise, ...settlers };
}

const deferred = () => new Error('Preload deferred');

/** What the task's steps have under way. */
interface WorkInFlight {
  isBusy(): boolean;
  /** A visible screen waits for one of the reads. */
  isObserved(): boolean;
  /** Something read before a pause no longer holds. */
  isOutdated(): boolean;
  cancel(): void;
}

export class TaskGate implements PreloadLease, TransferOwner {
  claimed = false;
  suspended = false;
  attempted = false;
  private stopped = false;
  private continuation: Continuation | null = null;
  private readonly controller = new AbortController();
  readonly signal = this.controller.signal;

  constructor(
    readonly target: TabTarget,
    private readonly allowed: () => boolean,
    private readonly work: WorkInFlight,
    private readonly onAttempt?: () => void,
  ) {}

  /** Resolves when the next step may be taken, and fails when it never will. */
  async whenReady(): Promise<void> {
    if (!this.stopped && !this.allowed()) this.pause();
    if (this.suspended && !this.stopped) {
      this.continuation ??= createContinuation();
      await this.continuation.promise;
    }
    this.check();
  }

  /** Comes just before anything is sent. */
  attempt(): void {
    this.check();
    if (this.attempted) return;
    this.attempted = true;
    this.onAttempt?.();
  }

  /** A soft pause lets transfers finish; a hard one gives up a task that has any. */
  pause(soft = false): void {
    if (this.stopped || this.suspended) return;
    if (!soft && this.work.isBusy()) {
      this.stop();
      return;
    }
    this.suspended = true;
    this.record('pause');
  }

  resume(): void {
    if (this.stopped || !this.suspended || !this.allowed()) return;
    if (this.work.isOutdated()) {
      this.record('paused-result-expired');
      this.stop();
      return;
    }
    this.suspended = false;
    this.record('resume');
    this.continuation?.resolve();
    this.continuation = null;
  }

  claim(): void {
    if (this.claimed) return;
    this.claimed = true;
    this.refuseSteps();
    this.suspended = false;
    this.record('claim');
  }

  stop(forced = false): void {
    if (!forced && this.work.isObserved()) this.claim();
    this.refuseSteps();
    if (this.claimed && !forced) return;
    if (forced) this.work.cancel();
    this.controller.abort();
  }

  bytes(count: number, estimated: boolean, consumed = this.claimed): void {
    this.record(consumed ? 'consumed-bytes' : 'bytes', { bytes: count, estimated });
  }

  record(event: string, fields?: object): void {
    preloadRuntime.record({ event, target: this.target, ...fields });
  }

  private check(): void {
    if (this.stopped || !this.allowed()) throw deferred();
  }

  private refuseSteps(): void {
    this.stopped = true;
    this.continuation?.reject(deferred());
    this.continuation = null;
  }
}

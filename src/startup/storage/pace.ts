// Long work runs in short stretches, so that a tap never waits for it. The turns come from idle
// callbacks rather than timers: Android stops the timers of an app that has left the foreground,
// and that is when most is saved.
import { yieldForStartupWork } from '../../core/images/yieldForStartupWork';

/** Called between two pieces of long work; waits for the interface once a stretch was long enough. */
export type Pace = () => Promise<void>;

const STRETCH_MS = 8;

export function createPace(
  stretchMs = STRETCH_MS,
  giveWay: () => Promise<void> = yieldForStartupWork,
  now: () => number = () => performance.now(),
): Pace {
  let started = now();
  return async () => {
    if (now() - started < stretchMs) return;
    await giveWay();
    started = now();
  };
}

/** An app that is starting may not be idle for seconds, and what it waits for has less time. */
export function createUrgentPace(): Pace {
  return createPace(STRETCH_MS, () => new Promise((resolve) => setTimeout(resolve, 0)));
}

const urgent = new Set<Promise<unknown>>();

/** Runs work that the first screen waits for; work at a patient pace rests until it has ended. */
export async function runFirst<Result>(work: () => Promise<Result>): Promise<Result> {
  const running = work();
  urgent.add(running);
  try {
    return await running;
  } finally {
    urgent.delete(running);
  }
}

export function createPatientPace(giveWay: () => Promise<void> = yieldForStartupWork): Pace {
  const pace = createPace(STRETCH_MS, giveWay);
  return async () => {
    while (urgent.size > 0) await Promise.allSettled(urgent);
    await pace();
  };
}

/** Fails as soon as the save is ended: an idle moment may be further away than a card can wait. */
export function yieldUnless(signal: AbortSignal): Promise<void> {
  return new Promise((resolve, reject) => {
    function done(): void {
      signal.removeEventListener('abort', done);
      if (signal.aborted) reject(new Error('Snapshot superseded'));
      else resolve();
    }
    signal.addEventListener('abort', done);
    if (signal.aborted) done();
    else void yieldForStartupWork().then(done);
  });
}

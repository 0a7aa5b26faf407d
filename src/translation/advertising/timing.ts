export interface Timing {
  /** Milliseconds that setting the phone's clock does not move. */
  readonly now: () => number;
  /** A one-shot timer; gives the function that cancels it. */
  readonly schedule: (callback: () => void, ms: number) => () => void;
}

export const monotonicTiming: Timing = {
  now: () => performance.now(),
  schedule(callback, ms) {
    const timer = setTimeout(callback, ms);
    return () => clearTimeout(timer);
  },
};

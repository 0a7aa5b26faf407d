import { useCallback, useRef, useState } from 'react';
import { useLatest } from '../../core/state/useLatest';
import { useLoadingDelay } from '../playback/useLoadingDelay';

const SLOW_MS = 8000;

type OperationFeedback = {
  busy: boolean;
  /** The wait is long enough to be worth a spinner. */
  showIndicator: boolean;
  /** The wait is long enough to need a word. */
  slow: boolean;
  /** Runs one task at a time; a call while busy does nothing and gives undefined. */
  run: <Result>(task: () => Result | Promise<Result>) => Promise<Result | undefined>;
};

export function useOperationFeedback(loading = false): OperationFeedback {
  const [running, setRunning] = useState(false);
  // The flags that `run` asks: a second press of the same moment comes before any render.
  const inFlight = useRef(false);
  const isLoading = useLatest(loading);

  const busy = loading || running;
  const showIndicator = useLoadingDelay(busy);
  const slow = useLoadingDelay(busy, SLOW_MS);

  const run = useCallback(
    async <Result>(task: () => Result | Promise<Result>): Promise<Result | undefined> => {
      if (inFlight.current || isLoading.current) return undefined;
      inFlight.current = true;
      setRunning(true);
      try {
        return await task();
      } finally {
        inFlight.current = false;
        setRunning(false);
      }
    },
    [],
  );

  return { busy, showIndicator, slow, run };
}

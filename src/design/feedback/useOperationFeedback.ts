import { useCallback, useEffect, useRef, useState } from 'react';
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
  const [slow, setSlow] = useState(false);
  // The flags that `run` asks: a second press of the same moment comes before any render.
  const inFlight = useRef(false);
  const isLoading = useLatest(loading);

  const busy = loading || running;
  const showIndicator = useLoadingDelay(busy);

  useEffect(() => {
    if (!busy) return undefined;
    const timer = setTimeout(() => setSlow(true), SLOW_MS);
    return () => {
      clearTimeout(timer);
      setSlow(false);
    };
  }, [busy]);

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

  return { busy, showIndicator, slow: busy && slow, run };
}

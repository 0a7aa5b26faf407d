import { useLayoutEffect, useState } from 'react';

export const LOADING_INDICATOR_DELAY_MS = 400;

/** True once a wait has lasted long enough that showing it helps more than it flickers. */
export function useLoadingDelay(waiting: boolean, delayMs = LOADING_INDICATOR_DELAY_MS): boolean {
  const [due, setDue] = useState(false);
  useLayoutEffect(() => {
    setDue(false);
    if (!waiting) return;
    const timer = setTimeout(() => setDue(true), delayMs);
    return () => clearTimeout(timer);
  }, [waiting, delayMs]);
  return waiting && due;
}

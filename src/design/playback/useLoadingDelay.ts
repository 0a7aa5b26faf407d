import { useLayoutEffect, useState } from 'react';

export const LOADING_INDICATOR_DELAY_MS = 400;

/** True once a wait has lasted long enough that showing it helps more than it flickers. */
export function useLoadingDelay(waiting: boolean): boolean {
  const [due, setDue] = useState(false);
  useLayoutEffect(() => {
    setDue(false);
    if (!waiting) return;
    const timer = setTimeout(() => setDue(true), LOADING_INDICATOR_DELAY_MS);
    return () => clearTimeout(timer);
  }, [waiting]);
  return waiting && due;
}

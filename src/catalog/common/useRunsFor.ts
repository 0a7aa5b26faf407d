import { useEffect, useEffectEvent } from 'react';

/** Ends what is running after so long. Turning it off earlier, or leaving, calls the end off. */
export function useRunsFor(milliseconds: number, running: boolean, end: () => void): void {
  const finish = useEffectEvent(end);
  useEffect(() => {
    if (!running) return undefined;
    const timer = setTimeout(() => finish(), milliseconds);
    return () => clearTimeout(timer);
  }, [running, milliseconds]);
}

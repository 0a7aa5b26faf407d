import { useEffect, useEffectEvent } from 'react';

const STEP_MS = 900;

/** Ends what runs after a moment; turning it off, or leaving, calls that off. */
export function useSimulatedStep(running: boolean, end: () => void): void {
  const finish = useEffectEvent(end);
  useEffect(() => {
    if (!running) return undefined;
    const timer = setTimeout(() => finish(), STEP_MS);
    return () => clearTimeout(timer);
  }, [running]);
}

import { useCallback, useEffect, useRef } from 'react';

/** Runs `step` after so many milliseconds; what it returns calls that off. */
export type Later = (milliseconds: number, step: () => void) => () => void;

/** Delayed steps that end with the component. */
export function useLater(): Later {
  const waiting = useRef(new Set<ReturnType<typeof setTimeout>>());
  useEffect(() => {
    const timers = waiting.current;
    return () => {
      for (const timer of timers) clearTimeout(timer);
      timers.clear();
    };
  }, []);
  return useCallback((milliseconds, step) => {
    const timer = setTimeout(() => {
      waiting.current.delete(timer);
      step();
    }, milliseconds);
    waiting.current.add(timer);
    return () => {
      waiting.current.delete(timer);
      clearTimeout(timer);
    };
  }, []);
}

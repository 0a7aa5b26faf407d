import { useCallback, useEffect, useRef } from 'react';

/** Settles after so long with true, or with false at once when the component goes. */
type Pause = (milliseconds: number) => Promise<boolean>;

/** The time that a simulated save takes. */
export function usePause(): Pause {
  const waiting = useRef(new Set<(lasted: boolean) => void>());
  useEffect(() => {
    const pauses = waiting.current;
    return () => {
      for (const end of pauses) end(false);
    };
  }, []);
  return useCallback(
    (milliseconds) =>
      new Promise((resolve) => {
        const end = (lasted: boolean) => {
          clearTimeout(timer);
          waiting.current.delete(end);
          resolve(lasted);
        };
        const timer = setTimeout(end, milliseconds, true);
        waiting.current.add(end);
      }),
    [],
  );
}

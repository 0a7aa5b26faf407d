import { useEffect, useReducer } from 'react';

const LONGEST_WAIT_MS = 3_600_000;

/** Draws the caller again when the moment has come. A moment that is past, or no number, never does. */
export function useRedrawAt(moment: number): void {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const isAhead = moment > Date.now();
  useEffect(() => {
    if (!isAhead) return undefined;
    let timer: ReturnType<typeof setTimeout> | undefined;
    // A timer may come a little early, and a far moment takes several.
    function check(): void {
      const left = moment - Date.now();
      if (left > 0) timer = setTimeout(check, Math.min(left, LONGEST_WAIT_MS));
      else redraw();
    }
    check();
    return () => clearTimeout(timer);
  }, [moment, isAhead]);
}

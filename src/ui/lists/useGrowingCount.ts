import { startTransition, useEffect, useState } from 'react';

/**
 * How many of `total` rows to draw: `step` more with every frame, so that a page of heavy rows does
 * not stop the screen. It stays a step ahead, so that a row added at the top pushes none out.
 */
export function useGrowingCount(total: number, step: number, atOnce: boolean): number {
  const [count, setCount] = useState(step);
  if (atOnce && count < total) setCount(total);
  useEffect(() => {
    if (total === 0 || count >= total + step) return undefined;
    const frame = requestAnimationFrame(() => startTransition(() => setCount(count + step)));
    return () => cancelAnimationFrame(frame);
  }, [count, total, step]);
  return count;
}

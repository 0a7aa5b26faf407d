import { useEffect, useState } from 'react';
import { isReduceMotionEnabled, onReduceMotionChange } from '../../platform/accessibility';

/** Calm until the system has answered: a movement that stops at once would be worse than none. */
export function useCalm(): boolean {
  const [calm, setCalm] = useState(true);
  useEffect(() => {
    let current = true;
    const stopListening = onReduceMotionChange(setCalm);
    isReduceMotionEnabled().then(
      (reduced) => {
        if (current) setCalm(reduced);
      },
      () => {},
    );
    return () => {
      current = false;
      stopListening();
    };
  }, []);
  return calm;
}

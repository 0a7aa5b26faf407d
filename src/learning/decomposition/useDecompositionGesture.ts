import { useLayoutEffect, useRef, useState } from 'react';
import { createPressTracker, type PressTracker } from './pressTracker';

export { DECOMPOSITION_DOUBLE_PRESS_MS } from './pressTracker';

/** Tells single taps from double taps and long presses. A change of either argument drops a tap. */
export function useDecompositionGesture(resetKey: string, enabled = true): PressTracker {
  const isEnabled = useRef(enabled);
  const [tracker] = useState(() => createPressTracker(() => isEnabled.current));
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new key ends what was pending.
  useLayoutEffect(() => {
    isEnabled.current = enabled;
    return tracker.cancel;
  }, [tracker, resetKey, enabled]);
  return tracker;
}

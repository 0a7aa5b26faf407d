import { useEffect, useEffectEvent } from 'react';
import { onBackPress } from '../../platform/backHandler';

/**
 * Gives the phone's back button to `step` while the component is there. The newest component is
 * asked first, so the handler registers once: a new one at each change would push ahead of those
 * of the layers above. Decide inside `step` what to close; it always sees the current state.
 */
export function useBackStep(step: () => void): void {
  const takeStep = useEffectEvent(step);
  useEffect(
    () =>
      onBackPress(() => {
        takeStep();
        return true;
      }),
    [],
  );
}

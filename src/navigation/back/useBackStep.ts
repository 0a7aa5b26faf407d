import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';
import { onBackPress } from '../../platform/backHandler';

/**
 * Gives the phone's back button to `step` while the component is there and its screen is focused;
 * a step that answers false passes the press on. The newest component is asked first, so the
 * handler registers once: a new one at each change would push ahead of those of the layers above.
 * Decide inside `step` what to close; it always sees the current state.
 */
export function useBackStep(step: () => unknown, enabled = true): void {
  const screen = useContext(NavigationContext);
  const takeStep = useEffectEvent(() => (screen?.isFocused() ?? true) && step() !== false);
  useEffect(() => (enabled ? onBackPress(() => takeStep()) : undefined), [enabled]);
}

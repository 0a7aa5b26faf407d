// As on the phone, the movement runs beside the script's thread, which has the app to start.
import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { useReducedMotion } from '../../ui/overlays/useReducedMotion';
import { BREATH_MS, type BreathingViewProps } from './breath';

/** Views that begin together keep in step by the page's clock, so they share nothing. */
export type Breath = null;

const SINE_IN_OUT = 'cubic-bezier(0.37, 0, 0.63, 1)';

export const useBreath = (): Breath => null;

export function BreathingView({ breath: _, full, ...rest }: BreathingViewProps<Breath>) {
  const { translateY = 0, scaleX = 1, opacity = 1 } = full;
  const calm = useReducedMotion() ?? true;
  const view = useRef<View>(null);
  useEffect(() => {
    if (calm || !(view.current instanceof HTMLElement)) return undefined;
    const movement = view.current.animate(
      { opacity, transform: `translateY(${translateY}px) scaleX(${scaleX})` },
      { duration: BREATH_MS, easing: SINE_IN_OUT, direction: 'alternate', iterations: Infinity },
    );
    return () => movement.cancel();
  }, [calm, translateY, scaleX, opacity]);
  return <View ref={view} {...rest} />;
}

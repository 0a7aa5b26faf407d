/*
 * Drives pulsing views from one animated value: the hook owns the value and its loop, and each
 * view turns it into movement, width and opacity. Views given the same value therefore move in
 * step.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { BACKGROUND_ANIMATION } from '../../design/playback/playbackMotion';
import { useReducedMotion } from '../../ui/overlays/useReducedMotion';
import { BREATH_MS, type BreathingViewProps } from './breath';

export type Breath = Animated.Value;

/** A value that goes from 0 to 1 and back without end, or rests at 0 for those who want calm. */
export function useBreath(): Breath {
  const [breath] = useState(() => new Animated.Value(0));
  // Until the setting is known it counts as calm, so nothing moves too early for those who want
  // none.
  const calm = useReducedMotion() ?? true;

  useEffect(() => {
    breath.setValue(0);
    if (calm) return undefined;
    const turn = (toValue: number) =>
      Animated.timing(breath, {
        ...BACKGROUND_ANIMATION,
        toValue,
        duration: BREATH_MS,
        easing: Easing.inOut(Easing.sin),
      });
    const loop = Animated.loop(Animated.sequence([turn(1), turn(0)]));
    loop.start();
    return () => loop.stop();
  }, [breath, calm]);

  return breath;
}

export function BreathingView({ breath, full, style, ...rest }: BreathingViewProps<Breath>) {
  // What "full" leaves out keeps its resting value: with translateY 10 alone, a breath of 0.5
  // moves the view by 5 and leaves scaleX and opacity at 1.
  const { translateY = 0, scaleX = 1, opacity = 1 } = full;
  const between = (from: number, to: number) =>
    breath.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
  const transform = [{ translateY: between(0, translateY) }, { scaleX: between(1, scaleX) }];
  return <Animated.View {...rest} style={[style, { opacity: between(1, opacity), transform }]} />;
}

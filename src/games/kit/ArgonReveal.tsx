import { type Ref, useEffect, useState } from 'react';
import { Animated, Easing, type View, type ViewProps } from 'react-native';
import { BACKGROUND_ANIMATION } from '../../design/playback/playbackMotion';
import { useReducedMotion } from '../../ui/overlays/useReducedMotion';

const POP = { ...BACKGROUND_ANIMATION, duration: 220, easing: Easing.bezier(0.16, 1, 0.3, 1) };
const SWING = {
  ...BACKGROUND_ANIMATION,
  duration: 76,
  easing: Easing.bezier(0.36, 0.07, 0.19, 0.97),
};

interface Props extends ViewProps {
  readonly ref?: Ref<View>;
  readonly popIn?: boolean;
  /** Shakes each time it turns true. */
  readonly shake?: boolean;
}

export function ArgonReveal({ popIn = true, shake = false, style, ...rest }: Props) {
  const reduced = useReducedMotion();
  const [{ reveal, shift, motion }] = useState(() => {
    const reveal = new Animated.Value(popIn ? 0 : 1);
    const shift = new Animated.Value(0);
    const from = (first: number, last: number) =>
      reveal.interpolate({ inputRange: [0, 1], outputRange: [first, last] });
    const transform = [{ translateX: shift }, { scale: from(0.94, 1) }, { translateY: from(8, 0) }];
    return { reveal, shift, motion: { opacity: reveal, transform } };
  });

  useEffect(() => {
    if (!popIn || reduced) return reveal.setValue(1);
    if (reduced === null) return;
    const pop = Animated.timing(reveal, { ...POP, toValue: 1 });
    pop.start();
    return () => pop.stop();
  }, [popIn, reduced, reveal]);

  useEffect(() => {
    shift.setValue(0);
    if (!shake || reduced !== false) return;
    const swings = Animated.sequence(
      [-6, 6, -4, 4, 0].map((toValue) => Animated.timing(shift, { ...SWING, toValue })),
    );
    swings.start();
    return () => swings.stop();
  }, [shake, reduced, shift]);

  return <Animated.View {...rest} style={[style, motion]} />;
}

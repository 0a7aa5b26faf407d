import { type Ref, useEffect, useState } from 'react';
import { Animated, Easing, type View, type ViewProps } from 'react-native';
import { BACKGROUND_ANIMATION } from '../../design/playback/playbackMotion';
import { isReduceMotionEnabled, onReduceMotionChange } from '../../platform/accessibility';

const POP = { ...BACKGROUND_ANIMATION, duration: 220, easing: Easing.bezier(0.16, 1, 0.3, 1) };
const SWING = {
  ...BACKGROUND_ANIMATION,
  duration: 76,
  easing: Easing.bezier(0.36, 0.07, 0.19, 0.97),
};

/** Runs the motion once the system has said that it may; else, and when it objects later, rests. */
function moveIfAllowed(motion: Animated.CompositeAnimation, rest: () => void): () => void {
  let wanted = true;
  const calm = () => {
    if (!wanted) return;
    wanted = false;
    motion.stop();
    rest();
  };
  isReduceMotionEnabled().then((reduced) => (reduced ? calm() : wanted && motion.start()), calm);
  const unfollow = onReduceMotionChange((reduced) => reduced && calm());
  return () => {
    wanted = false;
    motion.stop();
    unfollow();
  };
}

interface Props extends ViewProps {
  readonly ref?: Ref<View>;
  readonly popIn?: boolean;
  /** Shakes each time it turns true. */
  readonly shake?: boolean;
}

export function ArgonReveal({ popIn = true, shake = false, style, ...rest }: Props) {
  const [{ reveal, shift, motion }] = useState(() => {
    const reveal = new Animated.Value(popIn ? 0 : 1);
    const shift = new Animated.Value(0);
    const from = (first: number, last: number) =>
      reveal.interpolate({ inputRange: [0, 1], outputRange: [first, last] });
    const transform = [{ translateX: shift }, { scale: from(0.94, 1) }, { translateY: from(8, 0) }];
    return { reveal, shift, motion: { opacity: reveal, transform } };
  });

  useEffect(() => {
    const show = () => reveal.setValue(1);
    return popIn ? moveIfAllowed(Animated.timing(reveal, { ...POP, toValue: 1 }), show) : show();
  }, [popIn, reveal]);

  useEffect(() => {
    const still = () => shift.setValue(0);
    still();
    if (!shake) return;
    const swings = [-6, 6, -4, 4, 0].map((toValue) =>
      Animated.timing(shift, { ...SWING, toValue }),
    );
    return moveIfAllowed(Animated.sequence(swings), still);
  }, [shake, shift]);

  return <Animated.View {...rest} style={[style, motion]} />;
}

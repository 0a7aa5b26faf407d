import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { BACKGROUND_ANIMATION } from '../../design/playback/playbackMotion';
import { isReduceMotionEnabled, onReduceMotionChange } from '../../platform/accessibility';

const BREATH_MS = 3000;

/** A value that goes from 0 to 1 and back without end, or rests at 0 for those who want calm. */
export function useBreathing(): Animated.Value {
  const [breath] = useState(() => new Animated.Value(0));
  // Calm until the system has answered: a movement that stops at once would be worse than none.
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

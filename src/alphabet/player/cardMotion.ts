/*
 * Drives how a dialogue card looks over time: a colour fade between rest and playing, and a flag
 * for a load that drags on. Both hooks take the card's LineState and undo their own work, the
 * animation or the timer, when that state changes or the card unmounts.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, Easing } from 'react-native';
import type { LineState } from './playerCopy';

export { usePlaybackMotion as useDialogueReducedMotion } from '../../design/playback';

const DIALOGUE_MOTION = { surface: 180, reset: 160 } as const;

const EASING = Easing.bezier(0.2, 0, 0, 1);
const SLOW_LOADING_MS = 8000;

/** Gives colours that go from a card at rest to one that plays. */
export function useHighlight(state: LineState, reducedMotion: boolean) {
  const toValue = state === 'playing' ? 1 : 0;
  const [highlight] = useState(() => new Animated.Value(toValue));
  // The value the highlight has come to rest at, or null while a fade runs or after one was cut
  // short, so that a fade stopped halfway from 0 to 1 still runs back to 0.
  const settledAt = useRef<number | null>(toValue);
  useEffect(() => {
    // A long dialogue must not begin with an idle animation for each of its lines.
    if (settledAt.current === toValue) return undefined;
    settledAt.current = null;
    const duration = state === 'idle' ? DIALOGUE_MOTION.reset : DIALOGUE_MOTION.surface;
    const fade = Animated.timing(highlight, {
      toValue,
      duration: reducedMotion ? 0 : duration,
      easing: EASING,
      useNativeDriver: false,
    });
    fade.start(({ finished }) => {
      if (finished) settledAt.current = toValue;
    });
    return () => fade.stop();
  }, [highlight, toValue, state, reducedMotion]);
  return (atRest: string, playing: string) =>
    highlight.interpolate({ inputRange: [0, 1], outputRange: [atRest, playing] });
}

export function useSlowLoading(state: LineState): boolean {
  const [slow, setSlow] = useState(false);
  const loading = state === 'loading';
  useEffect(() => {
    if (!loading) return undefined;
    const timer = setTimeout(() => setSlow(true), SLOW_LOADING_MS);
    return () => {
      clearTimeout(timer);
      setSlow(false);
    };
  }, [loading]);
  // The flag is reset in the effect's cleanup, which runs after the render; `loading &&` hides it
  // already in the render that leaves loading.
  return loading && slow;
}

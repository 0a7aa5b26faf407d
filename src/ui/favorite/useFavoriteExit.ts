import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { BACKGROUND_ANIMATION, usePlaybackMotion } from '../../design/playback/playbackMotion';

const EXIT_MS = 160;

/** Fades out a row whose item was removed; `exit` ends when the row has gone. */
export function useFavoriteExit() {
  const still = usePlaybackMotion();
  const [opacity] = useState(() => new Animated.Value(1));
  const [removed, setRemoved] = useState(false);
  useEffect(() => () => opacity.stopAnimation(), [opacity]);

  const exit = () => {
    setRemoved(true);
    return new Promise<void>((resolve) => {
      Animated.timing(opacity, {
        ...BACKGROUND_ANIMATION,
        toValue: 0,
        duration: still ? 0 : EXIT_MS,
        // Also called when the owner goes first.
      }).start(() => resolve());
    });
  };
  return { opacity, removed, exit };
}

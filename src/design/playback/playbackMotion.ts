import { useEffect, useState, useSyncExternalStore } from 'react';
import { Animated, Easing } from 'react-native';
import { isReduceMotionEnabled, onReduceMotionChange } from '../../platform/accessibility';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { HAS_NATIVE_DRIVER } from '../../platform/nativeDriver';
import { createMotionStore } from './motionStore';

/** Runs beside the script thread, and never holds back work that waits for interactions to end. */
export const BACKGROUND_ANIMATION = {
  useNativeDriver: HAS_NATIVE_DRIVER,
  isInteraction: false,
} as const;

const motion = createMotionStore({
  isReduceMotionEnabled,
  onReduceMotionChange,
  currentAppState,
  onAppStateChange,
});

/** True while nothing may move: the system asks for calm, or the app is not in front. */
export const usePlaybackMotion = (): boolean =>
  useSyncExternalStore(motion.subscribe, motion.isReduced, motion.isReduced);

/** Runs from 0 to 1 over and over; once stopped, the next start finishes the cycle it was in. */
export function usePlaybackCycle(running: boolean, duration: number): Animated.Value {
  const [value] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (!running) return;
    const turn = (ms: number) =>
      Animated.timing(value, {
        ...BACKGROUND_ANIMATION,
        toValue: 1,
        duration: ms,
        easing: Easing.linear,
      });
    let stopped = false;
    let endless: Animated.CompositeAnimation | undefined;
    const repeat = () => {
      value.setValue(0);
      endless = Animated.loop(turn(duration));
      endless.start();
    };
    value.stopAnimation((from) => {
      if (stopped) return;
      // A full cycle needs no first run, which would wait for the script thread to hand over.
      if (from === 0) return repeat();
      turn(Math.max(1, (1 - from) * duration)).start(({ finished }) => {
        if (finished && !stopped) repeat();
      });
    });
    return () => {
      stopped = true;
      endless?.stop();
      value.stopAnimation();
    };
  }, [running, duration, value]);
  return value;
}

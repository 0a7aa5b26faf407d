import { useEffectEvent, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { BACKGROUND_ANIMATION } from '../../design/playback/playbackMotion';
import { SHEET_MOTION, type SheetPresenceRecord } from './sheetMotion';
import { useReducedMotion } from './useReducedMotion';

interface SheetRun {
  /** False for a modal that the platform animates. */
  enabled: boolean;
  requested: boolean;
  open: boolean;
  /** Where the panels rest while closed, seen from their place. */
  distance: number;
  /** Moves the panels from outside, 0 closed to 1 open. */
  progress: Animated.Value | undefined;
  presence: SheetPresenceRecord | null;
  setShown: (shown: boolean) => void;
  onEntered: (() => void) | undefined;
}

/**
 * Moves a sheet towards open or closed from wherever it stands, and tells when it has arrived.
 * Whatever turns it round on the way only starts the next run.
 */
export function useSheetMotion(run: SheetRun) {
  const { enabled, requested, open, distance, progress, presence } = run;
  const reduced = useReducedMotion();
  const [backdrop] = useState(() => new Animated.Value(0));
  const [ownPosition] = useState(() => new Animated.Value(distance));
  const position = useMemo(
    () =>
      progress
        ? progress.interpolate({ inputRange: [0, 1], outputRange: [distance, 0] })
        : ownPosition,
    [progress, distance, ownPosition],
  );

  const wasOpen = useRef(false);
  const awaited = useRef(false);
  const atRest = useRef(true);
  const animated = useRef<Animated.Value | null>(null);

  const arrive = useEffectEvent((opened: boolean) => {
    atRest.current = !opened;
    run.setShown(opened);
    if (opened) run.onEntered?.();
    else presence?.onExited();
  });

  const start = useEffectEvent((jump: boolean): (() => void) | undefined => {
    const visibility = open ? 1 : 0;
    const target = progress ?? ownPosition;
    const goal = progress ? visibility : open ? 0 : distance;
    if (open) {
      // The window may have been turned since the last time.
      if (atRest.current) ownPosition.setValue(distance);
      atRest.current = false;
      run.setShown(true);
    }
    if (jump) {
      backdrop.setValue(visibility);
      target.setValue(goal);
      if (progress && animated.current === progress) {
        // The platform's driver holds a value of its own once it has moved it.
        Animated.timing(progress, { ...BACKGROUND_ANIMATION, toValue: goal, duration: 0 }).start();
      }
      arrive(open);
      return undefined;
    }
    if (progress) animated.current = progress;
    const motion = Animated.parallel([
      Animated.timing(backdrop, {
        ...BACKGROUND_ANIMATION,
        toValue: visibility,
        duration: SHEET_MOTION.backdrop,
      }),
      Animated.timing(target, {
        ...BACKGROUND_ANIMATION,
        toValue: goal,
        duration: open ? SHEET_MOTION.enter : SHEET_MOTION.exit,
        easing: Easing.out(Easing.cubic),
      }),
    ]);
    let current = true;
    // Also when a finger has stopped it: the sheet is there, and whoever waits for it may go on.
    motion.start(() => {
      if (current) arrive(open);
    });
    return () => {
      current = false;
      motion.stop();
    };
  });

  const present = presence?.visible;
  const exitImmediately = presence?.exitImmediately ?? false;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new progress value or a presence that turns away starts a new run.
  useLayoutEffect(() => {
    if (!enabled) return undefined;
    if (open) wasOpen.current = true;
    if (!wasOpen.current) {
      // Called back before its turn came: it has left without ever being seen.
      if (awaited.current && !requested) arrive(false);
      awaited.current = requested;
      return undefined;
    }
    if (reduced === null) return undefined;
    return start(reduced || (!open && exitImmediately));
  }, [enabled, open, requested, reduced, present, exitImmediately, progress]);

  useLayoutEffect(
    () => () => {
      progress?.stopAnimation();
      progress?.setValue(0);
    },
    [progress],
  );

  return { backdrop, position, reduced };
}

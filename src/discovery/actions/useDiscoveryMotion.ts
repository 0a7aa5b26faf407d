/*
 * Ties the motion of one card to React: animated values, the controller that moves them, the
 * styles drawn from them, and the scope through which buttons and swipes begin an action. Control
 * runs from the controller through the pose into the values, and the styles follow by
 * interpolation without a render. What changes between renders, such as size and callbacks,
 * reaches the controller through a ref, so it need not be rebuilt for them. While the chat
 * transition names this card as its source, the front style follows the transition's progress
 * instead.
 */
import { useEffect, useMemo, useSyncExternalStore } from 'react';
import { Animated, Easing } from 'react-native';
import { useReadVisibilitySource } from '../../core/query';
import { createStore } from '../../core/state/store';
import { useController } from '../../core/state/useController';
import { useLatest } from '../../core/state/useLatest';
import { useInstanceId } from '../../design/feedback/instanceId';
import { BACKGROUND_ANIMATION } from '../../design/playback/playbackMotion';
import { useDiscoveryChatTransition } from '../../social/transition/DiscoveryChatTransitionProvider';
import { useReducedMotion } from '../../ui/overlays/useReducedMotion';
import { type CardPose, type CardSurroundings, createCardMotion, exitDistance } from './cardMotion';
import type { MotionScope } from './motionScope';

interface DiscoveryMotionInputs
  extends Pick<CardSurroundings, 'width' | 'height' | 'onNext' | 'onMoving'> {
  readonly active: boolean;
  readonly sessionCurrent: () => boolean;
  /** Of the person in front. */
  readonly profileKey: string;
}

/**
 * A hook cannot be skipped, so useSyncExternalStore needs a store to subscribe to even where there
 * is no transition. It is made once for the module, so its functions stay the same from render to
 * render.
 */
const NO_SOURCE = createStore('');

function createAnimatedPose() {
  const { useNativeDriver } = BACKGROUND_ANIMATION;
  const startingAt = (start: number) => new Animated.Value(start, { useNativeDriver });
  const values = { progress: startingAt(0), rear: startingAt(0), sign: startingAt(1) };
  // Mirrors the number in `sign`, so both must start at 1. It lets `face` skip the write when the
  // side has not changed.
  let facing = 1;
  const pose: CardPose = {
    face(sign) {
      if (sign !== facing) values.sign.setValue(sign);
      facing = sign;
    },
    set(progress, rear) {
      values.progress.setValue(progress);
      values.rear.setValue(rear);
    },
    animate(toValue, duration, done) {
      const timing = {
        ...BACKGROUND_ANIMATION,
        toValue,
        duration,
        easing: Easing.out(Easing.quad),
      };
      // Both run with the same timing, so the card behind comes up in step with the one in front.
      // Only `progress` reports the end: `done` gets false when the animation was cut short, for
      // example by a later `set`.
      Animated.timing(values.rear, timing).start();
      Animated.timing(values.progress, timing).start(({ finished }) => done(finished));
    },
  };
  return { values, pose };
}

const between = (value: Animated.Value, from: number, to: number) =>
  value.interpolate({ inputRange: [0, 1], outputRange: [from, to] });

/**
 * Each person gets motion values of their own. So the card that comes forward is at rest in the very
 * frame in which it does, without waiting for the old values to be set back on the other thread.
 */
export function useDiscoveryMotion({
  active,
  sessionCurrent,
  profileKey,
  ...inputs
}: DiscoveryMotionInputs) {
  const { width, height } = inputs;
  const visibility = useReadVisibilitySource();
  const transition = useDiscoveryChatTransition();
  const sourceId = useInstanceId('card');
  const { subscribe, getSnapshot } = transition?.source ?? NO_SOURCE;
  // The snapshot is a boolean, so this card renders again only when it becomes the source or
  // ceases to be, not at each change of source.
  const leadsToChat = useSyncExternalStore(subscribe, () => getSnapshot() === sourceId);

  const surroundings: CardSurroundings = {
    ...inputs,
    reducedMotion: useReducedMotion() === true,
    // Asked at the moment of an action, so visibility and session are read then and not as they
    // were at the last render.
    mayAct: () => active && visibility.getSnapshot() && sessionCurrent(),
    transition: transition && {
      prepare: () => transition.prepare(sourceId),
      clear: transition.clear,
    },
  };
  const latest = useLatest(surroundings);

  const [locked, motion] = useController(() => {
    const { values, pose } = createAnimatedPose();
    return { values, ...createCardMotion(pose, () => latest.current) };
  }, [profileKey]);

  // Visibility covers the app's trips to the background too.
  useEffect(() => {
    function resetUnlessSeen(): void {
      if (!active || !visibility.getSnapshot()) motion.reset();
    }
    // Run once by hand as well, since a subscription tells only of later changes: the card may
    // already be inactive or out of sight.
    resetUnlessSeen();
    return visibility.subscribe(resetUnlessSeen);
  }, [motion, active, visibility]);

  const slide = leadsToChat ? transition?.progress : undefined;
  const styles = useMemo(() => {
    const { progress, rear, sign } = motion.values;
    // Runs from -1 to 1. With sign -1, progress 0.5 and a reach of 400, the card stands 200 to the
    // left, 8 lower, and turned by -5 degrees.
    const side = Animated.multiply(sign, progress);
    const reach = exitDistance(width, height);
    const front = slide
      ? [{ translateX: between(slide, 0, -width) }, { scale: between(slide, 1, 0.96) }]
      : [
          { translateX: side.interpolate({ inputRange: [-1, 1], outputRange: [-reach, reach] }) },
          { translateY: between(progress, 0, 16) },
          { rotate: side.interpolate({ inputRange: [-1, 1], outputRange: ['-10deg', '10deg'] }) },
        ];
    return {
      frontStyle: { transform: front },
      rearStyle: {
        opacity: slide ? 0 : 1,
        transform: [{ translateY: between(rear, 12, 0) }, { scale: between(rear, 0.96, 1) }],
      },
    };
  }, [motion, slide, width, height]);

  // This is the context value: a new object on each render would make every reader of the context
  // render too.
  const scope = useMemo<MotionScope>(
    () => ({ locked, active, begin: motion.begin }),
    [locked, active, motion],
  );
  return { scope, ...styles };
}

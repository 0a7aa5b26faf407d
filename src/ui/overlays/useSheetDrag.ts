import { useEffect, useState } from 'react';
import { Animated, Dimensions, PanResponder, type PanResponderCallbacks } from 'react-native';
import { useLatest } from '../../core/state/useLatest';
import { BACKGROUND_ANIMATION } from '../../design/playback/playbackMotion';
import { INTERACTION_MOTION } from '../../design/tokens';
import { beginsInside, dismisses, pullsDown } from './sheetDrag';
import type { SheetMotionRecord } from './sheetMotion';

interface DraggedSheet {
  /** Shown, not on its way out, and not busy. */
  free: boolean;
  /** Its body, scrolled to the top, pulls the sheet as the header does. */
  bodyDrags: boolean;
  motion: SheetMotionRecord | null;
  close: () => void;
  focusHeading: () => void;
}

/** Lets a finger pull the sheet down by its header, and by its body where that is allowed. */
export function useSheetDrag(sheet: DraggedSheet) {
  // The handlers are made once, so they read the sheet of the moment from here.
  const latest = useLatest(sheet);
  const [drag] = useState(() => createSheetDrag(() => latest.current));
  useEffect(() => drag.stop, [drag]);
  return drag;
}

function createSheetDrag(read: () => DraggedSheet) {
  let drag: { origin: number; dy: number; ready: boolean } | null = null;
  let springBack: Animated.CompositeAnimation | null = null;
  let check: ReturnType<typeof setTimeout> | undefined;

  const settable = (): Animated.Value | null => {
    const position = read().motion?.position;
    return position instanceof Animated.Value ? position : null;
  };
  const stop = () => {
    clearTimeout(check);
    drag = null;
    springBack?.stop();
    springBack = null;
  };
  const settle = (velocity = 0) => {
    stop();
    const position = settable();
    if (!position) return;
    if (read().motion?.reduceMotion) {
      position.setValue(0);
      return;
    }
    springBack = Animated.spring(position, {
      ...BACKGROUND_ANIMATION,
      ...INTERACTION_MOTION.spring,
      toValue: 0,
      velocity,
    });
    springBack.start();
  };
  const follow = () => {
    if (drag?.ready) settable()?.setValue(drag.origin + Math.max(0, drag.dy));
  };

  const callbacks: PanResponderCallbacks = {
    onPanResponderGrant: (_event, { dy }) => {
      const position = settable();
      if (!position) return;
      stop();
      const granted = { origin: 0, dy, ready: false };
      drag = granted;
      // On the phone the answer comes later; until then the moves are only noted.
      position.stopAnimation((origin) => {
        if (drag !== granted) return;
        granted.origin = origin;
        granted.ready = true;
        follow();
      });
      read().motion?.backdrop.setValue(1);
      read().focusHeading();
    },
    onPanResponderMove: (_event, { dy }) => {
      if (!drag) return;
      if (!read().free) {
        settle();
        return;
      }
      drag.dy = dy;
      follow();
    },
    onPanResponderRelease: (_event, { dy, vy }) => {
      if (!drag) return;
      if (!read().free || !dismisses(dy, vy)) {
        settle(vy * 1000);
        return;
      }
      drag = null;
      read().close();
      // Whoever is asked may say no, and the sheet must not hang half-way then.
      check = setTimeout(() => {
        if (!drag && read().free) settle();
      }, 0);
    },
    onPanResponderTerminate: () => {
      if (drag) settle();
    },
    onPanResponderTerminationRequest: () => true,
  };

  const width = () => Dimensions.get('window').width;
  const header = PanResponder.create({
    ...callbacks,
    onStartShouldSetPanResponder: ({ nativeEvent }, { numberActiveTouches }) =>
      read().free && numberActiveTouches === 1 && beginsInside(nativeEvent.pageX, width()),
    onMoveShouldSetPanResponder: (_event, gesture) =>
      read().free && gesture.numberActiveTouches === 1 && pullsDown(gesture, width()),
  });
  const body = PanResponder.create({
    ...callbacks,
    onMoveShouldSetPanResponder: (_event, gesture) =>
      read().free &&
      read().bodyDrags &&
      gesture.numberActiveTouches === 1 &&
      pullsDown(gesture, width()),
  });
  return { header: header.panHandlers, body: body.panHandlers, stop };
}

/*
 * Feeds the page positions of a pan responder into a drag that is created once per component. A
 * touch is noted first, a sideways pull claims the gesture, and moves follow until it is released
 * or taken away. The caller attaches `track` to a view, since the drag measures that view.
 */
import { useEffect, useRef, useState } from 'react';
import { PanResponder, type View } from 'react-native';
import { useLatest } from '../../core/state/useLatest';
import { pullsSideways } from './rangeSlider';
import { createSliderDrag, type DraggedSlider } from './sliderDrag';

/** Binds the drag of a slider to the fingers on its track. */
export function useSliderDrag(slider: DraggedSlider) {
  // The handlers are made once, so they read the slider of the moment from here.
  const latest = useLatest(slider);
  const track = useRef<View>(null);
  const [dragged, showDragged] = useState<number | null>(null);
  const [{ drag, panHandlers }] = useState(() => {
    const drag = createSliderDrag({
      read: () => latest.current,
      measureTrack: (answer) => track.current?.measureInWindow((x, _y, width) => answer(x, width)),
      showDragged,
    });
    const { panHandlers } = PanResponder.create({
      // Notes the touch in the capture phase but claims nothing, so taps and scrolls still reach
      // others.
      onStartShouldSetPanResponderCapture: ({ nativeEvent }) => {
        drag.touch(nativeEvent.pageX);
        return false;
      },
      onMoveShouldSetPanResponder: (_event, { dx, dy }) =>
        !latest.current.disabled && pullsSideways(dx, dy),
      onPanResponderGrant: ({ nativeEvent }) => drag.grab(nativeEvent.pageX),
      onPanResponderMove: ({ nativeEvent }) => drag.pull(nativeEvent.pageX),
      onPanResponderRelease: drag.stop,
      onPanResponderTerminate: drag.undo,
      // Another responder may take the gesture over; it then ends in `drag.undo`, not in
      // `drag.stop`.
      onPanResponderTerminationRequest: () => true,
    });
    return { drag, panHandlers };
  });

  const { disabled } = slider;
  useEffect(() => {
    // The responder looks at `disabled` only before it claims a gesture, so one under way is ended
    // here.
    if (disabled) drag.stop();
  }, [disabled, drag]);
  useEffect(() => drag.forget, [drag]);
  return { track, dragged, panHandlers, tap: drag.tap };
}

import { useEffect, useRef, useState } from 'react';
import { PanResponder, Platform, type ScrollView, type ScrollViewProps } from 'react-native';
import { useLatest } from '../../core/state/useLatest';
import { createWheelScroll, type Wheel } from './wheelScroll';

/** More than a finger trembles while it taps a row, less than a sheet needs to follow it. */
const GRIP = 4;

/** A finger that begins on a wheel turns it and pulls nothing that lies around, such as a sheet. */
const createGrip = () =>
  PanResponder.create({
    onMoveShouldSetPanResponder: (_event, { dx, dy }) => Math.hypot(dx, dy) > GRIP,
    onPanResponderTerminationRequest: () => false,
    onShouldBlockNativeResponder: () => false,
  }).panHandlers;

/** Binds the rows of a wheel to its scroll view. */
export function useWheelScroll(wheel: Wheel) {
  const latest = useLatest(wheel);
  const view = useRef<ScrollView>(null);
  const [scroll] = useState(() =>
    createWheelScroll({
      read: () => latest.current,
      scrollTo: (y) => view.current?.scrollTo({ y, animated: false }),
      knowsHand: Platform.OS !== 'web',
    }),
  );
  const [grip] = useState(createGrip);
  const { index, rowHeight, values } = wheel;
  // biome-ignore lint/correctness/useExhaustiveDependencies: any of the three moves the row
  useEffect(scroll.place, [index, rowHeight, values.length]);
  useEffect(() => scroll.forget, [scroll]);

  const handlers = {
    onLayout: scroll.place,
    onScrollBeginDrag: scroll.begin,
    onScroll: ({ nativeEvent }) => scroll.scrolled(nativeEvent.contentOffset.y),
    onScrollEndDrag: ({ nativeEvent }) => {
      // With a velocity the wheel rolls on.
      if (!nativeEvent.velocity?.y) scroll.end(nativeEvent.contentOffset.y);
    },
    onMomentumScrollEnd: ({ nativeEvent }) => scroll.end(nativeEvent.contentOffset.y),
  } satisfies ScrollViewProps;
  return { view, handlers, grip, jump: scroll.jump };
}

import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ScrollView, ScrollViewProps } from 'react-native';
import { useLatest } from '../../core/state/useLatest';
import { WHEEL_SNAPS } from '../../ui/fields/AppNumberWheel';
import { createRestingWheel, type WheelRows } from './restingWheel';

/** Binds a wheel to its scroll view, which opens on the row `selected`. */
export function useRestingWheel(rows: WheelRows, selected: number) {
  const latest = useLatest(rows);
  const ref = useRef<ScrollView>(null);
  const laidOut = useRef(false);
  const [wheel] = useState(() =>
    createRestingWheel(
      () => latest.current,
      (y, animated) => ref.current?.scrollTo({ y, animated }),
    ),
  );
  const placeAgain = useEffectEvent(() => {
    if (laidOut.current) wheel.place(selected);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: either moves another row into the middle
  useEffect(() => placeAgain(), [rows.count, rows.rowHeight]);
  useEffect(() => wheel.stop, [wheel]);

  const scrollProps = {
    nestedScrollEnabled: true,
    showsVerticalScrollIndicator: false,
    snapToInterval: rows.rowHeight,
    snapToAlignment: 'start',
    scrollEventThrottle: 16,
    style: WHEEL_SNAPS,
    onLayout() {
      if (!laidOut.current) wheel.place(selected);
      laidOut.current = true;
    },
    onScroll: ({ nativeEvent }) => wheel.scrolled(nativeEvent.contentOffset.y),
    onScrollBeginDrag: () => wheel.begin('drag'),
    onScrollEndDrag: ({ nativeEvent }) => wheel.dragEnded(nativeEvent.contentOffset.y),
    onMomentumScrollBegin: () => wheel.begin('momentum'),
    onMomentumScrollEnd: ({ nativeEvent }) => wheel.momentumEnded(nativeEvent.contentOffset.y),
  } satisfies ScrollViewProps;
  return { ref, scrollProps, rollTo: wheel.rollTo };
}

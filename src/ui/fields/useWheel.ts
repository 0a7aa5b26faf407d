import { useEffect, useRef, useState } from 'react';
import type { ScrollView, ScrollViewProps } from 'react-native';
import { useLatest } from '../../core/state/useLatest';
import { SNAPS_TO_ROWS } from '../../platform/browserStyles';
import { createWheel, type WheelRows } from './wheel';

/**
 * Binds a wheel to its scroll view. Whenever it is still, the row `index` is in the middle: after a
 * turn, too, whose outcome is up to the owner.
 */
export function useWheel(rows: WheelRows, index: number) {
  const latest = useLatest(rows);
  const ref = useRef<ScrollView>(null);
  const [rests, setRests] = useState(0);
  const [wheel] = useState(() =>
    createWheel(
      () => ({
        ...latest.current,
        onRest(row, byHand) {
          latest.current.onRest(row, byHand);
          setRests((count) => count + 1);
        },
      }),
      (y, animated) => ref.current?.scrollTo({ y, animated }),
    ),
  );
  const place = () => wheel.place(index);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these moves the row.
  useEffect(place, [index, rows.count, rows.rowHeight, rests]);
  useEffect(() => wheel.stop, [wheel]);

  const scrollProps = {
    nestedScrollEnabled: true,
    showsVerticalScrollIndicator: false,
    snapToInterval: rows.rowHeight,
    scrollEventThrottle: 16,
    style: SNAPS_TO_ROWS,
    onLayout: place,
    // On the phone new rows may arrive after the jump that was meant for them.
    onContentSizeChange: place,
    onScroll: ({ nativeEvent }) => wheel.scrolled(nativeEvent.contentOffset.y),
    onScrollBeginDrag: () => wheel.begin('drag'),
    onScrollEndDrag: ({ nativeEvent }) => wheel.dragEnded(nativeEvent.contentOffset.y),
    onMomentumScrollBegin: () => wheel.begin('momentum'),
    onMomentumScrollEnd: ({ nativeEvent }) => wheel.momentumEnded(nativeEvent.contentOffset.y),
  } satisfies ScrollViewProps;
  return { ref, scrollProps, rollTo: wheel.rollTo, pick: wheel.pick };
}

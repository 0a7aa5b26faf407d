import { useLayoutEffect, useMemo, useState } from 'react';
import { Animated, PanResponder, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLatest } from '../../core/state/useLatest';
import { useFontScale } from '../../design/typography/useFontScale';
import { useReducedMotion } from '../../ui/overlays/useReducedMotion';
import { draggedHeight, type SheetStop, sheetHeights, stopAfterDrag } from './sheetHeights';

const SPRING = { damping: 24, stiffness: 240, mass: 0.8, useNativeDriver: false };

/** The height of the place sheet. A drag moves it without drawing anything anew. */
export function usePlaceSheet() {
  const { height: window } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const fontScale = useFontScale();
  const heights = useMemo(
    () => sheetHeights(window, bottom, fontScale),
    [window, bottom, fontScale],
  );
  const [stop, setStop] = useState<SheetStop>('half');
  const latest = useLatest({ stop, heights, reduced: useReducedMotion() });

  const [motion] = useState(() => {
    const height = new Animated.Value(heights.half);
    let base = heights.half;

    function snapTo(next: SheetStop): void {
      const toValue = latest.current.heights[next];
      setStop(next);
      if (latest.current.reduced === false) Animated.spring(height, { ...SPRING, toValue }).start();
      else height.setValue(toValue);
    }

    const { panHandlers } = PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onPanResponderGrant: () =>
        height.stopAnimation((reached) => {
          base = reached;
        }),
      onPanResponderMove: (_event, { dy }) =>
        height.setValue(draggedHeight(latest.current.heights, base, dy)),
      onPanResponderRelease: (_event, gesture) => {
        const now = latest.current;
        snapTo(stopAfterDrag(now.heights, { stop: now.stop, height: base }, gesture));
      },
      onPanResponderTerminate: () => snapTo(latest.current.stop),
    });
    return { height, snapTo, panHandlers };
  });

  useLayoutEffect(() => {
    motion.height.setValue(heights[latest.current.stop]);
    return () => motion.height.stopAnimation();
  }, [motion, heights]);

  return { ...motion, stop, heights, bottomInset: bottom };
}

export type PlaceSheetMotion = ReturnType<typeof usePlaceSheet>;

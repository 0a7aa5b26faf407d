import { cloneElement, type ReactElement, useEffect, useState } from 'react';
import { Animated, Easing, useWindowDimensions } from 'react-native';
import { bottomDrawerShape, SHEET_MOTION } from '../../ui/overlays/sheetMotion';
import { useHeldContent } from '../../ui/overlays/useHeldContent';
import { useReducedMotion } from '../../ui/overlays/useReducedMotion';

type Panel = ReactElement<{ style?: unknown }>;

interface InlineSheetProps {
  readonly visible: boolean;
  /** One animated view. */
  readonly children: Panel;
}

/** Slides its child in from the bottom edge, and keeps it as it last was while it leaves. */
export function InlineSheet({ visible, children }: InlineSheetProps) {
  const { height } = useWindowDimensions();
  const reduced = useReducedMotion();
  const [offset] = useState(() => new Animated.Value(height));
  const [mounted, setMounted] = useState(visible);
  const panel = useHeldContent(visible, mounted, children) as Panel | null;

  useEffect(() => {
    if (reduced === null) return undefined;
    const toValue = visible ? 0 : height;
    if (visible || reduced) setMounted(visible);
    if (reduced) return offset.setValue(toValue);
    const slide = Animated.timing(offset, {
      toValue,
      duration: visible ? SHEET_MOTION.enter : SHEET_MOTION.exit,
      easing: Easing.out(Easing.cubic),
      // The child may animate its height, and one view cannot have two drivers.
      useNativeDriver: false,
    });
    slide.start(({ finished }) => {
      if (finished && !visible) setMounted(false);
    });
    return () => slide.stop();
  }, [visible, height, reduced, offset]);

  if (!panel || !(visible || mounted)) return null;
  return cloneElement(panel, {
    style: [
      panel.props.style,
      bottomDrawerShape,
      { transform: [{ translateY: offset }] },
      !visible && { pointerEvents: 'none' },
    ],
  });
}

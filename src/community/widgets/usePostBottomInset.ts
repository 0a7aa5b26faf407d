import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { screenHeight } from '../../platform/screenSize';

/** How far a footer keeps from the bottom edge, also of a system bar that reports no inset. */
export function usePostBottomInset(): number {
  const { top, bottom } = useSafeAreaInsets();
  const window = useWindowDimensions();
  const [whole, setWhole] = useState(window);
  // A window that only gets shorter makes room for the keyboard.
  if (window.width !== whole.width || window.height > whole.height) setWhole(window);
  return Math.max(bottom, (screenHeight() ?? 0) - whole.height - top);
}

import { useState } from 'react';
import { type LayoutChangeEvent, useWindowDimensions } from 'react-native';

/** The width of a row of tiles: guessed from the window until the row has been laid out. */
export function useMeasuredWidth(margins: number) {
  const window = useWindowDimensions();
  const [measured, setMeasured] = useState(0);
  const onLayout = (event: LayoutChangeEvent) => setMeasured(event.nativeEvent.layout.width);
  return [measured || window.width - margins, onLayout] as const;
}

/** Rounded down, since a fraction too much would wrap the row's last tile. */
export const tileWidth = (row: number, count: number, gap: number): number =>
  Math.max(1, Math.floor((row - gap * (count - 1)) / count));

import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Svg } from 'react-native-svg';

interface Size {
  width: number;
  height: number;
}

interface MeasuredDrawingProps {
  children: (size: Size) => ReactNode;
}

/** A drawing as large as its parent, for shapes that need to know their size in pixels. */
export function MeasuredDrawing({ children }: MeasuredDrawingProps) {
  const [size, setSize] = useState<Size>({ width: 0, height: 0 });
  const { width, height } = size;
  return (
    <View
      aria-hidden
      style={styles.fill}
      onLayout={({ nativeEvent: { layout } }) =>
        setSize((before) =>
          before.width === layout.width && before.height === layout.height
            ? before
            : { width: layout.width, height: layout.height },
        )
      }
    >
      {width > 0 && height > 0 && (
        // Not the numbers: the phone cuts off their fractions, and leaves a line at the edges bare.
        <Svg width="100%" height="100%">
          {children(size)}
        </Svg>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});

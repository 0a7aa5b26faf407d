import { type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';
import { AppScrollView, type AppScrollViewProps } from '../../ui/layout/AppScrollView';

interface DeckViewportProps extends Pick<AppScrollViewProps, 'testID' | 'scrollEnabled'> {
  readonly children: (viewportHeight: number | undefined) => ReactNode;
}

/** The scroll area of a card, which takes its height from it. A hidden tab's height of 0 is ignored. */
export function DeckViewport({ children, ...scroll }: DeckViewportProps) {
  const [height, setHeight] = useState<number>();
  return (
    <AppScrollView
      {...scroll}
      style={styles.viewport}
      onLayout={({ nativeEvent: { layout } }) => {
        if (layout.height > 0) setHeight(layout.height);
      }}
    >
      {children(height)}
    </AppScrollView>
  );
}

const styles = StyleSheet.create({ viewport: { flex: 1 } });

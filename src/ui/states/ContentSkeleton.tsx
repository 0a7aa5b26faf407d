/*
 * Draws placeholder rows, each a circle beside two lines, while content loads. Assistive
 * technology meets a single element: the outer view is a busy progress bar labelled in the current
 * language, and the shapes inside are hidden from it.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useKitText } from '../../design/typography/useKitText';
import { skeletonRows } from './progress';
import { STATE_COPY } from './stateCopy';

interface ContentSkeletonProps {
  /** From 1 to 10. */
  rows?: number | undefined;
  testID?: string | undefined;
}

export function ContentSkeleton({ rows = 3, testID }: ContentSkeletonProps) {
  const { colors } = useTheme();
  const { lang } = useKitText();
  // The theme colour is known only at render time, so it is kept out of the static styles and
  // added to each shape.
  const shape = { backgroundColor: colors.surfaceContainerHighest };
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={STATE_COPY[lang].contentLoading}
      aria-busy
      testID={testID}
    >
      <View aria-hidden style={styles.rows}>
        {Array.from({ length: skeletonRows(rows) }, (_, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the rows are all alike
          <View key={index} style={styles.row}>
            <View style={[styles.circle, shape]} />
            <View style={styles.lines}>
              <View style={[styles.line, styles.shortLine, shape]} />
              <View style={[styles.line, styles.longLine, shape]} />
            </View>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * Line widths are shares of what the circle and the gap leave: in a row 356 wide that is 300,
 * giving lines of 216 and 276.
 */
const styles = StyleSheet.create({
  rows: { gap: 24 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  circle: { width: 40, height: 40, borderRadius: 20 },
  lines: { flex: 1, gap: 12 },
  line: { height: 12, borderRadius: 4 },
  shortLine: { width: '72%' },
  longLine: { width: '92%' },
});

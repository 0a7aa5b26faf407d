/*
 * Draws grey bars in the places of a card's lines, picture and buttons, with nothing that moves or
 * depends on data. To a screen reader the whole is one busy progress bar with a label, and the
 * bars inside are hidden from it.
 */
import { type DimensionValue, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';

/** The outline of a daily card, shown while its content is read. */
export function LearningSkeleton({ kind = 'daily' }: { readonly kind?: 'daily' }) {
  const backgroundColor = useTheme().colors.surfaceContainerHighest;
  const { text } = useText();
  // Without a radius the ends are fully round: a bar 20 high gets 10.
  const shape = (width: DimensionValue, height: number, borderRadius = height / 2) => (
    <View style={{ width, height, borderRadius, backgroundColor }} />
  );
  return (
    <View
      accessible
      role="progressbar"
      aria-busy
      aria-label={text('正在加载', 'ກຳລັງໂຫຼດ')}
      testID={`learning-skeleton-${kind}`}
      style={styles.frame}
    >
      <View aria-hidden style={styles.column}>
        {shape(88, 20)}
        <View style={styles.row}>
          <View style={styles.fill}>
            {shape('85%', 24, 8)}
            {shape('65%', 12)}
            {shape('45%', 12)}
          </View>
          {shape(88, 70, 12)}
        </View>
        <View style={styles.row}>
          <View style={styles.fill}>{shape(40, 10)}</View>
          {shape(68, 30)}
          {shape(68, 30)}
        </View>
      </View>
    </View>
  );
}

/**
 * The rows are 20, 70 and 30 high with two gaps of 14, 148 together, so `minHeight` rules and
 * `justifyContent` centres them in it.
 */
const styles = StyleSheet.create({
  frame: { minHeight: 157, justifyContent: 'center' },
  column: { gap: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  fill: { flex: 1, gap: 10 },
});

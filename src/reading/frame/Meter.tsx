/*
 * Draws a labelled progress bar and gives assistive technology the same progress as numbers.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useView } from './useView';

interface MeterProps {
  value: number;
  total: number;
  label: string;
  track: StyleProp<ViewStyle>;
  fill: StyleProp<ViewStyle>;
}

export function Meter({ value, total, label, track, fill }: MeterProps) {
  const { palette } = useView();
  // 3 of 4 gives 75, and 5 of 4 is held at 100. A total of zero gives an empty bar instead of a
  // division by zero.
  const percent = total > 0 ? Math.min(100, (value / total) * 100) : 0;
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={label}
      aria-valuemin={0}
      aria-valuemax={total || 1}
      aria-valuenow={value}
      style={[track, { backgroundColor: palette.outline }]}
    >
      <View style={[fill, { width: `${percent}%`, backgroundColor: palette.primary }]} />
    </View>
  );
}

import { StyleSheet, View } from 'react-native';

interface ProgressBarProps {
  readonly value: number;
  readonly max: number;
  readonly label: string;
  readonly color: string;
  readonly track: string;
}

export function ProgressBar({ value, max, label, color, track }: ProgressBarProps) {
  return (
    <View
      accessible
      role="progressbar"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={max}
      aria-valuenow={Math.round(value)}
      style={[styles.bar, { backgroundColor: track }]}
    >
      <View style={[styles.bar, { width: `${(value / max) * 100}%`, backgroundColor: color }]} />
    </View>
  );
}

const styles = StyleSheet.create({ bar: { height: 6, borderRadius: 3 } });

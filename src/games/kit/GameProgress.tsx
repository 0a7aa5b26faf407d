import { StyleSheet, View } from 'react-native';
import { useCoursePalette } from './look';

export interface GameProgressProps {
  readonly completed: number;
  readonly total: number;
  readonly label: string;
  readonly testID?: string;
}

export function GameProgress({ completed, total, label, testID }: GameProgressProps) {
  const { primary, brandOverlayOutline } = useCoursePalette();
  const percent = Math.max(0, Math.min(100, (completed / Math.max(1, total)) * 100));
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={label}
      aria-valuemin={0}
      aria-valuemax={Math.max(0, total)}
      aria-valuenow={Math.max(0, Math.min(completed, total))}
      testID={testID}
      style={styles.bar}
    >
      <EmptyTrack />
      <View style={[styles.fill, { width: `${percent}%`, backgroundColor: primary }]}>
        <View style={[styles.stripe, { backgroundColor: brandOverlayOutline }]} />
      </View>
    </View>
  );
}

export function EmptyTrack() {
  return <View style={[styles.bar, { backgroundColor: useCoursePalette().divider }]} />;
}

const styles = StyleSheet.create({
  bar: { height: 14, borderRadius: 7, overflow: 'hidden' },
  fill: { position: 'absolute', top: 0, bottom: 0, borderRadius: 7, overflow: 'hidden' },
  stripe: { height: 3, borderRadius: 2, marginTop: 3, marginHorizontal: 6 },
});

/*
 * Draws one centred bar for each height that `waveformHeights` returns, so the latest input level
 * shows at the next drawing, with no movement in between. The bars are hidden from screen readers.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { waveformHeights } from './progress';

interface WaveformProps {
  isRecording: boolean;
  /** Decibels, as the recorder tells them: 0 is the loudest. */
  metering?: number | undefined;
  activeColor?: string | undefined;
  inactiveColor?: string | undefined;
}

export function Waveform({ isRecording, metering, activeColor, inactiveColor }: WaveformProps) {
  const { colors } = useTheme();
  // The caller's colour goes before the theme's, separately for each of the two states.
  const backgroundColor = isRecording
    ? (activeColor ?? colors.primary)
    : (inactiveColor ?? colors.outlineVariant);
  return (
    <View aria-hidden style={styles.row} testID="waveform">
      {waveformHeights(isRecording, metering).map((height, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a bar is its place
        <View key={index} style={[styles.bar, { height, backgroundColor }]} />
      ))}
    </View>
  );
}

/**
 * The tallest bar is 36, so the fixed row of 44 holds every level and does not change its height.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    height: 44,
  },
  bar: { width: 4, borderRadius: 2 },
});

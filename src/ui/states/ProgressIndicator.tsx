/*
 * Shows progress as a ring or a bar with a label, whether or not its end is known. The value is
 * held to 0–100 once, and that one percent feeds the accessibility values, the text and the
 * drawing; undefined means an unknown end in all three. The drawing is hidden from screen readers
 * because the outer view already speaks for it.
 */
import LoaderCircle from 'lucide-react-native/icons/loader-circle';
import { useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { Circle, Svg } from 'react-native-svg';
import { usePlaybackCycle, usePlaybackMotion } from '../../design/playback/playbackMotion';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { DelayedActivityIndicator } from './DelayedActivityIndicator';
import { heldPercent, ringDash } from './progress';

interface ProgressIndicatorProps {
  variant?: 'circular' | 'linear' | undefined;
  /** Percent; without it the end is not known. */
  value?: number | undefined;
  label?: string | undefined;
  testID?: string | undefined;
}

export function ProgressIndicator({
  variant = 'circular',
  value,
  label = '',
  testID,
}: ProgressIndicatorProps) {
  // NaN and infinite values become undefined and so count as an unknown end, while 150 becomes 100
  // and also ends `aria-busy`.
  const percent = heldPercent(value);
  const linear = variant === 'linear';
  // An unknown end gives a text and no numbers, so that no false percentage is read out.
  const spokenValue =
    percent === undefined
      ? { 'aria-valuetext': label }
      : { 'aria-valuemin': 0, 'aria-valuemax': 100, 'aria-valuenow': percent };
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={label}
      aria-busy={percent === undefined || percent < 100}
      {...spokenValue}
      style={linear ? styles.column : styles.row}
      testID={testID}
    >
      <View aria-hidden style={linear && styles.wide}>
        {linear ? <Bar percent={percent} /> : <Ring percent={percent} />}
      </View>
      <AppText m3Role="bodyMedium" colorVariant="secondary" style={styles.label}>
        {percent === undefined ? label : `${label} · ${Math.round(percent)}%`}
      </AppText>
    </View>
  );
}

interface DrawingProps {
  readonly percent: number | undefined;
}

/**
 * The radius plus half the stroke, 18 + 2, is exactly half of the 40 wide box, so the ring touches
 * the edge without being cut.
 */
const RING = { cx: 20, cy: 20, r: 18, strokeWidth: 4, fill: 'none' };

/**
 * A known percent lays a dash over a full pale circle. At 25 the circle is about 113.1 long and
 * the dash is moved back by 84.8, which leaves 28.3 to see. The turn by -90 degrees makes it start
 * at the top, as SVG circles start at the right.
 */
function Ring({ percent }: DrawingProps) {
  const { colors } = useTheme();
  const still = usePlaybackMotion();
  if (percent !== undefined) {
    return (
      <Svg width={40} height={40} viewBox="0 0 40 40">
        <Circle {...RING} stroke={colors.surfaceContainerHighest} />
        <Circle
          {...RING}
          {...ringDash(RING.r, percent / 100)}
          stroke={colors.onSurfaceVariant}
          transform="rotate(-90 20 20)"
        />
      </Svg>
    );
  }
  // The moving form has a delay of its own and holds its place empty until then; the still form is
  // there at once.
  return still ? (
    <LoaderCircle size={32} color={colors.onSurfaceVariant} />
  ) : (
    <DelayedActivityIndicator size="large" color={colors.onSurfaceVariant} />
  );
}

/**
 * With an unknown end, a piece 40% as wide as the track crosses it. On a track of 200 it is 80
 * wide and goes from -80 to 200, so it enters and leaves fully out of sight, cut off by the
 * track's hidden overflow. The still form rests in the middle: 30% margin, 40% width.
 */
function Bar({ percent }: DrawingProps) {
  const { colors } = useTheme();
  const still = usePlaybackMotion();
  // Stays 0 until the first layout, and the moving piece has no width until then.
  const [width, setWidth] = useState(0);
  // The cycle is asked to run only for the one form that moves.
  const cycle = usePlaybackCycle(percent === undefined && !still, 1000);
  const fill = { backgroundColor: colors.onSurfaceVariant };
  return (
    <View
      onLayout={(event) => setWidth(event.nativeEvent.layout.width)}
      style={[styles.track, { backgroundColor: colors.surfaceContainerHighest }]}
    >
      {percent !== undefined ? (
        <View style={[styles.fill, fill, { width: `${percent}%` }]} />
      ) : still ? (
        <View style={[styles.fill, styles.stillFill, fill]} />
      ) : (
        <Animated.View
          style={[
            styles.fill,
            fill,
            {
              width: 0.4 * width,
              transform: [
                {
                  translateX: cycle.interpolate({
                    inputRange: [0, 1],
                    outputRange: [-0.4 * width, width],
                  }),
                },
              ],
            },
          ]}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  column: { gap: 12 },
  wide: { width: '100%' },
  label: { flexShrink: 1 },
  track: { height: 4, borderRadius: 2, overflow: 'hidden' },
  fill: { height: 4, borderRadius: 2 },
  stillFill: { width: '40%', marginLeft: '30%' },
});

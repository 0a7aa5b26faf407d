import { useMemo } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useNetworkState } from '../../core/network/useNetworkState';
import { usePlaybackCycle, usePlaybackMotion } from '../../design/playback/playbackMotion';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';

const CYCLE_MS = 1200;
const POSITIONS = Array.from({ length: 61 }, (_, step) => step / 60);

/** Rises over 30 % of the cycle, fades over 35 % and rests. */
function pulse(at: number): number {
  if (at < 0.3) return (1 - Math.cos((Math.PI * at) / 0.3)) / 2;
  return at < 0.65 ? (1 + Math.cos((Math.PI * (at - 0.3)) / 0.35)) / 2 : 0;
}

const CURVES = [1 / 3, 1 / 6, 0].map((lead) => ({
  lead,
  inputRange: POSITIONS,
  outputRange: POSITIONS.map((position) => 0.3 + 0.7 * pulse((position + lead) % 1)),
}));

/** The mark in the middle of a chat's top bar. */
export function ChatHeaderLoadingIndicator({ loading }: { readonly loading: boolean }) {
  const { colors } = useTheme();
  const { text } = useText();
  const reduced = usePlaybackMotion();
  const asText = useNetworkState().connectivity === 'offline' || reduced;
  const cycle = usePlaybackCycle(loading && !asText, CYCLE_MS);
  const dots = useMemo(
    () => CURVES.map(({ lead, ...curve }) => ({ lead, opacity: cycle.interpolate(curve) })),
    [cycle],
  );
  if (!loading) return null;

  const label = text('加载中', 'ກຳລັງໂຫຼດ');
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      aria-label={label}
      aria-busy
      testID="chat-header-loading"
      style={styles.mark}
    >
      {asText ? (
        <AppText
          m3Role="labelSmall"
          colorVariant="secondary"
          numberOfLines={1}
          maxFontSizeMultiplier={1.2}
        >
          {label}
        </AppText>
      ) : (
        <View aria-hidden testID="chat-header-loading-dots" style={styles.dots}>
          {dots.map(({ lead, opacity }) => (
            <Animated.View
              key={lead}
              style={[styles.dot, { backgroundColor: colors.onSurfaceVariant, opacity }]}
            />
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  mark: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  dots: { width: 24, height: 24, flexDirection: 'row', alignItems: 'center', gap: 3 },
  dot: { width: 6, height: 6, borderRadius: 3 },
});

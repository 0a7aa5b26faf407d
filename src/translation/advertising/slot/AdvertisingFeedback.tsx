/*
 * Draws a short message as a bar near the bottom edge, colored from the theme's inverse surface
 * and announced politely to screen readers.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { AppText } from '../../../design/typography/AppText';
import { useFontScale } from '../../../design/typography/useFontScale';

interface AdvertisingFeedbackProps {
  readonly message: string | null | undefined;
  readonly isLao: boolean;
  readonly busy?: boolean;
}

/** What became of a tap on the banner, in a bar over the foot of the screen. */
export function AdvertisingFeedback({ message, isLao, busy = false }: AdvertisingFeedbackProps) {
  const { m3 } = useTheme().colors;
  const largeText = useFontScale() >= 1.3;
  // An empty string draws nothing either, just like null.
  if (!message) return null;
  // A busy bar asks for 56 even with large text; otherwise a font scale of 1.3 gives 96 and one of
  // 1.2 gives 80. Being a minimum, it lets longer text grow the bar.
  const minHeight = busy ? 56 : largeText ? 96 : 80;
  return (
    <View
      testID="translation-ad-feedback"
      aria-live="polite"
      style={[styles.bar, { minHeight, backgroundColor: m3.inverseSurface }]}
    >
      <AppText variant="body" isLao={isLao} style={{ color: m3.inverseOnSurface }}>
        {message}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 16,
    right: 16,
    bottom: 24,
    justifyContent: 'center',
    paddingHorizontal: 20,
    paddingVertical: 12,
    borderRadius: 16,
    pointerEvents: 'none',
  },
});

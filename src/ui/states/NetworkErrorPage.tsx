/*
 * Fills its area with a symbol, a title and a body in the language it is given, grouped so that a
 * screen reader meets them as one alert. It looks at no network state itself: `StateView` and
 * `ReadFeedback` return it when their rules answer `network-page`.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import { STATE_COPY } from './stateCopy';

/** A read that could not reach the server: it goes on by itself, so there is nothing to press. */
export function NetworkErrorPage({ language }: { readonly language: 'zh' | 'lo' }) {
  const { colors } = useTheme();
  const copy = STATE_COPY[language];
  return (
    <View accessible accessibilityRole="alert" style={styles.page} testID="network-error-page">
      <MaterialSymbol name="wifi_off" size={32} color={colors.onSurfaceVariant} />
      <AppText variant="h3" bold center isLao={language === 'lo'}>
        {copy.offlineTitle}
      </AppText>
      <AppText center colorVariant="secondary">
        {copy.offlineBody}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, gap: 16 },
});

/*
 * Shows a centred, full-screen notice of a broken configuration: an icon, a fixed title, the
 * message from the configuration module and, if given, a detail text. It takes no callback and
 * offers no action, so nothing on it leads further into the app.
 */
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { StyleSheet, View } from 'react-native';
import { CONFIG_ERROR_MESSAGE } from '../../core/config/appConfig';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';

/**
 * A constant, so the title is Chinese whatever language is in use.
 */
const TITLE = '配置错误';

/** For builders, not for users: the app was built without a setting it needs. */
export function ConfigErrorScreen({ detail }: { detail?: string | undefined }) {
  const { colors } = useTheme();
  // A missing detail adds no element, so the gap of 10 leaves no hole below the message.
  return (
    <View style={[styles.screen, { backgroundColor: colors.surface }]} testID="config-error-screen">
      <TriangleAlert size={32} color={colors.error} />
      <AppText variant="h3" colorVariant="primary" bold center>
        {TITLE}
      </AppText>
      <AppText variant="bodySmall" colorVariant="secondary" center>
        {CONFIG_ERROR_MESSAGE}
      </AppText>
      {detail && (
        <AppText variant="caption" colorVariant="hint" center testID="config-error-detail">
          {detail}
        </AppText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 32,
    gap: 10,
  },
});

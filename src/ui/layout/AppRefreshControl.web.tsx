import { use } from 'react';
import { type RefreshControlProps, StyleSheet, View } from 'react-native';
import { I18nContext } from '../../core/i18n/context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable } from '../pressable/AppPressable';
import { DelayedActivityIndicator } from '../states/DelayedActivityIndicator';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import { useRefreshProps } from './useRefreshProps';

const LABELS = { zh: '刷新', lo: 'ໂຫຼດໃໝ່' };

/** A browser page cannot be pulled: a small handle at the top of the list does the same. */
export function AppRefreshControl(props: RefreshControlProps) {
  const { colors } = useTheme();
  const language = use(I18nContext)?.interfaceLanguage ?? 'zh';
  const {
    refreshing,
    onRefresh,
    enabled = true,
    progressViewOffset = 0,
    accessibilityLabel = LABELS[language],
    style,
    children,
    testID,
  } = useRefreshProps(props);
  return (
    <View style={style} testID={testID}>
      {children}
      {enabled && (
        <AppPressable
          role="button"
          accessibilityLabel={accessibilityLabel}
          aria-busy={refreshing}
          disabled={refreshing}
          onPress={onRefresh}
          style={[
            styles.handle,
            { top: progressViewOffset, backgroundColor: colors.surfaceContainer },
          ]}
        >
          {refreshing ? (
            <DelayedActivityIndicator size={14} color={colors.onSurfaceVariant} />
          ) : (
            <MaterialSymbol name="refresh" size={14} color={colors.onSurfaceVariant} />
          )}
        </AppPressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  handle: {
    position: 'absolute',
    alignSelf: 'center',
    width: 44,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomLeftRadius: 9,
    borderBottomRightRadius: 9,
  },
});

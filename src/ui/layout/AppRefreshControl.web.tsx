import { useState } from 'react';
import { type RefreshControlProps, StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useKitText } from '../../design/typography/useKitText';
import { isFocusVisible } from '../../platform/focusVisible';
import { AppPressable } from '../pressable/AppPressable';
import { DelayedActivityIndicator } from '../states/DelayedActivityIndicator';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import { useRefreshProps } from './useRefreshProps';

/**
 * A browser page cannot be pulled: a small handle at the top of the list does the same. It lies over
 * the first row, so it is a mere sliver until the pointer or the focus comes to it.
 */
export function AppRefreshControl(props: RefreshControlProps) {
  const { colors } = useTheme();
  const { text } = useKitText();
  const {
    refreshing,
    onRefresh,
    enabled = true,
    progressViewOffset = 0,
    accessibilityLabel = text('刷新', 'ໂຫຼດໃໝ່'),
    style,
    children,
    testID,
  } = useRefreshProps(props);
  const [isNear, setNear] = useState(false);
  return (
    <View style={style} testID={testID}>
      {children}
      {enabled && (
        <AppPressable
          role="button"
          accessibilityLabel={accessibilityLabel}
          aria-busy={refreshing}
          disabled={refreshing || !onRefresh}
          onPress={() => {
            // Disabled while it refreshes, it would not hear the pointer leave.
            setNear(false);
            onRefresh?.();
          }}
          onHoverIn={() => setNear(true)}
          onHoverOut={() => setNear(false)}
          onFocus={(event) => setNear(isFocusVisible(event))}
          onBlur={() => setNear(false)}
          style={[
            styles.handle,
            { top: progressViewOffset },
            (refreshing || isNear) && { backgroundColor: colors.surfaceContainer },
          ]}
        >
          {refreshing ? (
            <DelayedActivityIndicator size={14} color={colors.onSurfaceVariant} />
          ) : isNear ? (
            <MaterialSymbol name="refresh" size={14} color={colors.onSurfaceVariant} />
          ) : (
            <View style={[styles.sliver, { backgroundColor: colors.outlineVariant }]} />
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
  sliver: { position: 'absolute', top: 0, width: 32, height: 3, borderRadius: 1.5 },
});

import type { ReactNode } from 'react';
import { type ColorValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { type CardSurface, CardSurfaceContext } from '../cards/cardSurface';
import { AppSafeAreaView } from './AppSafeAreaView';

interface ScreenContainerProps {
  children?: ReactNode;
  /** A picture or gradient behind everything. */
  background?: ReactNode;
  /** Colours the screen, and lets its cards choose the look that suits it. */
  surface?: CardSurface | undefined;
  muted?: boolean | undefined;
  settingsBackground?: boolean | undefined;
  /** Colour of the strip behind the status bar. */
  topSafeAreaColor?: ColorValue | undefined;
  extendUnderStatusBar?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
  testID?: string | undefined;
}

/** The frame of a screen that lays out its own top bar and body. */
export function ScreenContainer({
  children,
  background,
  surface,
  muted = false,
  settingsBackground = false,
  topSafeAreaColor,
  extendUnderStatusBar = false,
  style,
  testID,
}: ScreenContainerProps) {
  const { colors } = useTheme();
  const { card, stitchSettings } = colors.semantic;
  const own = StyleSheet.flatten(style) ?? {};
  const color = surface
    ? card[surface]
    : settingsBackground
      ? stitchSettings.background
      : (own.backgroundColor ?? (muted ? colors.background : colors.surface));
  return (
    <CardSurfaceContext value={surface}>
      <AppSafeAreaView
        edges={extendUnderStatusBar ? [] : ['top']}
        testID={testID}
        style={[styles.fill, own, { backgroundColor: topSafeAreaColor ?? color }]}
      >
        {background}
        <View style={[styles.fill, topSafeAreaColor !== undefined && { backgroundColor: color }]}>
          {children}
        </View>
      </AppSafeAreaView>
    </CardSurfaceContext>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });

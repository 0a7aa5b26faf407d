/*
 * Draws one tab as a pressable column, the icon inside an indicator and the label beneath, and
 * turns a press into navigation. The caller supplies selection, ink and text settings, while the
 * indicator's colour and the route's symbol are looked up here. A press is announced to the
 * navigator first, and the route opens only if the tab is not selected and no listener objected.
 */
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { type ComponentType, memo } from 'react';
import { type ColorValue, StyleSheet, View } from 'react-native';
import { NAVIGATION_TOKENS } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { useNavigationPalette } from '../appBar/navigationPalette';
import { AppPressable } from '../pressable/AppPressable';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import { routeSymbol } from './tabBarItems';

interface TabButtonProps {
  routeKey: string;
  routeName: string;
  label: string;
  accessibilityLabel?: string | undefined;
  selected: boolean;
  /** Drawn for a route without an icon of its own. */
  Icon: ComponentType<{ size: number; color: ColorValue }>;
  color: ColorValue;
  isLao: boolean;
  /**
   * Lifts the limit of one line, so that an enlarged label wraps instead of being cut off.
   */
  largeText: boolean;
  navigation: Pick<BottomTabBarProps['navigation'], 'emit' | 'navigate'>;
}

/** One tab for a navigator's bar that is composed by hand. */
export const TabButton = memo(function TabButton({
  routeKey,
  routeName,
  label,
  accessibilityLabel,
  selected,
  Icon,
  color,
  isLao,
  largeText,
  navigation,
}: TabButtonProps) {
  const { indicator } = useNavigationPalette('neutral');
  // Undefined for a route that the table does not list; the caller's `Icon` is drawn then.
  const symbol = routeSymbol(routeName);
  const size = NAVIGATION_TOKENS.iconSize;

  const open = () => {
    // Sent for the selected tab too, so a screen that listens for `tabPress` hears a repeated
    // press. It must come before `navigate`: whether a listener has prevented the default is known
    // only once the event was emitted.
    const press = navigation.emit({ type: 'tabPress', target: routeKey, canPreventDefault: true });
    if (!selected && !press.defaultPrevented) navigation.navigate(routeName);
  };

  return (
    <AppPressable
      testID={`tab-${routeName}`}
      role="tab"
      aria-selected={selected}
      accessibilityLabel={accessibilityLabel}
      feedback="none"
      onPress={open}
      style={styles.tab}
    >
      <View style={[styles.indicator, selected && { backgroundColor: indicator }]}>
        {symbol ? (
          <MaterialSymbol name={symbol} size={size} color={color} fill={selected} />
        ) : (
          <Icon size={size} color={color} />
        )}
      </View>
      <AppText
        variant="micro"
        isLao={isLao}
        center
        numberOfLines={largeText ? undefined : 1}
        ellipsizeMode="tail"
        style={{ color, lineHeight: isLao ? 20 : 18 }}
      >
        {label}
      </AppText>
    </AppPressable>
  );
});

const { bottomIndicator } = NAVIGATION_TOKENS;

const styles = StyleSheet.create({
  tab: {
    flex: 1,
    minWidth: NAVIGATION_TOKENS.touchTarget,
    minHeight: NAVIGATION_TOKENS.bottomHeight,
    paddingVertical: 6,
    gap: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  indicator: {
    width: bottomIndicator.width,
    maxWidth: '100%',
    height: bottomIndicator.height,
    borderRadius: bottomIndicator.radius,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

/*
 * Connects the navigator's state to the plain NavigationBar. Routes become items, with titles from
 * the options, then the translations, then the route name. A press goes out as an event first,
 * then to the prepared presentation, and last to the navigator; once the new route is focused, the
 * layout effect confirms it to the presentation. While the keyboard is up, nothing is drawn.
 */
import type { BottomTabBarProps as NavigatorProps } from '@react-navigation/bottom-tabs';
import { memo, useLayoutEffect, useSyncExternalStore } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useI18n } from '../../core/i18n/context';
import { useFeedbackObstruction } from '../../design/feedback/useFeedbackInsets';
import { isKeyboardVisible, onKeyboardHide, onKeyboardShow } from '../../platform/keyboard';
import { NavigationBar, type NavigationBarItem } from './NavigationBar';
import { usePreparedTabPresentation } from './preparedContexts';
import { badgeOfOption, routeSymbol, tabAccent, tabBarTheme } from './tabBarItems';

export type BottomTabBarProps = Pick<NavigatorProps, 'state' | 'descriptors' | 'navigation'>;

/** The bar of the main tab navigator. */
export const BottomTabBar = memo(function BottomTabBar({
  state,
  descriptors,
  navigation,
}: BottomTabBarProps) {
  const { t } = useI18n();
  const insets = useSafeAreaInsets();
  const presentation = usePreparedTabPresentation();
  const keyboardShown = useSyncExternalStore(subscribeKeyboard, isKeyboardVisible);
  const obstruction = useFeedbackObstruction(!keyboardShown);
  const focused = state.routes[state.index];
  const focusedName = focused?.name;

  // Runs after the commit but before the screen is painted, on mounting and when the focused name
  // or the presentation changes.
  useLayoutEffect(() => {
    if (focusedName !== undefined) presentation?.confirm(focusedName);
  }, [presentation, focusedName]);

  // Stays below the hooks, which React needs called in the same order at each render.
  if (!focused || keyboardShown) return null;

  const titles: Readonly<Record<string, string>> = t.common.tabs;
  const items = state.routes.map(({ key, name }): NavigationBarItem => {
    const options = descriptors[key]?.options;
    return {
      key,
      label: options?.title ?? titles[name] ?? name,
      icon: routeSymbol(name) ?? 'groups',
      badge: badgeOfOption(options?.tabBarBadge),
      accent: tabAccent(name),
      accessibilityLabel: options?.tabBarAccessibilityLabel,
      testID: `tab-${name}`,
    };
  });

  const open = (key: string) => {
    const press = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true });
    const target = state.routes.find((route) => route.key === key);
    if (!target || press.defaultPrevented) return;
    // A press on the focused tab has been announced by now and goes no further, except while a
    // switch is pending: then it presents and navigates like a press on another tab.
    if (key === focused.key && !presentation?.isPending()) return;
    // The presentation is told before navigation starts; if navigate throws, it is cancelled and
    // the error goes on to the caller.
    presentation?.present(target.name);
    try {
      navigation.navigate(target.name, target.params);
    } catch (error) {
      presentation?.cancel();
      throw error;
    }
  };

  return (
    <View {...obstruction}>
      <NavigationBar
        testID="bottom-tab-bar"
        appearance="mainTabs"
        theme={tabBarTheme(focused.name)}
        bottomInset={insets.bottom}
        items={items}
        selectedKey={focused.key}
        onSelect={open}
        onLongPress={(key) => navigation.emit({ type: 'tabLongPress', target: key })}
      />
    </View>
  );
});

/**
 * Stands outside the component, so its identity is stable; a new function at each render would
 * make useSyncExternalStore subscribe again.
 */
function subscribeKeyboard(changed: () => void) {
  const stopShow = onKeyboardShow(changed);
  const stopHide = onKeyboardHide(changed);
  return () => {
    stopShow();
    stopHide();
  };
}

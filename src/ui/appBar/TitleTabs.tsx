/*
 * Shows the titles of a bar as a row of tabs that scrolls sideways and keeps the selected one in
 * view. Each tab stores its left edge under its title when it is laid out. Two paths scroll to
 * that edge: the layout of the selected tab itself, and an effect that runs when the selection or
 * the width of the actions changes. The choice of tab belongs to the caller, through selected and
 * onPress.
 */
import { useEffect, useRef } from 'react';
import { type ColorValue, ScrollView, StyleSheet, View } from 'react-native';
import { AppText } from '../../design/typography/AppText';
import { hasLao } from '../../design/typography/scripts';
import { AppPressable } from '../pressable/AppPressable';
import { type NavigationThemeName, useNavigationPalette } from './navigationPalette';
import { titleMetrics } from './titleMetrics';

export interface TopAppBarTitleTab {
  /** Tells the tabs of one bar apart as well. */
  title: string;
  selected: boolean;
  onPress: () => void;
  testID?: string | undefined;
}

interface TitleTabsProps {
  tabs: readonly TopAppBarTitleTab[];
  theme: NavigationThemeName;
  /**
   * Replaces the palette's colour for the tabs that are not selected; the selected one keeps the
   * palette's.
   */
  inactiveColor?: ColorValue | undefined;
  isLao: boolean;
  mainTabLook: boolean;
  /** A change of it leaves the strip another width, so the selected tab is brought back. */
  actionsWidth: number;
}

export function TitleTabs({
  tabs,
  theme,
  inactiveColor,
  isLao,
  mainTabLook,
  actionsWidth,
}: TitleTabsProps) {
  const palette = useNavigationPalette(theme);
  const strip = useRef<ScrollView>(null);
  // Kept in a ref because a new position needs no render; it is read only when the strip scrolls.
  // Titles are the keys here and in the list, so two tabs of one bar must not share one.
  const positions = useRef(new Map<string, number>());
  const selectedTitle = tabs.find((tab) => tab.selected)?.title;

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new width moves the strip too
  useEffect(() => {
    // Before the first layout no position is known, and the effect does nothing; the tab's
    // onLayout then does the scrolling. Later a new selection may leave every position as it was,
    // so no layout event can be relied on and the effect is needed.
    const x = selectedTitle === undefined ? undefined : positions.current.get(selectedTitle);
    if (x !== undefined) strip.current?.scrollTo({ x, animated: false });
  }, [selectedTitle, actionsWidth]);

  return (
    <ScrollView
      ref={strip}
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={[styles.row, mainTabLook && styles.mainTabRow]}
    >
      {tabs.map(({ title, selected, onPress, testID }) => (
        <AppPressable
          key={title}
          role="tab"
          aria-selected={selected}
          accessibilityLabel={title}
          stateColor={palette.selected}
          hitSlop={mainTabLook ? MAIN_TAB_SLOP : undefined}
          testID={testID}
          onPress={onPress}
          onLayout={({ nativeEvent: { layout } }) => {
            positions.current.set(title, layout.x);
            if (selected) strip.current?.scrollTo({ x: layout.x, animated: false });
          }}
          style={[styles.tab, mainTabLook ? styles.mainTab : styles.fullTarget]}
        >
          <AppText
            m3Role="titleMedium"
            style={[
              titleMetrics(isLao || hasLao(title)),
              { color: selected ? palette.selected : (inactiveColor ?? palette.inactive) },
            ]}
          >
            {title}
          </AppText>
          {selected && (
            <View
              testID={testID && `${testID}-indicator`}
              style={[
                styles.indicator,
                mainTabLook && styles.mainTabIndicator,
                { backgroundColor: palette.tabIndicator },
              ]}
            />
          )}
        </AppPressable>
      ))}
    </ScrollView>
  );
}

/**
 * Serves as touch slop and as the row's vertical padding, so the enlarged targets fit inside the
 * strip: 34 + 6 + 6 = 46 at the least height. Side by side, two slops take 12 of the gap of 20, so
 * neighbours do not overlap.
 */
const MAIN_TAB_SLOP = 6;

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  row: { gap: 16, alignItems: 'center' },
  // The strip cuts off touches and drawing at its own edges.
  mainTabRow: { gap: 20, paddingVertical: MAIN_TAB_SLOP },
  tab: { alignItems: 'center', justifyContent: 'center' },
  fullTarget: { minWidth: 48, minHeight: 48 },
  mainTab: { minHeight: 34, paddingVertical: 4 },
  indicator: {
    position: 'absolute',
    bottom: 0,
    alignSelf: 'center',
    width: 24,
    height: 3,
    borderRadius: 2,
    pointerEvents: 'none',
  },
  mainTabIndicator: { width: 20, bottom: -2 },
});

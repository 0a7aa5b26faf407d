/*
 * Draws a strip of tabs that either share the width or scroll sideways, and centres the selected
 * one when it scrolls. Layout events drive it: the strip reports its width and hidden copies of
 * the labels report theirs, and from both each render decides which of the two rows to build. Tab
 * positions are kept in a ref, because they matter to the scroll offset and not to what is drawn.
 * Selection belongs to the caller: a press hands over a key, and the strip changes when a new
 * selectedKey comes back.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { NAVIGATION_TOKENS, STATE_LAYER } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { type NavigationThemeName, useNavigationPalette } from '../appBar/navigationPalette';
import { AppPressable } from '../pressable/AppPressable';
import { centredOffset, overflows, TAB_PADDING } from './tabsLayout';

export interface AppTabItem {
  /**
   * Has to be unique in the strip, as it identifies the React child, the stored position and the
   * default testID.
   */
  key: string;
  label: string;
  testID?: string | undefined;
}

export interface AppTabsProps {
  items: readonly AppTabItem[];
  /**
   * A key that matches no item leaves every tab unselected and the scroll offset alone.
   */
  selectedKey: string;
  /** Not called for the tab that is selected already. */
  onSelect: (key: string) => void;
  variant?: 'primary' | 'secondary' | undefined;
  /** By itself the strip scrolls only when the labels do not fit side by side. */
  layout?: 'auto' | 'scrollable' | undefined;
  theme?: NavigationThemeName | undefined;
  isLao?: boolean | undefined;
  testID?: string | undefined;
}

/** Switches between the sections of a screen. */
export function AppTabs({
  items,
  selectedKey,
  onSelect,
  variant = 'primary',
  layout = 'auto',
  theme,
  isLao,
  testID = 'app-tabs',
}: AppTabsProps) {
  const palette = useNavigationPalette(theme);
  const [width, setWidth] = useState(0);
  // Sizes are held by label text, not by key, so two tabs with the same label share one entry.
  const [measured, setMeasured] = useState<ReadonlyMap<string, number>>(new Map());
  const positions = useRef(new Map<string, { x: number; width: number }>());
  const row = useRef<ScrollView>(null);

  const labels = items.map((item) => item.label);
  const scrolls = layout === 'scrollable' || overflows({ width, labels, measured });

  const centre = useCallback(
    (key: string) => {
      // A tab that has not been laid out has no position yet; its own onLayout centres it later if
      // it is selected.
      const tab = positions.current.get(key);
      if (tab) row.current?.scrollTo({ x: centredOffset(tab, width), animated: false });
    },
    [width],
  );
  // The callback changes with the width, so a resized strip is centred anew, just as one with a
  // new selection is.
  useEffect(() => {
    if (scrolls) centre(selectedKey);
  }, [scrolls, centre, selectedKey]);

  // Handing back the same map for an unchanged size lets React skip the update. A changed size
  // needs a new map, since one altered in place would look the same to React.
  const measure = (label: string, size: number) =>
    setMeasured((before) =>
      before.get(label) === size ? before : new Map(before).set(label, size),
    );

  // An item's own testID replaces the default name and is carried on to the parts inside the tab,
  // such as its indicator; the measured copies go on using the strip's testID and the key.
  const tabs = items.map(({ key, label, testID: name = `${testID}-${key}` }) => {
    const selected = key === selectedKey;
    return (
      <AppPressable
        key={key}
        testID={name}
        role="tab"
        aria-selected={selected}
        accessibilityLabel={label}
        feedback="none"
        stateColor={palette.selected}
        onPress={() => {
          if (!selected) onSelect(key);
        }}
        onLayout={({ nativeEvent }) => {
          positions.current.set(key, nativeEvent.layout);
          // Going from the fixed row to the scrolling one mounts the tabs again, so the effect may
          // run with positions from the fixed row; this call sets the offset from the new one.
          if (selected) centre(key);
        }}
        style={[styles.tab, !scrolls && styles.share]}
      >
        {({ pressed }) => (
          <>
            <View
              testID={`${name}-feedback-surface`}
              style={[styles.surface, selected && { backgroundColor: palette.tabSelectedSurface }]}
            >
              <AppText
                m3Role="labelLarge"
                isLao={isLao}
                center
                style={{ color: selected ? palette.selected : palette.inactive }}
              >
                {label}
              </AppText>
              {pressed && (
                <View
                  aria-hidden
                  testID={`${name}-pressed`}
                  style={[styles.pressed, { backgroundColor: palette.selected }]}
                />
              )}
            </View>
            {selected && (
              <View
                testID={`${name}-indicator`}
                style={[
                  styles.indicator,
                  variant === 'primary' ? styles.primary : styles.secondary,
                  { backgroundColor: palette.tabIndicator },
                ]}
              />
            )}
          </>
        )}
      </AppPressable>
    );
  });

  // The label copies stay mounted beside either row, so a changed label is measured even after the
  // choice is made. They lie out of the flow, unseen and untouchable, and do not shrink; a label
  // inside a shared tab could be squeezed and report too small a width.
  return (
    <View
      testID={testID}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={{ backgroundColor: palette.surface }}
    >
      {scrolls ? (
        <ScrollView
          ref={row}
          horizontal
          role="tablist"
          testID={`${testID}-scroll`}
          showsHorizontalScrollIndicator={false}
        >
          {tabs}
        </ScrollView>
      ) : (
        <View role="tablist" testID={`${testID}-fixed`} style={styles.fixed}>
          {tabs}
        </View>
      )}
      <View aria-hidden style={styles.measuring}>
        {items.map(({ key, label }) => (
          <AppText
            key={key}
            testID={`${testID}-measure-${key}`}
            m3Role="labelLarge"
            isLao={isLao}
            onLayout={({ nativeEvent }) => measure(label, nativeEvent.layout.width)}
            style={styles.unshrunk}
          >
            {label}
          </AppText>
        ))}
      </View>
    </View>
  );
}

const { primaryIndicator } = NAVIGATION_TOKENS;

/**
 * The surface clips what it holds, which gives the pressed layer its round ends. The indicator
 * lies outside that surface, at the bottom of the tab: primary has a fixed width in the middle,
 * secondary spans the tab.
 */
const styles = StyleSheet.create({
  measuring: {
    position: 'absolute',
    top: 0,
    right: 0,
    left: 0,
    flexDirection: 'row',
    overflow: 'hidden',
    opacity: 0,
    pointerEvents: 'none',
  },
  unshrunk: { flexShrink: 0 },
  fixed: { flexDirection: 'row' },
  tab: {
    minWidth: NAVIGATION_TOKENS.touchTarget,
    minHeight: NAVIGATION_TOKENS.tabHeight,
    alignItems: 'center',
    justifyContent: 'center',
  },
  share: { flex: 1 },
  surface: {
    maxWidth: '100%',
    paddingHorizontal: TAB_PADDING,
    paddingVertical: 12,
    borderRadius: 999,
    overflow: 'hidden',
  },
  pressed: {
    ...StyleSheet.absoluteFill,
    opacity: STATE_LAYER.pressed,
    pointerEvents: 'none',
  },
  indicator: { position: 'absolute', bottom: 0, pointerEvents: 'none' },
  primary: {
    alignSelf: 'center',
    width: primaryIndicator.width,
    height: primaryIndicator.height,
    borderRadius: primaryIndicator.radius,
  },
  secondary: { right: 0, left: 0, height: 2 },
});

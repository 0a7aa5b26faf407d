/*
 * Draws one tab's icon, badge and label in one of two designs, chosen by `mainTabs`. The main
 * design takes its colours from the theme, prefers glyphs and lays a pill behind the selected
 * icon; the other takes its colours from the palette and fills the indicator itself. `tabInk`
 * settles one colour that icon and label share. Selection comes in as a prop, so both looks of a
 * tab can be drawn at the same time.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { NAVIGATION_TOKENS } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { useFontScale } from '../../design/typography/useFontScale';
import type { NavigationPalette } from '../appBar/navigationPalette';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import type { MaterialSymbolName } from '../symbols/materialSymbols';
import { badgeText, mainTabGlyph } from './tabBarItems';

/** From this system font scale on, labels may take as many lines as they need. */
const LARGE_TEXT = 1.15;

/** A badge that grew further would hide the icon; the tab reads the count out in full. */
const BADGE_GROWTH = 1.3;

interface TabPictureProps {
  icon: MaterialSymbolName;
  label: string;
  /**
   * Expected as a whole number, the way `badgeCount` gives it: 0.5 would pass the test for a badge
   * and be written out as 0.5.
   */
  count: number;
  selected: boolean;
  isLao: boolean;
  /**
   * Needed in the main design as well, where the digits of the badge still take `onBadge` from it.
   */
  palette: NavigationPalette;
  /**
   * Has an effect only on a selected main tab, where it picks the pill and the ink. The main badge
   * is coral under either accent.
   */
  accent: 'coral' | 'green';
  mainTabs: boolean;
  testID: string;
}

/** Icon, badge and label of one tab, in its selected or its resting look. */
export const TabPicture = memo(function TabPicture(props: TabPictureProps) {
  const { icon, label, count, selected, isLao, palette, accent, mainTabs, testID } = props;
  const main = useTheme().colors.semantic.mainTabs;
  const fontScale = useFontScale();
  const color = tabInk(props, main);
  // Undefined outside the main design and for a symbol without a glyph. Both cases fall back to
  // the material symbol, so a tab that is missing from the glyph table still has an icon.
  const glyph = mainTabs ? mainTabGlyph(icon) : undefined;

  // The pill reaches 6 beyond the indicator of 22 at the top and the bottom, which makes it 34
  // high, and its radius of 17 rounds the ends fully. A selected main tab leaves its badge out
  // whatever the count; the other design keeps it.
  return (
    <View style={[styles.picture, mainTabs && styles.mainPicture]}>
      <View
        testID={`${testID}-indicator`}
        style={[
          styles.indicator,
          mainTabs && styles.mainIndicator,
          !mainTabs && selected && { backgroundColor: palette.indicator },
        ]}
      >
        {mainTabs && selected && (
          <View
            style={[
              styles.pill,
              { backgroundColor: accent === 'coral' ? main.coralSoft : main.greenSoft },
            ]}
          />
        )}
        {glyph ? (
          <MainTabIcon
            testID={`${testID}-icon`}
            name={glyph}
            size={22}
            color={color}
            strokeWidth={selected ? 2.1 : 1.7}
          />
        ) : (
          <MaterialSymbol
            testID={`${testID}-icon`}
            name={icon}
            size={NAVIGATION_TOKENS.iconSize}
            color={color}
            fill={selected}
          />
        )}
        {count > 0 && !(mainTabs && selected) && (
          <View
            testID={`${testID}-badge`}
            style={[
              styles.badge,
              { backgroundColor: mainTabs ? main.coral : palette.badge },
              mainTabs && [styles.mainBadge, { boxShadow: `0 0 0 2px ${main.surface}` }],
            ]}
          >
            <AppText
              m3Role="labelMedium"
              isNum
              maxFontSizeMultiplier={BADGE_GROWTH}
              style={[{ color: palette.onBadge }, mainTabs && styles.mainBadgeText]}
            >
              {badgeText(count)}
            </AppText>
          </View>
        )}
      </View>
      <AppText
        m3Role="labelMedium"
        center
        numberOfLines={fontScale > LARGE_TEXT ? undefined : 2}
        ellipsizeMode="tail"
        style={[
          styles.label,
          mainTabs && styles.mainLabel,
          mainTabs && isLao && styles.mainLaoLabel,
          { color },
        ]}
      >
        {label}
      </AppText>
    </View>
  );
});

/**
 * Derived from the theme, so a colour renamed there fails type checking here.
 */
type MainTabColors = ReturnType<typeof useTheme>['colors']['semantic']['mainTabs'];

/** The colour of a tab's icon and label. */
export function tabInk(
  look: Pick<TabPictureProps, 'selected' | 'mainTabs' | 'accent' | 'palette'>,
  main: MainTabColors,
) {
  // Ordinary tabs are settled here, so `accent` counts only further down.
  if (!look.mainTabs) return look.selected ? look.palette.selected : look.palette.inactive;
  if (!look.selected) return main.muted;
  return look.accent === 'coral' ? main.coral : main.greenInk;
}

/**
 * The badge's place is worked out from the same height that the indicator has, so the two move
 * together when the token changes.
 */
const { bottomIndicator } = NAVIGATION_TOKENS;

/**
 * In a style array the later entry wins, so the `main` styles replace just what they name.
 * `mainBadge` builds on the 22 of `mainIndicator`: 22 + 4 - 15 = 11 sets its lower edge, and at
 * its least height of 15 it stands 4 above the indicator. Change both places together.
 */
const styles = StyleSheet.create({
  picture: { width: '100%', alignItems: 'center', gap: 2 },
  mainPicture: { gap: 4 },
  indicator: {
    width: bottomIndicator.width,
    maxWidth: '100%',
    height: bottomIndicator.height,
    borderRadius: bottomIndicator.radius,
    alignItems: 'center',
    justifyContent: 'center',
  },
  mainIndicator: { width: 50, height: 22 },
  pill: {
    position: 'absolute',
    top: -6,
    right: 0,
    bottom: -6,
    left: 0,
    // A browser draws positioned views over drawings such as the icon.
    zIndex: -1,
    borderRadius: 17,
  },
  badge: {
    position: 'absolute',
    // 3 above the indicator; held at its lower edge, so that large digits grow away from the icon.
    bottom: bottomIndicator.height + 3 - 16,
    right: 0,
    minWidth: 18,
    minHeight: 16,
    paddingHorizontal: 4,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
  },
  mainBadge: { bottom: 22 + 4 - 15, right: 4, minWidth: 15, minHeight: 15, borderRadius: 8 },
  mainBadgeText: { fontSize: 9, lineHeight: 13.5, fontWeight: '700' },
  label: { width: '100%', paddingHorizontal: 2 },
  mainLabel: { fontSize: 10, lineHeight: 15, fontWeight: '600' },
  mainLaoLabel: { lineHeight: 18 },
});

/*
 * Lays out the hub: a top bar with a favourites button, a scroller with the advertising section
 * above the tools, and advertising feedback outside the scroller. Scroll position and the layouts
 * of viewport and banner feed one geometry hook, which is given the caller's visibility callback.
 * The presence of a back handler switches between page and tab form. Handlers not used here are
 * gathered up and passed on to the tools.
 */
import Star from 'lucide-react-native/icons/star';
import { memo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { TOP_APP_BAR_ACTION_STYLE } from '../../ui/appBar/appBarLayout';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { MemberText } from '../../ui/member/MemberFeedback';
import { AppPressable } from '../../ui/pressable/AppPressable';
import type { AdvertisingBannerModel } from '../advertising/slot/AdvertisingBanner';
import { NO_ADVERTISEMENT } from '../advertising/slot/AdvertisingConfiguration';
import { AdvertisingFeedback } from '../advertising/slot/AdvertisingFeedback';
import { useAdvertisingGeometry } from '../advertising/slot/useAdvertisingGeometry';
import { FeaturedSection } from './FeaturedSection';
import { type ToolHandlers, TranslationTools } from './TranslationTools';
import { hubGutter, useHubLook } from './useHubLook';

interface TranslationHubViewProps extends ToolHandlers {
  readonly onFavorites: () => void;
  /**
   * Also selects the form: with it the bar is a page bar and the bottom inset is added, without it
   * the bar is a tab bar.
   */
  readonly onBack?: (() => void) | undefined;
  /**
   * May be left out together with the two props below; the view then draws the empty banner.
   */
  readonly advertising?: AdvertisingBannerModel;
  readonly advertisingFeedback?: string | null;
  readonly onAdvertisingVisibilityChanged?: (fraction: number) => void;
}

/**
 * Stands in when no advertising is passed. As a module constant it keeps the same identity and
 * callbacks on every render, which a literal in the parameter list would not.
 */
const NO_BANNER: AdvertisingBannerModel = {
  snapshot: NO_ADVERTISEMENT,
  busy: false,
  onPress() {},
  onImageLoaded() {},
  onImageFailed() {},
};

export function TranslationHubView({
  onBack,
  onFavorites,
  advertising = NO_BANNER,
  advertisingFeedback,
  onAdvertisingVisibilityChanged,
  ...tools
}: TranslationHubViewProps) {
  const { copy, isLao, palette } = useHubLook();
  const { width } = useWindowDimensions();
  // Only the bottom is used, and only on a page: an inset of 34 gives 24 + 34 = 58 of padding
  // there, against 24 in the tab.
  const insets = useSafeAreaInsets();
  // Needs all three of its handlers attached below: the scroller's layout, its scrolling and the
  // banner's layout. Dropping one would leave it without that part of the measurement.
  const geometry = useAdvertisingGeometry(onAdvertisingVisibilityChanged);
  // In the tab, the tab bar keeps clear of the system's.
  const paddingBottom = 24 + (onBack ? insets.bottom : 0);
  // Scroll events are throttled to about one per 16 ms, close to a frame, so the geometry follows
  // the movement. The feedback is a sibling of the scroller and does not scroll away with the
  // content.
  return (
    <ScreenContainer
      testID="translation-hub-screen"
      muted
      topSafeAreaColor={palette.surface}
      style={{ backgroundColor: palette.background }}
    >
      <AppTopAppBar
        testID="translation-hub-top-app-bar"
        titleTestID="translation-hub-title"
        title={copy.title}
        variant={onBack ? 'page' : 'tab'}
        onBack={onBack}
        action={<FavoritesAction onPress={onFavorites} />}
      />
      <AppScrollView
        testID="translation-hub-scroll"
        onLayout={geometry.onViewportLayout}
        onScroll={geometry.onScroll}
        scrollEventThrottle={16}
        contentContainerStyle={[
          styles.content,
          { paddingHorizontal: hubGutter(width), paddingBottom },
        ]}
      >
        <FeaturedSection advertising={advertising} onBannerLayout={geometry.onBannerLayout} />
        <TranslationTools width={width} {...tools} />
      </AppScrollView>
      <AdvertisingFeedback message={advertisingFeedback} isLao={isLao} busy={advertising.busy} />
    </ScreenContainer>
  );
}

/**
 * Memoised because the view builds a new action element on each render; with an unchanged onPress
 * the button itself is skipped.
 */
const FavoritesAction = memo(function FavoritesAction({
  onPress,
}: {
  readonly onPress: () => void;
}) {
  const { copy, palette } = useHubLook();
  return (
    <AppPressable
      testID="translation-hub-favorites"
      role="button"
      aria-label={copy.favorites}
      onPress={onPress}
      style={[TOP_APP_BAR_ACTION_STYLE, styles.favorites]}
    >
      <View style={[styles.pill, { backgroundColor: palette.favoriteSurface }]}>
        <Star size={16} color={palette.star} fill={palette.star} />
        <MemberText
          variant="caption"
          medium
          maxFontSizeMultiplier={1.2}
          style={{ color: palette.favoriteText }}
        >
          {copy.favorites}
        </MemberText>
      </View>
    </AppPressable>
  );
});

/**
 * The minimum width belongs to the pressable and the colour to the pill inside it, so the touch
 * area can be larger than what is seen.
 */
const styles = StyleSheet.create({
  content: { paddingTop: 14, gap: 16 },
  favorites: { minWidth: 88, borderRadius: 24 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    minHeight: 32,
    paddingHorizontal: 12,
    borderRadius: 999,
  },
});

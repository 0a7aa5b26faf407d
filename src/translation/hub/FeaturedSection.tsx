/*
 * Shows the hub's advertising section: a heading row, then a rounded frame holding the served
 * banner with a shaded layer of words on top. The banner's state and callbacks come in from the
 * parent and are passed straight through, and its layout events go back up. The words layer takes
 * nothing from the banner; it reads its copy and colours from the hub's look, so a new picture
 * leaves it as it is. Touches pass through that layer to the banner beneath.
 */
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import { memo, useId } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { LinearGradient, Rect, Stop } from 'react-native-svg';
import { createShadowStyle } from '../../design/tokens';
import { AppText, type AppTextProps } from '../../design/typography/AppText';
import { MeasuredDrawing } from '../../ui/gradient/MeasuredDrawing';
import { MemberText } from '../../ui/member/MemberFeedback';
import {
  AdvertisingBanner,
  type AdvertisingBannerModel,
} from '../advertising/slot/AdvertisingBanner';
import { useHubLook } from './useHubLook';

interface FeaturedSectionProps {
  /**
   * Spread whole onto the banner, so a change in any of its fields redraws the section.
   */
  readonly advertising: AdvertisingBannerModel;
  readonly onBannerLayout: (event: LayoutChangeEvent) => void;
}

/** The advertising frame. Its words are the hub's own, whichever picture is served. */
export function FeaturedSection({ advertising, onBannerLayout }: FeaturedSectionProps) {
  const { copy, palette } = useHubLook();
  // The layout handler and style come after the spread and so win over fields of the same name in
  // the model. The overlay follows the banner because later siblings paint on top.
  return (
    <View style={styles.section}>
      <View style={styles.heading}>
        <MemberText variant="body" bold style={{ color: palette.heading }}>
          {copy.featured}
        </MemberText>
        <MemberText variant="caption" style={{ color: palette.muted }}>
          {copy.sponsored}
        </MemberText>
      </View>
      <View
        testID="translation-featured-ad"
        style={[
          styles.frame,
          { borderColor: palette.outline, backgroundColor: palette.surface },
          createShadowStyle('level1', palette.shadow),
        ]}
      >
        <AdvertisingBanner {...advertising} onLayout={onBannerLayout} style={styles.banner} />
        <Overlay />
      </View>
    </View>
  );
}

/**
 * Pairs of offset and opacity, from the clear top to the dark foot where most of the words stand.
 * The offset doubles as the React key below, so no two rows may share one.
 */
const SHADING = [
  [0, 0],
  [0.48, 0.35],
  [1, 0.85],
] as const;

/** The advertising slot redraws the frame often, and never these words. */
const Overlay = memo(function Overlay() {
  // With no props the memo comparison always holds, so a redraw can come only from what this hook
  // reads, such as a change of language or theme.
  const { copy, palette } = useHubLook();
  // Unique to each mounted overlay, so two on screen do not pick up each other's gradient. Colons
  // that useId may put in are removed because the id is used inside a url(#...) reference.
  const id = `translation-ad-${useId().replaceAll(':', '')}`;
  // The action pill here is only drawn: the layer has pointerEvents set to none, so a press on it
  // lands on the banner. The gradient waits for the measured size, which the Rect needs to cover
  // the frame.
  return (
    <View style={styles.overlay}>
      <MeasuredDrawing>
        {({ width, height }) => (
          <>
            <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
              {SHADING.map(([at, opacity]) => (
                <Stop key={at} offset={at} stopColor={palette.adOverlay} stopOpacity={opacity} />
              ))}
            </LinearGradient>
            <Rect width={width} height={height} fill={`url(#${id})`} />
          </>
        )}
      </MeasuredDrawing>
      <View style={[styles.chip, styles.location, { backgroundColor: palette.adChip }]}>
        <Line size={10} color={palette.onAd} bold>
          {copy.adLocation}
        </Line>
      </View>
      <View style={styles.foot}>
        <View style={styles.words}>
          <View style={styles.campaign}>
            <View style={[styles.chip, { backgroundColor: palette.adBadge }]}>
              <Line size={10} color={palette.onAdBadge} bold>
                {copy.adBadge}
              </Line>
            </View>
            <Line size={11} color={palette.onAdMuted}>
              {copy.adCampaign}
            </Line>
          </View>
          <Line size={14} color={palette.onAd} bold>
            {copy.adTitle}
          </Line>
          <Line size={11} color={palette.onAdMuted}>
            {copy.adDescription}
          </Line>
        </View>
        <View style={[styles.action, { backgroundColor: palette.surface }]}>
          <Line size={11} color={palette.heading} bold>
            {copy.adAction}
          </Line>
          <ArrowRight size={12} color={palette.heading} />
        </View>
      </View>
    </View>
  );
});

/** The frame keeps its shape at any text size, so its lines grow only a little. */
function Line({ size, color, ...text }: AppTextProps & { size: number; color: string }) {
  // The fixed props follow the spread, so a caller cannot override the single line, the growth
  // limit or the style. Line height is rounded up to whole units: size 10 gives 15, 11 gives 17
  // and 14 gives 21.
  return (
    <AppText
      {...text}
      numberOfLines={1}
      maxFontSizeMultiplier={1.15}
      style={{ color, flexShrink: 1, fontSize: size, lineHeight: Math.ceil(size * 1.5) }}
    />
  );
}

/**
 * The banner's aspect ratio sets the frame's height, half its inner width. The overlay is absolute
 * and adds nothing to it, which is why its text has to stay small.
 */
const styles = StyleSheet.create({
  section: { gap: 10 },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  frame: { borderRadius: 24, borderWidth: 1, overflow: 'hidden' },
  banner: { aspectRatio: 2, borderRadius: 24 },
  overlay: {
    position: 'absolute',
    inset: 0,
    justifyContent: 'space-between',
    pointerEvents: 'none',
  },
  chip: { paddingHorizontal: 8, paddingVertical: 1, borderRadius: 999 },
  location: { alignSelf: 'flex-end', margin: 12 },
  foot: { flexDirection: 'row', alignItems: 'flex-end', gap: 6, padding: 12 },
  words: { flex: 1, gap: 2 },
  campaign: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  action: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 9,
    paddingVertical: 5,
    borderRadius: 999,
  },
});

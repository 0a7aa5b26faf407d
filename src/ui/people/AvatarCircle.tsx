/*
 * Shows a person's picture in a circle, a blank circle while it is awaited, or a letter when there
 * is none to show. The address goes through the image cache first, and the resulting `uri` drives
 * both the activity props and the failure tracking. The three outcomes are tested in that order:
 * waiting, picture, letter.
 */
import { StyleSheet, View } from 'react-native';
import { publicImageCache } from '../../core/images/publicImageCache';
import { useCachedPublicImage } from '../../core/images/useCachedPublicImage';
import { useForegroundImageActivity } from '../../core/images/useForegroundImageActivity';
import { usePictureRecovery } from '../../core/images/usePictureRecovery';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { PictureView } from '../../platform/PictureView';
import { firstGlyph, isDrawable } from './avatar';

interface AvatarCircleProps {
  url?: string | null | undefined;
  /** Its first character stands in for a missing picture. */
  fallbackGlyph?: string | undefined;
  fallbackBackgroundColor?: string | undefined;
  fallbackTextColor?: string | undefined;
  size?: number | undefined;
  loading?: boolean | undefined;
  /**
   * Replaces the test id of every state; without it the id tells which of the three is shown.
   */
  testID?: string | undefined;
}

export function AvatarCircle({
  url,
  fallbackGlyph = 'Q',
  fallbackBackgroundColor,
  fallbackTextColor,
  size = 56,
  loading = false,
  testID,
}: AvatarCircleProps) {
  const { colors } = useTheme();
  const uri = useCachedPublicImage(url);
  const activity = useForegroundImageActivity(uri);
  const { hasFailed, onError } = usePictureRecovery(uri);
  // Shared by all three outcomes, so the layout does not shift when one gives way to another. Half
  // the size as radius makes it round.
  const circle = {
    width: size,
    height: size,
    borderRadius: size / 2,
    backgroundColor: colors.surfaceContainer,
  };

  // A drawable `url` without a `uri` means that the cache has not supplied the picture yet. The
  // blank circle keeps the letter from flashing up before it.
  if (loading || (isDrawable(url) && !uri)) {
    return <View testID={testID ?? 'avatar-circle-loading'} style={circle} />;
  }
  // Once the picture has failed, this is skipped and the letter is drawn, for as long as
  // `hasFailed` holds.
  if (isDrawable(uri) && !hasFailed) {
    return (
      <PictureView
        {...activity}
        testID={testID ?? 'avatar-circle-image'}
        source={publicImageCache.source(uri) ?? null}
        contentFit="cover"
        transition={0}
        onError={onError}
        style={[circle, styles.clipped]}
      />
    );
  }
  // The letter scales with the circle: at the default size of 56, the font is 21 (from 21.28) and
  // the line height 25 (from 24.64).
  return (
    <View
      testID={testID ?? 'avatar-circle-fallback'}
      style={[
        circle,
        styles.centred,
        { backgroundColor: fallbackBackgroundColor ?? colors.primary },
      ]}
    >
      <AppText
        bold
        // Part of a picture of fixed size.
        allowFontScaling={false}
        style={{
          color: fallbackTextColor ?? colors.onPrimary,
          fontSize: Math.round(size * 0.38),
          lineHeight: Math.round(size * 0.44),
        }}
      >
        {firstGlyph(fallbackGlyph)}
      </AppText>
    </View>
  );
}

/**
 * The picture is clipped so that its corners follow the circle's radius.
 */
const styles = StyleSheet.create({
  clipped: { overflow: 'hidden' },
  centred: { alignItems: 'center', justifyContent: 'center' },
});

/*
 * Paints a named gradient from the partner profile palette as an SVG that fills its parent and
 * lets touches through. The kind selects a row of stops, whose role names are looked up in the
 * current theme, so the colours follow the theme. The 'cover' kind also gets a circle and a hill
 * drawn over the gradient.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { useInstanceId } from '../../design/feedback/instanceId';
import { useTheme } from '../../design/theme/ThemeProvider';
import { gradientStop } from '../../ui/gradient/gradientColor';

/** The palette's role at each stop, in percent of the way. */
const GRADIENTS = {
  cover: { 0: 'coverStart', 62: 'coverMiddle', 100: 'coverEnd' },
  shade: { 0: 'coverShadeTop', 30: 'transparentBlack', 100: 'coverShadeBottom' },
  viewer: {
    0: 'coverShadeTop',
    25: 'transparentBlack',
    50: 'transparentBlack',
    100: 'viewerShade',
  },
  tile: { 0: 'transparentBlack', 60: 'transparentBlack', 100: 'tileShade' },
  avatar: { 0: 'avatarStart', 100: 'avatarEnd' },
  ring: { 0: 'accent', 100: 'ringEnd' },
  text: { 0: 'textTileStart', 100: 'textTileEnd' },
} as const;

/**
 * Derived from the table, so a new row there becomes a valid kind at once.
 */
type ProfileGradientKind = keyof typeof GRADIENTS;

/**
 * These run from the top left corner to the bottom right; the others run straight down.
 */
const DIAGONAL: readonly ProfileGradientKind[] = ['avatar', 'ring', 'text'];
/**
 * Drawn after the circle, in the 390 by 240 viewBox. Its top at y 92 covers the lower part of the
 * circle, which reaches down to 108, and its right end at 410 is cut off by the edge.
 */
const HILL = 'M220 202C220 95 268 92 310 92C374 92 410 111 410 202Z';

/** A decorative layer over the whole of its parent. */
export const ProfileGradient = memo(function ProfileGradient({
  kind,
}: {
  readonly kind: ProfileGradientKind;
}) {
  const palette = useTheme().colors.semantic.partnerProfile;
  // The rectangle finds its gradient by this id. On the web ids are shared across the document, so
  // two layers with the same id could take each other's colours.
  const id = useInstanceId('profile-gradient');
  return (
    <View aria-hidden style={styles.layer}>
      <Svg width="100%" height="100%" viewBox="0 0 390 240" preserveAspectRatio="none">
        <LinearGradient id={id} x1="0" y1="0" x2={DIAGONAL.includes(kind) ? '1' : '0'} y2="1">
          {Object.entries(GRADIENTS[kind]).map(([percent, role]) => (
            <Stop key={percent} offset={Number(percent) / 100} {...gradientStop(palette[role])} />
          ))}
        </LinearGradient>
        <Rect width={390} height={240} fill={`url(#${id})`} />
        {kind === 'cover' && (
          <>
            <Circle cx={306} cy={80} r={28} fill={palette.sun} />
            <Path d={HILL} fill={palette.rock} opacity={0.85} />
          </>
        )}
      </Svg>
    </View>
  );
});

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});

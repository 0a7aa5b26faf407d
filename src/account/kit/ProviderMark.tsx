/*
 * Draws the Google or Facebook mark as vector paths in the brands' own colours, which don't follow
 * the app's theme.
 */
import { Path, Svg } from 'react-native-svg';
import { EXTERNAL_BRAND_COLORS as BRAND } from '../../design/theme/colorSets';

/**
 * One path in the same 24 by 24 space as Google's; the letter is left open, so the background
 * shows through it.
 */
const FACEBOOK =
  'M24 12.073c0-6.627-5.373-12-12-12s-12 5.373-12 12c0 5.99 4.388 10.954 10.125 11.854v-8.385H7.078v-3.47h3.047V9.43c0-3.007 1.792-4.669 4.533-4.669 1.312 0 2.686.235 2.686.235v2.953H15.83c-1.491 0-1.956.925-1.956 1.874v2.25h3.328l-.532 3.47h-2.796v8.385C19.612 23.027 24 18.062 24 12.073z';

/**
 * Pairs of fill and path that together make the letter. The fill also serves as React key, so no
 * two entries may share a colour.
 */
const GOOGLE = [
  [
    BRAND.googleBlue,
    'M22.56 12.25c0-.78-.07-1.53-.2-2.25H12v4.26h5.92c-.26 1.37-1.04 2.53-2.21 3.31v2.77h3.57c2.08-1.92 3.28-4.74 3.28-8.09z',
  ],
  [
    BRAND.googleGreen,
    'M12 23c2.97 0 5.46-.98 7.28-2.66l-3.57-2.77c-.98.66-2.23 1.06-3.71 1.06-2.86 0-5.29-1.93-6.16-4.53H2.18v2.84C3.99 20.53 7.7 23 12 23z',
  ],
  [
    BRAND.googleYellow,
    'M5.84 14.09c-.22-.66-.35-1.36-.35-2.09s.13-1.43.35-2.09V7.07H2.18C1.43 8.55 1 10.22 1 12s.43 3.45 1.18 4.93l2.85-2.22.81-.62z',
  ],
  [
    BRAND.googleRed,
    'M12 5.38c1.62 0 3.06.56 4.21 1.64l3.15-3.15C17.45 2.09 14.97 1 12 1 7.7 1 3.99 3.47 2.18 7.07l3.66 2.84c.87-2.6 3.3-4.53 6.16-4.53z',
  ],
] as const;

interface ProviderMarkProps {
  readonly provider: 'google' | 'facebook';
  readonly size?: number | undefined;
}

/** A sign-in provider's mark, silent: the button that carries it has the name. */
export function ProviderMark({ provider, size = 18 }: ProviderMarkProps) {
  // The view box stays at 24 whatever the size, so the paths scale with it: at the default 18,
  // every unit is drawn 0.75 wide.
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" aria-hidden>
      {provider === 'facebook' ? (
        <Path d={FACEBOOK} fill={BRAND.facebook} />
      ) : (
        GOOGLE.map(([color, arc]) => <Path key={color} d={arc} fill={color} />)
      )}
    </Svg>
  );
}

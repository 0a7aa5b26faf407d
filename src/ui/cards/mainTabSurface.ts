/*
 * Builds the layered box shadows of the main tabs' cards. Each size is a fixed pair of layers that
 * gets its colour only when asked for, so the geometry stays independent of the theme.
 */
import type { BoxShadowValue, ColorValue } from 'react-native';
import type { ThemeColors } from '../../design/theme/resolveThemeColors';

type Layer = readonly [offsetY: number, blurRadius: number, spreadDistance: number];

const SHADOWS = {
  sm: [
    [1, 3, 0],
    [1, 2, -1],
  ],
  md: [
    [4, 6, -1],
    [2, 4, -2],
  ],
  lg: [
    [10, 15, -3],
    [4, 6, -4],
  ],
  xl: [
    [20, 25, -5],
    [8, 10, -6],
  ],
} as const satisfies Record<string, readonly Layer[]>;

type MainTabShadowSize = keyof typeof SHADOWS;

const layer = (color: ColorValue, [offsetY, blurRadius, spreadDistance]: Layer) => ({
  offsetX: 0,
  offsetY,
  blurRadius,
  spreadDistance,
  color,
});

export function mainTabShadow(size: MainTabShadowSize, color: ColorValue): BoxShadowValue[] {
  return SHADOWS[size].map((each) => layer(color, each));
}

/** The look of the main tabs' cards: a ring drawn by the shadow, which takes no room inside. */
export function mainTabSurface(
  colors: Pick<ThemeColors['semantic']['mainTabs'], 'cardOutline' | 'shadow'>,
  outline: ColorValue = colors.cardOutline,
) {
  // No offset, no blur and a spread of 1 make a solid ring one unit wide around the card. It comes
  // first in the list, so it is painted above the soft "sm" layers.
  return {
    borderWidth: 0,
    boxShadow: [layer(outline, [0, 0, 1]), ...mainTabShadow('sm', colors.shadow)],
  };
}

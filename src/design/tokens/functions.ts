import { ADAPTIVE_GUTTER, ELEVATION, LAYOUT_TOKENS } from './foundation';

type ElevationLevel = keyof typeof ELEVATION;

type ShadowStyle =
  | { elevation: number; shadowColor: string }
  | {
      shadowColor: string;
      shadowOpacity: number;
      shadowRadius: number;
      shadowOffset: { width: number; height: number };
    };

// Android draws a shadow from the elevation alone; everything else needs it spelled out.
const SHADOWS: Record<ElevationLevel, { opacity: number; radius: number; y: number }> = {
  level0: { opacity: 0, radius: 0, y: 0 },
  level1: { opacity: 0.08, radius: 2, y: 1 },
  level2: { opacity: 0.1, radius: 4, y: 2 },
  level3: { opacity: 0.12, radius: 6, y: 3 },
  level4: { opacity: 0.14, radius: 8, y: 4 },
  level5: { opacity: 0.16, radius: 12, y: 6 },
};

export function createShadowStyle(
  level: ElevationLevel,
  shadowColor: string,
  platform: string = 'android',
): ShadowStyle {
  if (platform === 'android') return { elevation: ELEVATION[level], shadowColor };
  const { opacity, radius, y } = SHADOWS[level];
  return {
    shadowColor,
    shadowOpacity: opacity,
    shadowRadius: radius,
    shadowOffset: { width: 0, height: y },
  };
}

/** The space left free on both sides of a page, for a window of the given width. */
export function resolveAdaptiveGutter(windowWidth: number): number {
  if (windowWidth < LAYOUT_TOKENS.window.medium) return ADAPTIVE_GUTTER.regular;
  if (windowWidth >= LAYOUT_TOKENS.window.wide) return ADAPTIVE_GUTTER.wide;
  return ADAPTIVE_GUTTER.expanded;
}

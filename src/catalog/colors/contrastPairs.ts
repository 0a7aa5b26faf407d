/*
 * Lists which foreground is written on which background in a theme, and turns such a pair into a
 * readable ratio. The list holds plain colour strings, so the same pairs serve for drawing samples
 * and for measuring them.
 */
import type { ColorThemeName, SemanticColors } from '../../design/theme/colorSurfaceTheme';
import { contrastRatio } from '../../design/theme/contrast';

interface ContrastPair {
  name: string;
  foreground: string;
  background: string;
}

/** What is written on what: the main pairs of a page in this colour theme. */
export function contrastPairs(
  colors: SemanticColors['colorSurface'],
  theme: ColorThemeName,
): ContrastPair[] {
  // The theme name is itself a key of the colours, so only the two primary pairs depend on it.
  const family = colors[theme];
  const pair = (name: string, foreground: string, background: string): ContrastPair => ({
    name,
    foreground,
    background,
  });
  return [
    pair('onSurface / surface', colors.onSurface, colors.surface),
    pair('onSurfaceVariant / surface', colors.onSurfaceVariant, colors.surface),
    pair('onPrimary / primary', family.onColor, family.color),
    pair('onPrimaryContainer / primaryContainer', family.onContainer, family.container),
    pair('onError / error', colors.onError, colors.error),
    pair('onDestructive / destructive', colors.onDestructive, colors.destructive),
  ];
}

/**
 * Rounds to two decimals, so 2.996 reads as 3.00:1; compare the raw ratio, not this text, against
 * a limit.
 */
export const ratioText = ({ foreground, background }: ContrastPair): string =>
  `${contrastRatio(foreground, background).toFixed(2)}:1`;

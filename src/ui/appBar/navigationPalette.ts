/*
 * Picks the navigation colours for a named theme. The hook reads the semantic colours and keeps
 * the resulting palette until they or the name change, so its identity is stable between renders.
 * Every palette starts as a copy of the neutral navigation colours, and a theme replaces only what
 * differs.
 */
import { useMemo } from 'react';
import { useTheme } from '../../design/theme/ThemeProvider';

/** Any other name gives the neutral colours. */
export type NavigationThemeName =
  'neutral' | 'learningHome' | 'learning' | 'dating' | (string & Record<never, never>);

/** The colours shared by title tabs, tab strips and the bottom bar. */
export function useNavigationPalette(theme: NavigationThemeName = 'neutral') {
  const { semantic } = useTheme().colors;
  return useMemo(() => paletteOf(semantic, theme), [semantic, theme]);
}

type SemanticColors = ReturnType<typeof useTheme>['colors']['semantic'];

function paletteOf({ navigation, learningHome }: SemanticColors, theme: NavigationThemeName) {
  // Taken out before any override, so 'learningHome' can turn its selected ink green and still
  // underline title tabs in the neutral selected colour.
  const { selected } = navigation;
  switch (theme) {
    case 'learningHome':
      return {
        ...navigation,
        selected: learningHome.greenInk,
        indicator: learningHome.greenPill,
        tabIndicator: selected,
      };
    case 'learning':
      return {
        ...navigation,
        selected: navigation.learningSelected,
        indicator: navigation.learningIndicator,
        tabIndicator: navigation.learningSelected,
      };
    // Keeps the neutral selected colour; only the two indicators change.
    case 'dating':
      return {
        ...navigation,
        indicator: navigation.datingIndicator,
        tabIndicator: navigation.datingAccent,
      };
    default:
      return { ...navigation, tabIndicator: selected };
  }
}

export type NavigationPalette = ReturnType<typeof useNavigationPalette>;

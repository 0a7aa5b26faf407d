/*
 * Pins the contrast ratios that the catalogue displays, theme by theme, by resolving the real
 * theme colours and formatting each pair. A changed colour token, pair order or rounding shows up
 * here.
 */
import type { ColorThemeName } from '../../design/theme/colorSurfaceTheme';
import { resolveThemeColors } from '../../design/theme/resolveThemeColors';
import { contrastPairs, ratioText } from './contrastPairs';

// Ratios stand in the order of contrastPairs. Only the third and fourth, the theme's own family,
// differ between rows.
test.each<[ColorThemeName, string[]]>([
  ['neutral', ['18.10:1', '6.05:1', '4.91:1', '16.44:1', '6.54:1', '4.77:1']],
  ['learning', ['18.10:1', '6.05:1', '4.91:1', '15.67:1', '6.54:1', '4.77:1']],
  ['dating', ['18.10:1', '6.05:1', '5.58:1', '16.37:1', '6.54:1', '4.77:1']],
  ['wallet', ['18.10:1', '6.05:1', '6.50:1', '15.23:1', '6.54:1', '4.77:1']],
])('what the %s colours can be read by', (theme, ratios) => {
  const { colorSurface } = resolveThemeColors(undefined, undefined, theme).semantic;
  expect(contrastPairs(colorSurface, theme).map(ratioText)).toEqual(ratios);
});

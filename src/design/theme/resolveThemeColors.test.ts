/*
 * Checks the resolved theme against the real palettes: colour themes alone, cards over them, and
 * the two copies of the Material roles. Most expected colours are looked up in `COLOR_ROLES` and
 * follow a palette change, but the contrast numbers and `#ADC6FF` are written out and must be
 * updated by hand.
 */
import { COLOR_ROLES } from './colorRoles';
import { contrastRatio } from './contrast';
import { resolveThemeColors } from './resolveThemeColors';
import { STATIC_M3_LIGHT_SCHEME } from './systemColors';

const { card, cardDark, colorSurface, overlay } = COLOR_ROLES.semantic;
/**
 * Takes the theme's type from the third parameter of `resolveThemeColors`, so it follows that
 * signature. Called with nothing, it gives the reference that the themes are compared with.
 */
const resolve = (
  ...[appearance, theme]: [('light' | 'dark')?, Parameters<typeof resolveThemeColors>[2]?]
) => resolveThemeColors(undefined, appearance, theme);

test.each([
  { theme: 'neutral', onPrimary: 4.91, onContainer: 16.44, inverse: colorSurface.inverseOnSurface },
  { theme: 'learning', onPrimary: 4.91, onContainer: 15.67, inverse: '#ADC6FF' },
  { theme: 'dating', onPrimary: 5.58, onContainer: 16.37, inverse: colorSurface.inverseOnSurface },
  { theme: 'wallet', onPrimary: 6.5, onContainer: 15.23, inverse: '#ADC6FF' },
] as const)('the $theme theme colours what a person acts on', (expected) => {
  const colors = resolve(undefined, expected.theme);
  const hue = colorSurface[expected.theme];
  expect(contrastRatio(colors.onPrimary, colors.primary)).toBeCloseTo(expected.onPrimary, 2);
  expect(contrastRatio(colors.onPrimaryContainer, colors.primaryContainer)).toBeCloseTo(
    expected.onContainer,
    2,
  );
  expect(colors.inversePrimary).toBe(expected.inverse);
  expect(colors.action).toBe(hue.color);
  expect(colors.semantic.link).toBe(hue.text);
  expect(colors.semantic.defaultButton).toEqual({
    background: hue.emphasis,
    text: hue.onEmphasis,
  });
  // `toBe` compares identity, so the map must get the hue object itself, not a copy.
  expect(colors.semantic.map).toBe(expected.theme === 'dating' ? colorSurface.neutral : hue);

  // A colour theme must leave these roles alone. `dating` is among them because product colours do
  // not follow the hue.
  const neutral = resolve();
  for (const role of ['surface', 'onSurface', 'outline', 'secondary', 'error', 'dating'] as const) {
    expect(colors[role]).toBe(neutral[role]);
  }
  expect(colors.status).toEqual(neutral.status);
  expect(colors.context).toEqual(neutral.context);
});

// Each appearance runs with and without dating, which covers the four variants of the overlay's
// action text.
test.each([
  ['light', 'neutral', card, overlay.actionText],
  ['light', 'dating', card, overlay.datingActionText],
  ['dark', 'wallet', cardDark, overlay.actionTextDark],
  ['dark', 'dating', cardDark, overlay.datingActionTextDark],
] as const)(
  'a %s card under the %s theme colours surfaces and text',
  (appearance, theme, palette, actionText) => {
    const colors = resolve(appearance, theme);
    // `primary` must be the card's text colour even under a theme with a hue of its own.
    expect(colors).toMatchObject({
      surface: palette.card,
      background: palette.page,
      primary: palette.text,
      onSurfaceVariant: palette.secondary,
      surfaceContainerHigh: palette.filled,
    });
    expect(colors.semantic).toMatchObject({
      card: palette,
      link: palette.text,
      controlOutline: palette.border,
      defaultButton: { background: palette.text, text: palette.card },
      secondaryButton: { background: palette.filled },
      ui: { background: palette.page, text: palette.text, divider: palette.divider },
      overlay: { actionText },
    });
  },
);

test('the roles stand in the theme twice, alike', () => {
  // The second case has a card and a hue, whose overrides must reach both copies.
  for (const colors of [resolve(), resolve('dark', 'learning')]) {
    expect(colors).toMatchObject(colors.m3);
    // `toMatchObject` would not notice a role missing from `m3`, so the keys are compared with the
    // static scheme as well.
    expect(Object.keys(colors.m3).sort()).toEqual(Object.keys(STATIC_M3_LIGHT_SCHEME).sort());
  }
});

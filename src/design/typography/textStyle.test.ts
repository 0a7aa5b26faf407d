/*
 * Checks the style that a look, a text and its surroundings resolve to: family, sizes, weight and
 * colour. The last test also passes each resolved style through withLaoInkRoom and measures
 * whether Lao marks fit in the box. A shared helper fills in a neutral situation, and each test
 * overrides only what it is about.
 */
import type { TextStyle } from 'react-native';
import { resolveThemeColors } from '../theme/resolveThemeColors';
import { TYPOGRAPHY, type TypographyVariant } from './namedStyles';
import { withLaoInkRoom } from './textBox';
import { resolveTextStyle, type TextLook, type TextSituation } from './textStyle';
import { M3_TYPOGRAPHY_ROLE_ALIASES, type TypographyRole } from './typeScale';

const colors = resolveThemeColors();

function resolve(look: TextLook, content: string, situation: Partial<TextSituation> = {}) {
  return resolveTextStyle(look, {
    content,
    own: {},
    colors,
    typeface: null,
    scaling: { allowed: true, maximum: 0, nested: false },
    fontScale: 1,
    // Undefined means that the sizes were not scaled here, which leads to the branch where the
    // platform scales.
    scale: () => undefined,
    ...situation,
  });
}

const zh = { fontFamily: 'sans-serif', letterSpacing: 0 };

// Each row lists only the properties it is about, since toMatchObject ignores the others. The Lao
// line heights come from the size times 1.645, rounded up: 16 gives 27 and 12 gives 20.
test.each<[string, TextLook, string, TextStyle]>([
  [
    'plain Chinese',
    {},
    '你好',
    { ...zh, fontSize: 16, lineHeight: 24, fontWeight: '400', color: colors.onSurface },
  ],
  ['Latin first', {}, 'Hello 你好', { fontFamily: 'Roboto', letterSpacing: 0.5, lineHeight: 24 }],
  ['Lao', {}, 'ສະບາຍດີ', { ...zh, lineHeight: 27 }],
  ['Lao after Latin', {}, 'Word: ຄຳ', { fontFamily: 'Roboto', lineHeight: 27 }],
  [
    'the smallest Lao label',
    { m3Role: 'labelSmall' },
    'ຄຳ',
    { fontSize: 12, lineHeight: 20, fontWeight: '500' },
  ],
  ['bold before medium', { bold: true, medium: true }, '你好', { fontWeight: '600' }],
  ['numbers', { isNum: true }, '好 12', { fontFamily: 'Roboto', fontVariant: ['tabular-nums'] }],
  [
    'a theme role as colour',
    { semanticRole: 'primary', colorVariant: 'error' },
    '好',
    { color: colors.m3.primary },
  ],
  ['a named style', { variant: 'h2' }, '你好', { fontSize: 20, lineHeight: 28, fontWeight: '600' }],
  [
    'a named style in Lao',
    { variant: 'body', isLao: true },
    'ຄຳ',
    {
      fontSize: 16,
      lineHeight: 26,
      fontWeight: '400',
      includeFontPadding: false,
      textAlignVertical: 'center',
    },
  ],
  [
    'a named style without Lao sizes',
    { variant: 'hero', isLao: true },
    'ຄຳ',
    { fontSize: 40, lineHeight: 56 },
  ],
])('%s', (_, look, content, expected) => {
  expect(resolve(look, content).style).toMatchObject(expected);
});

test('the colour of the text around is kept, and an own family is final', () => {
  // The key must be missing altogether, not merely undefined, for the surrounding colour to show
  // through.
  expect(resolve({ colorVariant: 'inherit' }, '好').style).not.toHaveProperty('color');
  const own = { fontFamily: 'Brush', lineHeight: 10 };
  const { style } = resolve({}, 'ຄຳ', { own, typeface: () => 'Game' });
  // The caller's family wins over the typeface, but its line height of 10 is raised to the 27 that
  // Lao needs at size 16.
  expect(style).toMatchObject({ fontFamily: 'Brush', lineHeight: 27 });
});

test('where the platform scales by itself, Lao lines take their height from the font', () => {
  expect(resolve({}, 'ຄຳ', { fontScale: 2 }).style.lineHeight).toBeUndefined();
  expect(resolve({}, '你好', { fontScale: 2 }).style.lineHeight).toBe(24);
  // With scaling forbidden the platform will not enlarge the letters, so the line height can stay.
  const fixed = { allowed: false, maximum: 0, nested: false };
  expect(resolve({}, 'ຄຳ', { fontScale: 2, scaling: fixed }).style.lineHeight).toBe(27);
});

test('no style cuts off Lao marks, at any size, and the text stays where it was', () => {
  const roles = Object.keys(M3_TYPOGRAPHY_ROLE_ALIASES) as TypographyRole[];
  const variants = Object.keys(TYPOGRAPHY) as TypographyVariant[];
  const looks: TextLook[] = [
    ...roles.map((m3Role) => ({ m3Role })),
    ...variants.flatMap((variant) => [{ variant }, { variant, isLao: true }]),
  ];
  // These cover no style of the caller's, a line too low for Lao, and shorthand padding and margin
  // that the added room must be reckoned from.
  const tight: TextStyle[] = [{}, { lineHeight: 14 }, { padding: 3, marginVertical: 4 }];
  const text = 'ຊື້ ຫຼູ';
  for (const look of looks) {
    for (const own of tight) {
      for (const size of [1, 1.3, 2]) {
        const scale = (style: TextStyle) => ({
          fontSize: (style.fontSize ?? 16) * size,
          lineHeight: (style.lineHeight ?? 24) * size,
        });
        const before = resolve(look, text, { own, scale }).style;
        // For the Lao body variant with a line height of 14 at size 1, 7 is added above. The
        // baseline then lies at 7 + 7 + 5.472 = 19.472, beyond the 18.496 that the marks need.
        const { fontSize = 0, lineHeight = 0, ...after } = withLaoInkRoom(before);
        const top = Number(after.paddingTop ?? after.padding ?? 0);
        const bottom = Number(after.paddingBottom ?? after.padding ?? 0);
        // Of Noto Sans Lao in bold: 1.156 above the baseline and 0.471 below it.
        const baseline = top + lineHeight / 2 + 0.342 * fontSize;
        expect(baseline).toBeGreaterThanOrEqual(1.156 * fontSize);
        expect(top + lineHeight + bottom - baseline).toBeGreaterThanOrEqual(0.471 * fontSize);
        // Padding and margin must add up to what the caller gave, or the text would have moved.
        // With padding 3 and vertical margin 4 the sum stays 7, however much room is added.
        expect(top + Number(after.marginTop ?? after.marginVertical ?? 0)).toBe(
          Number(own.padding ?? 0) + Number(own.marginVertical ?? 0),
        );
      }
    }
  }
});

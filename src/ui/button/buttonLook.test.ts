/*
 * Checks the calculations behind the button without drawing anything: surface style, label colour,
 * touch area and the splitting of a caller's style. Cases are written as differences from one
 * plain look, so a row names just what matters to it. Theme colours are read from the resolved
 * theme and follow a change of palette, while sizes are written out as numbers and have to be
 * changed together with the design tokens.
 */
import { resolveThemeColors } from '../../design/theme/resolveThemeColors';
import { type ButtonLook, labelColor, surfaceStyle } from './buttonLook';
import { buttonHitSlop, splitButtonStyle } from './buttonStyle';

const colors = resolveThemeColors();
const { courseUi, colorSurface, overlay } = colors.semantic;
/**
 * The flags are all off, so what a row expects comes from its own changes. With `adaptive` off the
 * button has one fixed height.
 */
const plain: ButtonLook = {
  variant: 'primary',
  shape: 'rounded',
  size: 'medium',
  fullWidth: false,
  adaptive: false,
  inactive: false,
  selected: false,
  hasTrailingIcon: false,
  isCourse: false,
  textRole: 'default',
  colors,
};
const palette = { text: '#111111', background: '#EEEEEE' };
const course = { isCourse: true, adaptive: true } as const;
/**
 * Both size and variant are needed: a course button counts as a choice when it is large and not
 * filled, and is then at least 80 high instead of 48.
 */
const choice = { ...course, size: 'large', variant: 'secondary' } as const;

// `toMatchObject` compares just the keys that a row lists. The 46 for a trailing icon is 18 of
// padding plus 28 for icon and gap, and the stadium's 22 is half of 44. A choice has a line of 2
// around it and 4 below, whereas an inactive primary button in a course has neither.
test.each<[string, Partial<ButtonLook>, object]>([
  ['keeps one height', {}, { height: 44, maxHeight: 44, borderRadius: 14, paddingVertical: 0 }],
  ['grows with its label', { adaptive: true }, { minHeight: 44, paddingVertical: 8 }],
  ['fills its row as a stadium', { fullWidth: true, shape: 'compact' }, { borderRadius: 22 }],
  ['makes room for a trailing icon', { hasTrailingIcon: true }, { paddingHorizontal: 46 }],
  ['shows an outline', { variant: 'outlined' }, { borderWidth: 1, borderColor: colors.outline }],
  [
    'loses the outline with its action',
    { variant: 'outlined', inactive: true },
    { borderWidth: 0, backgroundColor: 'transparent', opacity: 1 },
  ],
  ['rests in grey', { inactive: true }, { backgroundColor: colorSurface.disabled, opacity: 1 }],
  [
    'rests in the colours it was given',
    { inactive: true, disabledPalette: palette },
    { backgroundColor: palette.background },
  ],
  [
    'offers a big choice in a course',
    choice,
    { minHeight: 80, height: undefined, borderWidth: 2, borderBottomWidth: 4, borderRadius: 16 },
  ],
  [
    'marks the chosen one',
    { ...choice, selected: true },
    { backgroundColor: courseUi.selected, borderColor: courseUi.selectedOutline },
  ],
  [
    'lies flat in a course while it rests',
    { ...course, inactive: true },
    { borderWidth: 0, borderBottomWidth: 0, backgroundColor: courseUi.outline },
  ],
  [
    'leaves the whole circle to its icon, in a course too',
    { ...course, shape: 'circle', adaptive: false },
    { width: 44, paddingHorizontal: 0 },
  ],
])('a button %s', (_what, changes, expected) => {
  // A measured height of 0 stands for a button that has not grown, so the planned height decides.
  expect(surfaceStyle({ ...plain, ...changes }, 0, {}, undefined)).toMatchObject(expected);
});

// The radius is half the height up to a limit: 80 gives 40, but 240 would give 120 and is cut to
// 50. The padding has to stay 18 in each row.
test.each([
  [44, 22],
  [80, 40],
  [240, 50],
])(
  '%i high, a full-width button has ends of %i and no less room for its label',
  (height, radius) => {
    const wide = { ...plain, fullWidth: true, adaptive: true };
    expect(surfaceStyle(wide, height, {}, undefined)).toMatchObject({
      borderRadius: radius,
      paddingHorizontal: 18,
    });
  },
);

// The rows cover which rule wins. A text shape ignores the caller's colour, and so does an
// inactive button. A palette for the inactive state beats the course, and within a course being
// selected beats being inactive.
test.each<[Partial<ButtonLook>, string | undefined, string]>([
  [{}, '#123456', '#123456'],
  [{ shape: 'text' }, '#123456', colors.semantic.link],
  [{ shape: 'text', textRole: 'dialogAction' }, undefined, overlay.actionText],
  [{ shape: 'text', variant: 'destructive' }, undefined, colorSurface.destructiveText],
  [{ inactive: true }, '#123456', colorSurface.onDisabled],
  [{ inactive: true, isCourse: true, disabledPalette: palette }, undefined, palette.text],
  [{ isCourse: true, inactive: true, selected: true }, undefined, courseUi.link],
  [{ isCourse: true, variant: 'secondary' }, '#123456', courseUi.ink],
  [{ context: 'dating' }, undefined, colors.context.dating.onEmphasis],
])('the label of %j, asked to be %s, is %s', (changes, color, expected) => {
  expect(labelColor({ ...plain, ...changes }, color ? { color } : {})).toBe(expected);
});

// The target is 48, so a height of 44 gets (48 - 44) / 2 = 2 above and below, while 52 needs
// nothing and gets just the 6 it asks for. Only the circle is widened sideways unasked. In its row
// the top of 1 loses to 4, and the left of 10 wins.
test.each([
  [44, false, undefined, { top: 2, bottom: 2, left: 0, right: 0 }],
  [32, false, undefined, { top: 8, bottom: 8, left: 0, right: 0 }],
  [40, true, { left: 10, top: 1 }, { top: 4, bottom: 4, left: 10, right: 4 }],
  [52, false, 6, { top: 6, bottom: 6, left: 6, right: 6 }],
])('%i high, circle %s, asked for %j: a touch counts %j around it', (height, circle, own, slop) => {
  expect(buttonHitSlop(height, circle, own)).toEqual(slop);
});

test('the style of a caller places the button and colours it, but does not bend it', () => {
  // Height, corner radius and top padding must be gone from both parts, not moved to the other
  // one; `toEqual` would fail on a leftover key.
  const style = { flex: 1, margin: 4, backgroundColor: 'red', height: 9, borderTopLeftRadius: 3 };
  expect(splitButtonStyle({ ...style, paddingTop: 2, borderColor: 'blue' })).toEqual({
    surface: { backgroundColor: 'red', borderColor: 'blue' },
    outer: { flex: 1, margin: 4 },
  });
});

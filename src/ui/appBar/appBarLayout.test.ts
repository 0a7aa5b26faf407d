/*
 * Checks the arithmetic of the bar layout as plain functions, with no rendering: height, side
 * padding and the place of the title. The title cases share one base bar and change only the parts
 * they name.
 */
import {
  type BarParts,
  barPadding,
  resolveTopAppBarHeight,
  titlePlace,
  titlePlaceBesideCentre,
} from './appBarLayout';

// The rows fit title lines of 26, and 30 for Lao: 26 × 1.5 + 16 = 55 stays at the minimum of 56,
// while 30 × 1.5 + 16 = 61. Content of 70 gets 16 more as text and nothing as a control.
test.each<[number, Parameters<typeof resolveTopAppBarHeight>]>([
  [56, [1, false]],
  [56, [1.5, false]],
  [61, [1.5, true]],
  [68, [2, false]],
  [76, [2, true]],
  [86, [1, false, 70, 'text']],
  [70, [1, false, 70, 'control']],
])('a bar is %i high for %j', (height, input) => {
  expect(resolveTopAppBarHeight(...input)).toBe(height);
});

// (1000 - 560) / 2 = 220; in a window of 360 the result would be negative, so the gutter of 16
// holds.
test.each([
  [220, 1000, 560],
  [16, 360, 560],
  [16, 360, undefined],
])('a bar is padded by %i in a window of %i over a column of %p', (padding, width, column) => {
  expect(barPadding(width, 16, column)).toBe(padding);
});

const bar: BarParts = {
  variant: 'page',
  alignment: 'start',
  padding: 16,
  leading: 48,
  leadingSpace: 32,
  trailing: 0,
};

// Left is 16 + 32 = 48, and actions of 104 give a right of 16 + 104 + 8 = 128. Centring on the bar
// uses the wider side for both.
test.each<[string, Partial<BarParts>, ReturnType<typeof titlePlace>]>([
  ['beside the back button', {}, { left: 48, right: 16, textAlign: 'left' }],
  ['between button and actions', { trailing: 104 }, { left: 48, right: 128, textAlign: 'left' }],
  [
    'in the middle of the bar',
    { alignment: 'center', trailing: 104 },
    { left: 128, right: 128, textAlign: 'center' },
  ],
  [
    'over the whole bar when it stands alone',
    { alignment: 'center', leading: 0, leadingSpace: 0 },
    { left: 16, right: 16, textAlign: 'center' },
  ],
  [
    'in the middle of what is free',
    { alignment: 'available', trailing: 48 },
    { left: 48, right: 72, textAlign: 'center' },
  ],
  [
    'at the start of every main tab',
    { variant: 'tab', alignment: 'center' },
    { left: 48, right: 16, textAlign: 'left' },
  ],
])('a title stands %s', (_where, parts, place) => {
  expect(titlePlace({ ...bar, ...parts })).toEqual(place);
});

test('a title ends before what stands in the middle, however it is aligned', () => {
  // The middle item starts at 200 - 20 = 180, and a gap of 8 ends the title at 172.
  const place = titlePlaceBesideCentre({ ...bar, alignment: 'center' }, 400, 40);
  expect([400 - place.right, place.textAlign]).toEqual([172, 'left']);
});

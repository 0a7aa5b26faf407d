/*
 * Checks which styles count as a visible surface on a white bar, and how wide the blank beside a
 * line icon is.
 */
import { hasVisibleControlSurface, lucideTrailingInset } from './edgeStyle';

test.each([
  [{}, false],
  [{ backgroundColor: 'transparent' }, false],
  [{ backgroundColor: '#fff' }, false],
  [{ backgroundColor: '#eee' }, true],
  [{ borderWidth: 1 }, true],
  [{ borderWidth: 1, borderColor: 'transparent' }, false],
  [{ borderWidth: 0, borderColor: 'red' }, false],
])('%j on a white bar shows a surface: %s', (style, expected) => {
  expect(hasVisibleControlSurface(style, '#fff')).toBe(expected);
});

// At size 20, ChevronRight's blank of 8 scales to 20 / 3; at 48 with an absolute stroke it is 18 -
// 1 = 17. "toString" guards against inherited names.
test.each<[Parameters<typeof lucideTrailingInset>, number]>([
  [['ChevronRight'], 8],
  [['ChevronRight', 20], 20 / 3],
  [['ChevronRight', 48, 2, true], 17],
  [['EllipsisVertical'], 10],
  [['Star'], 0.99998],
  [['Nothing'], 0],
  [['toString'], 0],
])('the blank beside %j', (icon, expected) => {
  expect(lucideTrailingInset(...icon)).toBeCloseTo(expected, 5);
});

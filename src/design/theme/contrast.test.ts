/*
 * Checks which hex notations are read or refused, and the contrast ratio for known pairs.
 */
import { contrastRatio, parseHexColor } from './contrast';

test('hex colours are read with or without sign, short or long', () => {
  expect(parseHexColor(' #AbC ')).toEqual({ red: 170, green: 187, blue: 204 });
  expect(parseHexColor('4285f4')).toEqual({ red: 66, green: 133, blue: 244 });
});

test.each(['#12345', '#12345678', 'rgba(0, 0, 0, 0.32)', ' red ', ''])('%p is refused', (color) => {
  expect(() => parseHexColor(color)).toThrow(
    `Expected a 3 or 6 digit hex color, received "${color}".`,
  );
});

// Equal colours give the lowest ratio, black and white the highest; swapping text and background
// must not change the result.
test.each([
  ['#000', '#fff', 21],
  ['#5F6368', '#5F6368', 1],
  ['#5F6368', '#FFFFFF', 6.05],
  ['#FFFFFF', '#098063', 4.91],
])('%s on %s has a contrast of %d, either way round', (a, b, ratio) => {
  expect(contrastRatio(a, b)).toBeCloseTo(ratio, 2);
  expect(contrastRatio(b, a)).toBeCloseTo(ratio, 2);
});

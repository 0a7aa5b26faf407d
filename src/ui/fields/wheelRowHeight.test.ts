/*
 * Pins the floor of 48 and the taller Lao rows at larger text.
 */
import { wheelRowHeight } from './wheelRowHeight';

test.each([
  [false, 1, 48],
  [true, 1, 48],
  [false, 1.5, 52],
  [true, 1.5, 61],
])('rows, Lao %s, at text size %d: %d', (isLao, fontScale, height) => {
  expect(wheelRowHeight(isLao, fontScale)).toBe(height);
});

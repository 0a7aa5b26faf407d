/*
 * Pins the pure rules of the sheet drag to values at and next to their limits, with no component
 * rendered.
 */
import { beginsInside, dismisses, pullsDown } from './sheetDrag';

test.each([
  ['just past the threshold', 61, 0, true],
  ['on the threshold', 60, 0, false],
  ['on its way back up', 200, -0.2, false],
  ['held almost still', 200, -0.1, true],
])('a release %s', (_name, dy, vy, closes) => {
  expect(dismisses(dy, vy)).toBe(closes);
});

// The pull must exceed 1.5 times the sideways way: 13 asks for 19.5 and 20 passes, 14 asks for 21.
// The start is `moveX - dx`, so 34 - 10 = 24 still lies on the edge.
test.each([
  ['steep enough', { dx: 13, dy: 20 }, true],
  ['too slanting', { dx: 14, dy: 20 }, false],
  ['too slanting to the left', { dx: -14, dy: 20 }, false],
  ['too short', { dx: 0, dy: 8 }, false],
  ['upwards', { dx: 0, dy: -40 }, false],
  ['begun at the edge', { dx: 10, dy: 40, moveX: 34 }, false],
  ['begun beside the edge', { dx: 10, dy: 40, moveX: 35 }, true],
  ['begun at the edge, place unknown', { dx: 0, dy: 40, moveX: 0, x0: 336 }, false],
])('a pull %s', (_name, move, pulls) => {
  expect(pullsDown({ moveX: 180, x0: 180, ...move }, 360)).toBe(pulls);
});

test('the sides of the window belong to the back gesture', () => {
  expect([24, 25, 335, 336].map((x) => beginsInside(x, 360))).toEqual([false, true, true, false]);
});

/*
 * Pins the gutter on both sides of each width where it changes, 599 and 600, then 1199 and 1200,
 * and the two shapes that a shadow style can take.
 */
import { createShadowStyle, resolveAdaptiveGutter } from './functions';

test.each([
  [0, 16],
  [599, 16],
  [600, 24],
  [840, 24],
  [1199, 24],
  [1200, 32],
])('a window %i wide has gutters of %i', (width, gutter) => {
  expect(resolveAdaptiveGutter(width)).toBe(gutter);
});

test('a shadow is an elevation on Android and spelled out elsewhere', () => {
  expect(createShadowStyle('level3', '#000000')).toEqual({ elevation: 4, shadowColor: '#000000' });
  expect(createShadowStyle('level0', 'red', 'web')).toEqual({
    shadowColor: 'red',
    shadowOpacity: 0,
    shadowRadius: 0,
    shadowOffset: { width: 0, height: 0 },
  });
});

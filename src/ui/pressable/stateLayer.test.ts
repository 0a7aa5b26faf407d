/*
 * Fixes which colours can carry the press opacity and which state wins when several hold at once.
 */
import { rippleColor, stateLayerOpacity } from './stateLayer';

// Only six-digit hex takes a suffix: 0.12 × 255 rounds to 31, which is 1f.
test.each([
  ['#1A2B3C', '#1A2B3C1f'],
  ['#abc', '#abc'],
  ['rgba(0,0,0,0.5)', 'rgba(0,0,0,0.5)'],
])('%s ripples as %s', (color, ripple) => {
  expect(rippleColor(color)).toBe(ripple);
});

test.each([
  ['a press outranks the rest', {}, 0.12],
  ['a ripple shows the press itself', { ripples: true }, 0.08],
  ['a released control shows the pointer', { pressed: false }, 0.08],
  ['no feedback, no layer', { feedback: 'none' }, 0],
  ['a disabled control is still', { enabled: false }, 0],
] as const)('%s', (_rule, change, opacity) => {
  // Each row changes one thing in a pressed and hovered control; with ripples on, the hover value
  // is left.
  const now = { enabled: true, feedback: 'ripple', ripples: false, focused: false } as const;
  expect(stateLayerOpacity({ ...now, pressed: true, hovered: true, ...change })).toBe(opacity);
});

import { footerSpacing, revealDistance } from './pageLook';

test.each([
  ['detail', false, 0, 28],
  ['detail', false, 48, 48],
  ['detail', true, 0, 10],
  ['createForm', false, 48, 58],
] as const)('the footer of %s clears the system bar', (look, isCancelled, inset, spacing) => {
  expect(footerSpacing(look, isCancelled, inset)).toBe(spacing);
});

test.each([
  [90, -22],
  [112, 0],
  [340, 0],
  [400, 60],
])('a field at %d is revealed by scrolling %d', (top, distance) => {
  expect(revealDistance({ top, height: 48 }, { top: 100, height: 300 })).toBe(distance);
});

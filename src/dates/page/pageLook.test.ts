import { footerSpacing, lookOf, revealDistance } from './pageLook';

test.each([
  ['detail', 'open', 0, 28],
  ['detail', 'open', 48, 48],
  ['detail', 'cancelled', 0, 10],
  ['createForm', undefined, 48, 58],
] as const)('the footer of %s, %s, clears the system bar', (page, status, inset, spacing) => {
  expect(footerSpacing(lookOf(page, status), inset)).toBe(spacing);
});

test.each([
  [90, -22],
  [112, 0],
  [340, 0],
  [400, 60],
])('a field at %d is revealed by scrolling %d', (top, distance) => {
  expect(revealDistance({ top, height: 48 }, { top: 100, height: 300 })).toBe(distance);
});

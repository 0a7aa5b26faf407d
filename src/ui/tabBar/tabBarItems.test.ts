/*
 * Checks how a badge option becomes a count, and how that count is written.
 */
import { badgeCount, badgeOfOption, badgeText } from './tabBarItems';

test.each([
  [undefined, 0],
  [0, 0],
  [0.9, 0],
  [-2, 0],
  [Number.NaN, 0],
  [Number.POSITIVE_INFINITY, 0],
  [3.7, 3],
  [100, 100],
])('a badge of %p counts %d', (badge, count) => {
  expect(badgeCount(badge)).toBe(count);
});

// 99 is the last count written out; every larger one reads the same.
test.each([
  [99, '99'],
  [100, '99+'],
])('%d reads %s', (count, text) => {
  expect(badgeText(count)).toBe(text);
});

test.each([
  [7, 7],
  ['12', 12],
  ['1a', undefined],
  ['', undefined],
  ['-3', undefined],
  [undefined, undefined],
])('the option %p gives the badge %p', (option, badge) => {
  expect(badgeOfOption(option)).toBe(badge);
});

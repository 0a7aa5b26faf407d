/*
 * Checks when labels outgrow equal shares of a strip, and where scrolling centres a tab.
 */
import { centredOffset, overflows } from './tabsLayout';

/**
 * Three labels share 300, so each has 100. With 16 of padding on both sides, 68 fills that
 * exactly.
 */
const few = { 全部: 28, 好友: 28, 群组: 28 };

test.each<[string, number, Record<string, number | undefined>, boolean]>([
  ['no width yet', 0, { 全部: 500 }, false],
  ['a label not measured yet', 300, { 全部: 500, 好友: undefined }, false],
  ['short labels', 300, few, false],
  ['a label that fills its share', 300, { ...few, 群组: 68 }, false],
  ['a label wider than its share', 300, { ...few, 群组: 68.5 }, true],
  ['tabs too narrow for a finger', 140, { a: 2, b: 2, c: 2 }, true],
  ['no tabs', 300, {}, false],
])('%s', (_case, width, widths, expected) => {
  const known = Object.entries(widths).flatMap(([label, size]) =>
    size === undefined ? [] : [[label, size] as const],
  );
  expect(overflows({ width, labels: Object.keys(widths), measured: new Map(known) })).toBe(
    expected,
  );
});

// For the last case, 400 - (300 - 100) / 2 = 300; the second would be -10 and is held at 0.
test.each([
  [0, 100, 0],
  [90, 100, 0],
  [400, 100, 300],
])('a tab at %d, %d wide, is centred at offset %d', (x, width, offset) => {
  expect(centredOffset({ x, width }, 300)).toBe(offset);
});

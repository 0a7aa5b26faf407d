import { cellWidth, fieldOverlap, pageScrollMetrics, safeAreaPadding } from './pageLayout';

const columns = {
  width: 600,
  gap: 16,
  minColumnWidth: 280,
  maxColumns: 2,
  windowHeight: 800,
  fontScale: 1,
};

test.each([
  [292, {}],
  [600, { fontScale: 1.3 }],
  [600, { windowHeight: 479 }],
  [600, { maxColumns: 0 }],
  [189.328125, { minColumnWidth: 100, maxColumns: 3.7 }],
  ['100%', { width: 0 }],
])('cells are %p wide with %j', (width, change) => {
  expect(cellWidth({ ...columns, ...change })).toBe(width);
});

test.each([
  [389, 8],
  [391, 12],
  [393, 16],
])('layout, which counts less exactly, still fits three columns into %i', (width, gap) => {
  const cell = cellWidth({ ...columns, width, gap, minColumnWidth: 80, maxColumns: 3 });
  const row = [cell, cell, gap, cell, gap].map(Number);
  const total = row.reduce((sum, part) => Math.fround(sum + Math.fround(part)), 0);
  expect(total).toBeLessThanOrEqual(width);
});

test.each([
  [68, 700, 0],
  [132, 700, 64],
  [-4, 628, 0],
])('an overlap of %i for a field at %i under %i of messages', (overlap, top, covered) => {
  expect(fieldOverlap({ top, height: 40 }, { top: 80, height: 600 }, covered)).toBe(overlap);
});

test.each([
  ['settings', { top: 1, bottom: 2, horizontal: 24, maxWidth: 608 }],
  ['fluid', { top: 1, bottom: 2, horizontal: 24 }],
] as const)('a list of a %s page gets %j', (width, metrics) => {
  expect(pageScrollMetrics(width, 24, { top: 1, bottom: 2 })).toStrictEqual(metrics);
});

test('the insets add to the padding of the listed sides only', () => {
  const insets = { top: 24, right: 0, bottom: 16, left: 8 };
  const style = { padding: 4, paddingVertical: 10 };
  expect(safeAreaPadding(style, insets, ['top', 'left', 'right'])).toEqual({
    paddingTop: 34,
    paddingLeft: 12,
  });
  expect(safeAreaPadding(style, insets, [])).toEqual({});
});

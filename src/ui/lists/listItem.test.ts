import { isValueBelow, leadingSlotWidth, rowLabel, rowLines } from './listItem';

test.each([
  [false, 'auto', 360, 1.2],
  [true, 'auto', 359, 1],
  [true, 'auto', 360, 1.21],
  [true, 'below', 800, 1],
] as const)('the value goes below: %p (%s, %i wide, text %d)', (below, placement, width, scale) => {
  expect(isValueBelow(placement, width, scale)).toBe(below);
});

test.each([
  ['single', {}, false],
  ['single', { value: '1' }, false],
  ['compact', { value: '1' }, true],
  ['double', { description: 'a' }, true],
  ['triple', { description: 'a', detail: 'b' }, false],
] as const)('a %s row for %j', (lines, texts, compact) => {
  expect(rowLines(texts, false, compact)).toBe(lines);
});

test('a value below its title makes a second line', () => {
  expect(rowLines({ value: '1' }, true, true)).toBe('double');
});

test.each([
  [48, { leading: 'face', icon: 'info' }],
  [24, { icon: 'info' }],
  [0, {}],
  [0, { leadingWidth: 0, icon: 'info' }],
])('a leading slot of %i for %j', (width, props) => {
  expect(leadingSlotWidth(props)).toBe(width);
});

test('a row is read as one sentence without its empty parts', () => {
  expect(rowLabel({ title: '语言', value: '中文', description: '', error: '失败' })).toBe(
    '语言，中文，失败',
  );
});

/*
 * Checks which drawing a request falls back to, how the blank beside a glyph scales, and where a
 * lone Lao mark gets its dotted circle. The expected paths come from the same symbol data that the
 * lookup reads, so a row states the variant key and not the drawing.
 */
import { normalizeLaoChildren } from './laoMarks';
import {
  getMaterialSymbolInkInsets,
  getMaterialSymbolPath,
  type MaterialSymbolName,
} from './materialSymbols';
import { icons, paths } from './symbolData';

type Request = [MaterialSymbolName, weight: number, opticalSize: number];

test.each<[Request, string]>([
  [['menu', 400, 26], '400/0/24'],
  [['menu', 400, 28], '400/0/28'],
  [['add', 400, 28], '400/0/24'],
  [['close', 500, 24], '400/0/24'],
  [['chevron_right', 500, 23], '500/0/23'],
  [['chevron_right', 300, 20], '300/0/24'],
])('%j is drawn from %s', ([name, weight, opticalSize], variant) => {
  const [outline, filled] = icons[name][variant] ?? [];
  // A missing variant gives index -1 and so undefined, which no returned path equals: the row
  // fails.
  expect(getMaterialSymbolPath(name, false, weight, 0, opticalSize)).toBe(paths[outline ?? -1]);
  expect(getMaterialSymbolPath(name, true, weight, 0, opticalSize)).toBe(paths[filled ?? -1]);
});

test('a name outside the set is an error that says which', () => {
  // A plain object inherits constructor, so this name shows that the lookup accepts own entries
  // alone.
  for (const name of ['unicorn', 'constructor']) {
    expect(() => getMaterialSymbolPath(name as MaterialSymbolName, false, 400, 0, 24)).toThrow(
      `Missing local Material Symbol SVG: ${name} 400/0/24`,
    );
  }
});

test('the blank beside a glyph grows with its size', () => {
  expect(getMaterialSymbolInkInsets('menu')).toEqual({ left: 3, right: 3 });
  expect(getMaterialSymbolInkInsets('menu', 48)).toEqual({ left: 6, right: 6 });
});

const element = { type: 'element' };
test.each<[unknown, unknown]>([
  ['່ກ', '◌່ກ'],
  ['ກ່', 'ກ່'],
  ['ຳ', 'ຳ'],
  ['', ''],
  [7, 7],
  [
    ['', null, false, 'ິ', 'ິ'],
    ['', null, false, '◌ິ', 'ິ'],
  ],
  [
    [element, 'ິ'],
    [element, 'ິ'],
  ],
])('%j is shown as %j', (children, expected) => {
  // An element counts as the first child shown, so the mark after it stays as it is.
  expect(normalizeLaoChildren(children)).toEqual(expected);
});

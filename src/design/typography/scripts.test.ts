/*
 * Checks how a text is cut into script runs, and how a Chinese text is cut further into pieces by
 * font. Both tables compare exact strings, so a space or mark that moves to a neighbouring run
 * fails the test.
 */
import { textScriptRuns } from './scripts';
import { textPieces } from './textPieces';

const runs = (text: string) => textScriptRuns(text).map((run) => [run.script, run.text]);

test.each<[string, [string, string][]]>([
  [
    'Hello 你好',
    [
      ['latin', 'Hello '],
      ['zh', '你好'],
    ],
  ],
  [
    '2024年',
    [
      ['latin', '2024'],
      ['zh', '年'],
    ],
  ],
  ['第３课', [['zh', '第３课']]],
  [
    '...ລາວ 123',
    [
      ['lo', '...ລາວ '],
      ['latin', '123'],
    ],
  ],
  ['?!…', [['latin', '?!…']]],
  ['', []],
  ['ນ້ຳ ໑໒', [['lo', 'ນ້ຳ ໑໒']]],
  ['ไทย ๑๒', [['latin', 'ไทย ๑๒']]],
  ['nǐ hǎo é', [['latin', 'nǐ hǎo é']]],
  [
    '𠀀 ok 😀',
    [
      ['zh', '𠀀 '],
      ['latin', 'ok 😀'],
    ],
  ],
  // A mark shown alone is one shape with the circle that carries it.
  [
    '声调 ◌່',
    [
      ['zh', '声调 '],
      ['lo', '◌່'],
    ],
  ],
  ['◌່', [['lo', '◌່']]],
])('%s is split by script', (text, expected) => {
  expect(runs(text)).toEqual(expected);
});

test.each<[string, boolean, string[] | null]>([
  ['你好', false, null],
  ['你好😀再见', false, null],
  ['你好😀再见', true, ['你好', '*😀', '再见']],
  ['👩🏽‍🚀👍好', true, ['*👩🏽‍🚀👍', '好']],
  ['第3课', true, ['第', '3', '课']],
  ['ok', false, ['ok']],
])('in a Chinese text, %s with own fonts %s', (text, ownFonts, expected) => {
  const pieces = textPieces(text, 'zh', ownFonts);
  // The star marks a piece flagged as emoji. A missing result becomes null, which the table
  // expects for 你好😀再见 without own fonts, where no pieces are made.
  expect(pieces?.map((piece) => (piece.emoji ? '*' : '') + piece.text) ?? null).toEqual(expected);
});

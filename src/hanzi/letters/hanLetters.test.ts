/*
 * Checks single code points at and just beyond the edges of the letter ranges, then the picking of
 * letters from a longer text.
 */
import { hanziCharacters, isHanScript, isHanzi, selectableCharacters } from './hanLetters';

test.each(['中', '〇', '\u9fff', '\u{20000}', '\u{2ee5d}', '\u{33479}'])(
  '%s is a letter',
  (text) => {
    expect(isHanzi(text)).toBe(true);
  },
);

test.each(['', '中文', 'A', 'あ', '々', '\u2f00', '\ud840', '\ufa6e', '\u{2a6e0}', '\u{3347a}'])(
  '%j is none',
  (text) => expect(isHanzi(text)).toBe(false),
);

test('a radical sign is of the script', () => expect(isHanScript('\u2f00')).toBe(true));

test('letters are picked out of a text by code point', () => {
  expect(hanziCharacters('好好\u{20000}A，')).toEqual(['好', '好', '\u{20000}']);
  expect(selectableCharacters('好好学习好')).toEqual(['好', '学', '习']);
});

import { limitedBio, limitedName } from './typedLimits';

const full = `${'喜欢老挝'.repeat(49)}noy8`;

test.each([
  ['a long paste, line breaks included', '', '😀\n'.repeat(125), '😀\n'.repeat(100)],
  ['a word put before a full text', full, `你好${full}`, full],
  ['a word put behind it', full, `${full}你好`, full],
  [
    'a word for which there is half the room',
    full.slice(1),
    `😀😀${full.slice(1)}`,
    `😀${full.slice(1)}`,
  ],
  [
    'a long paste over a selection',
    full,
    `${'好'.repeat(9)}${full.slice(4)}`,
    `${'好'.repeat(4)}${full.slice(4)}`,
  ],
  ['a text that was too long already', `${full}😀😀`, `${full}😀`, `${full}😀`],
])('%s', (_, before, typed, kept) => {
  expect(limitedBio(typed, before)).toBe(kept);
});

test('a name keeps to one line', () => {
  expect(limitedName(`a\r\n\u2028${'😀'.repeat(60)}`, '')).toBe(`a${'😀'.repeat(49)}`);
});

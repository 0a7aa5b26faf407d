/*
 * Pins that the first glyph is cut as a reader sees it, so surrogate pairs, skin tones, joined
 * emoji and flags stay whole, and which address schemes count as drawable.
 */
import { firstGlyph, isDrawable } from './avatar';

test.each([
  ['Sengdao', 'S'],
  ['小明', '小'],
  ['𠮷田', '𠮷'],
  ['🐘 Xang', '🐘'],
  ['👩🏽‍🎓Noy', '👩🏽‍🎓'],
  ['❤️you', '❤️'],
  ['🇱🇦🇨🇳', '🇱🇦'],
  ['', ''],
])('%j is shown as %j', (text, glyph) => {
  expect(firstGlyph(text)).toBe(glyph);
});

test.each([
  ['HTTPS://a.la/b.png', true],
  ['data:image/png;base64,', true],
  ['blob:x', true],
  ['/pictures/1.png', false],
  ['ftp://a.la', false],
  ['', false],
  [undefined, false],
])('%s can be drawn: %s', (address, drawable) => {
  expect(isDrawable(address)).toBe(drawable);
});

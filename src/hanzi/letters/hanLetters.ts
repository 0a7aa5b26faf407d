type Ranges = readonly (readonly [from: number, to: number])[];

// Written out, so that the answer does not depend on the Unicode tables of a phone.
const LETTERS: Ranges = [
  [0x3007, 0x3007],
  [0x3400, 0x4dbf],
  [0x4e00, 0x9fff],
  [0xf900, 0xfa6d],
  [0xfa70, 0xfad9],
  [0x20000, 0x2a6df],
  [0x2a700, 0x2b81d],
  [0x2b820, 0x2cead],
  [0x2ceb0, 0x2ebe0],
  [0x2ebf0, 0x2ee5d],
  [0x2f800, 0x2fa1d],
  [0x30000, 0x3134a],
  [0x31350, 0x33479],
];

/** Radicals, iteration marks and numerals: of the Han script, but no letters. */
const SIGNS: Ranges = [
  [0x2e80, 0x2e99],
  [0x2e9b, 0x2ef3],
  [0x2f00, 0x2fd5],
  [0x3005, 0x3005],
  [0x3021, 0x3029],
  [0x3038, 0x303b],
  [0x16fe2, 0x16fe3],
  [0x16ff0, 0x16ff6],
];

function isOneOf(ranges: Ranges, text: string): boolean {
  const point = text.codePointAt(0);
  if (point === undefined || String.fromCodePoint(point) !== text) return false;
  return ranges.some(([from, to]) => point >= from && point <= to);
}

/** Whether the text is exactly one Han letter. */
export const isHanzi = (text: string): boolean => isOneOf(LETTERS, text);

/** Whether the text is exactly one code point of the Han script, as a radical is. */
export const isHanScript = (text: string): boolean => isHanzi(text) || isOneOf(SIGNS, text);

export const hanziCharacters = (text: string): string[] => [...text].filter(isHanzi);

/** Each Han letter once, at the place of its first occurrence. */
export const selectableCharacters = (text: string): string[] => [...new Set(hanziCharacters(text))];

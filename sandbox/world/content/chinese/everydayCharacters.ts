let byReading: Map<string, string[]> | undefined;

/** The first level of GB 2312: the 3,755 characters of everyday print. */
function firstLevel(): string[] {
  const bytes: number[] = [];
  for (let row = 0xb0; row <= 0xd7; row++) {
    for (let cell = 0xa1; cell <= (row === 0xd7 ? 0xf9 : 0xfe); cell++) bytes.push(row, cell);
  }
  return [...new TextDecoder('gbk').decode(new Uint8Array(bytes))];
}

/** Everyday characters by their main reading ("lü4"; the neutral tone is 0). */
export function everydayCharacters(): ReadonlyMap<string, string[]> {
  if (byReading) return byReading;
  // Loaded here, since it takes longer than the rest of the sandbox.
  const { pinyin }: typeof import('pinyin-pro') = require('pinyin-pro');
  byReading = new Map();
  for (const character of firstLevel()) {
    const reading = pinyin(character, { toneType: 'num' });
    byReading.set(reading, [...(byReading.get(reading) ?? []), character]);
  }
  return byReading;
}

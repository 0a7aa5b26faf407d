import { readFileSync } from 'node:fs';

// The Chinese font weighs 10 MB and stops a browser for a quarter of a second when it arrives.
// Nearly all text needs the 3,755 everyday characters of GB 2312 only, the rest of that standard
// holds most names; each makes a font of 1 MB.
const PARTS = {
  common: [0xb0, 0xd7],
  further: [0xd8, 0xf7],
} as const;

export type ChineseFontPart = keyof typeof PARTS;

/** Signs that come with Chinese text: pinyin carons, arrows, numbers in circles, shapes, punctuation. */
const SIGNS = [
  [0x1cd, 0x1dc],
  [0x1f8, 0x1f9],
  [0x2190, 0x2199],
  [0x2460, 0x2473],
  [0x25a0, 0x25cf],
  [0x2605, 0x2606],
  [0x2713, 0x2713],
  [0x3000, 0x303f],
  [0xff00, 0xffef],
] as const;

function characters(part: ChineseFontPart): number[] {
  const [first, last] = PARTS[part];
  const decoder = new TextDecoder('gb18030');
  const found: number[] = [];
  for (let row = first; row <= last; row++) {
    for (let cell = 0xa1; cell <= 0xfe; cell++) {
      const codePoint = decoder.decode(new Uint8Array([row, cell])).codePointAt(0) ?? 0;
      if (codePoint >= 0x4e00 && codePoint <= 0x9fff) found.push(codePoint);
    }
  }
  if (part === 'common') {
    for (const [from, to] of SIGNS) {
      for (let codePoint = from; codePoint <= to; codePoint++) found.push(codePoint);
    }
  }
  return found.sort((a, b) => a - b);
}

/** The 3,755 characters of everyday print. */
export const everydayLetters = (): string[] =>
  characters('common')
    .filter((codePoint) => codePoint >= 0x4e00 && codePoint <= 0x9fff)
    .map((codePoint) => String.fromCodePoint(codePoint));

type Tables = Map<string, Buffer>;

function readTables(font: Buffer): Tables {
  const tables: Tables = new Map();
  for (let index = 0; index < font.readUInt16BE(4); index++) {
    const entry = 12 + index * 16;
    const start = font.readUInt32BE(entry + 8);
    tables.set(
      font.toString('latin1', entry, entry + 4),
      font.subarray(start, start + font.readUInt32BE(entry + 12)),
    );
  }
  return tables;
}

function checksum(table: Buffer): number {
  let sum = 0;
  for (let offset = 0; offset < table.length; offset += 4) {
    sum = (sum + table.readUInt32BE(offset)) >>> 0;
  }
  return sum;
}

function writeFont(tables: Tables): Buffer {
  const names = [...tables.keys()].sort();
  const power = Math.floor(Math.log2(names.length));
  const header = Buffer.alloc(12 + names.length * 16);
  header.writeUInt32BE(0x00010000, 0);
  header.writeUInt16BE(names.length, 4);
  header.writeUInt16BE(16 * 2 ** power, 6);
  header.writeUInt16BE(power, 8);
  header.writeUInt16BE(16 * (names.length - 2 ** power), 10);
  const parts = [header];
  let offset = header.length;
  names.forEach((name, index) => {
    const table = tables.get(name) ?? Buffer.alloc(0);
    const padded = Buffer.concat([table, Buffer.alloc(-table.length & 3)]);
    const entry = 12 + index * 16;
    header.write(name, entry, 'latin1');
    header.writeUInt32BE(checksum(padded), entry + 4);
    header.writeUInt32BE(offset, entry + 8);
    header.writeUInt32BE(table.length, entry + 12);
    parts.push(padded);
    offset += padded.length;
  });
  return Buffer.concat(parts);
}

/** The table that leads from characters to glyphs, one group for each character. */
function characterMap(glyphs: [codePoint: number, glyph: number][]): Buffer {
  const table = Buffer.alloc(12 + 16 + glyphs.length * 12);
  table.writeUInt16BE(1, 2);
  table.writeUInt16BE(3, 4);
  table.writeUInt16BE(10, 6);
  table.writeUInt32BE(12, 8);
  table.writeUInt16BE(12, 12);
  table.writeUInt32BE(table.length - 12, 16);
  table.writeUInt32BE(glyphs.length, 24);
  glyphs.forEach(([codePoint, glyph], index) => {
    const group = 28 + index * 12;
    table.writeUInt32BE(codePoint, group);
    table.writeUInt32BE(codePoint, group + 4);
    table.writeUInt32BE(glyph, group + 8);
  });
  return table;
}

/** Cuts a part out of the whole font, without its optional features. */
export const chineseFontPart = (file: string, part: ChineseFontPart): Promise<Buffer> =>
  cutFont(file, characters(part));

/** The same for any characters, in rising order. */
export async function cutFont(file: string, codePoints: number[]): Promise<Buffer> {
  const { create } = await import('fontkit');
  const source = readFileSync(file);
  const font = create(source);
  if (!('createSubset' in font)) throw new Error(`${file} holds more than one font.`);
  const subset = font.createSubset();
  const glyphs = codePoints
    .filter((codePoint) => font.hasGlyphForCodePoint(codePoint))
    .map((codePoint): [number, number] => [
      codePoint,
      subset.includeGlyph(font.glyphForCodePoint(codePoint)),
    ]);
  const tables = readTables(Buffer.from(subset.encode()));
  const original = readTables(source);
  for (const name of ['OS/2', 'name']) {
    const table = original.get(name);
    if (table) tables.set(name, table);
  }
  tables.set('cmap', characterMap(glyphs));
  // Version 3: without names for the glyphs.
  tables.set('post', Buffer.concat([Buffer.from([0, 3, 0, 0]), Buffer.alloc(28)]));
  return writeFont(tables);
}

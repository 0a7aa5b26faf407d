// Photos for the browser's recogniser: drawn from stroke outlines, and carrying what they show.
import { publishedStrokes } from '../../../scripts/symbols/characterData';
import type { RecognizedSymbol } from '../../../src/platform/recogniser/recogniserTypes';
import { SYMBOLS_KEYWORD } from '../../../src/platform/recogniser/samplePhoto';
import { Canvas, chunk, ellipse, fade, hills, type Outline, rect } from '../../pictures/canvas';

const PIXELS = 1000;
/**
 * The closing IEND chunk of a PNG is empty: 4 bytes of length, 4 of type and 4 of checksum.
 */
const END_CHUNK_BYTES = 12;

/** The corners of an outline whose curves are cut into short lines. */
function flattened(path: string): Outline {
  const outline: Outline = [];
  // Each match is one command letter with its numbers; a closing Z has none and is skipped.
  for (const [, numbers = ''] of path.matchAll(/[MLQC]([^A-Z]+)/g)) {
    const given = Array.from(
      numbers.matchAll(/(-?[\d.]+)[ ,]+(-?[\d.]+)/g),
      ([, x, y]) => [Number(x), Number(y)] as const,
    );
    // A curve starts where the last command ended, so that point becomes its first control point.
    const controls = [...outline.slice(-1), ...given];
    // One given point is a move or a line and adds only its end. More points make a curve, which
    // is cut into four.
    for (const share of given.length > 1 ? [0.25, 0.5, 0.75, 1] : [1]) {
      let points: Outline = controls;
      // Interpolates between neighbours until one point is left. For (0,0), (10,0), (10,10) at 0.5
      // that is (5,0), (10,5), then (7.5,2.5).
      while (points.length > 1) {
        const before = points;
        points = before.slice(1).map(([x, y], index) => {
          const [fromX, fromY] = before[index]!;
          return [fromX + (x - fromX) * share, fromY + (y - fromY) * share];
        });
      }
      outline.push(...points);
    }
  }
  return outline;
}

/** Writes a line of text; places and sizes are hundredths of the photo. */
function write(
  canvas: Canvas,
  line: string,
  [left, top]: [number, number],
  size: number,
  ink: string,
) {
  return [...line].map((text, index): RecognizedSymbol => {
    const x = left + index * size;
    // A character without outlines paints nothing but still takes up its place and is reported.
    for (const path of publishedStrokes(text)?.strokes ?? []) {
      // Outlines use a 1024 grid with y upwards and 900 at the top. With top 23.5 and size 19, 900
      // lands on 23.5 and -124 on 42.5.
      const outline = flattened(path).map(
        ([across, up]) => [x + (across * size) / 1024, top + ((900 - up) * size) / 1024] as const,
      );
      canvas.fill(outline, ink);
    }
    const unit = PIXELS / 100;
    return {
      text,
      bounds: { x: x * unit, y: top * unit, width: size * unit, height: size * unit },
    };
  });
}

const PHOTOS: Record<string, () => [Canvas, RecognizedSymbol[]]> = {
  sign() {
    const canvas = new Canvas(PIXELS, fade('#D8CBB6', '#A89678'))
      .fill(rect(6, 16, 88, 34), '#C9A24B')
      .fill(rect(8, 18, 84, 30), '#8E1B1B')
      .fill(rect(30, 58, 40, 42), '#4A2F1B')
      .fill(rect(36, 66, 28, 11), '#F6EEDC');
    for (const x of [15, 85]) {
      canvas.fill(rect(x - 0.3, 50, 0.6, 26), '#C9A24B').fill(ellipse(x, 63, 8, 7), '#D32F2F');
    }
    const name = write(canvas, '中老茶店', [12, 23.5], 19, '#FFE9A8');
    return [canvas, [...name, ...write(canvas, '开门', [41, 67], 9, '#2B2118')]];
  },
  menu() {
    const canvas = new Canvas(PIXELS, fade('#7A5434', '#4E331D'))
      .fill(rect(10, 4, 80, 92), '#FBF3E0')
      .fill(rect(16, 25, 68, 0.5), '#A32020');
    const title = write(canvas, '菜单', [35, 8], 15, '#A32020');
    const prices = Object.entries({ 牛肉面: '八元', 鸡肉饭: '九元', 热茶: '三元' });
    const dishes = prices.flatMap(([dish, price], row) => [
      ...write(canvas, dish, [17, 31 + row * 17], 12, '#2B2118'),
      ...write(canvas, price, [65, 33 + row * 17], 9, '#6B5A45'),
    ]);
    // The result of this `write` is dropped on purpose: 香 is painted, but reported with null
    // bounds.
    write(canvas, '香', [72, 82], 10, '#D9B9A0');
    return [canvas, [...title, ...dishes, { text: '香', bounds: null }]];
  },
  landscape() {
    const canvas = new Canvas(PIXELS, fade('#8EC9F5', '#FDE8C8', 0, 60))
      .fill(ellipse(72, 26, 8), '#FFF4C2')
      .fill(hills(52, 36, 50, 42, 56, 46), '#6FA287')
      .fill(hills(58, 66, 55, 68, 62), '#3F7A5A')
      .fill(hills(78, 74, 80, 76), fade('#7DB7D6', '#3F7FA8', 74));
    return [canvas, []];
  },
};

/** The PNG of "sign", "menu" or "landscape". */
export function samplePhoto(name: string): Uint8Array<ArrayBuffer> | null {
  // Checks own keys only, so an inherited name such as "toString" gives null.
  if (!Object.hasOwn(PHOTOS, name)) return null;
  const [canvas, symbols] = PHOTOS[name]!();
  const png = canvas.png();
  // A tEXt chunk holds a keyword, a zero byte and Latin-1 text; the encoding brings the Chinese
  // down to ASCII. IEND must remain last, so the chunk goes in before it.
  const text = `${SYMBOLS_KEYWORD}\0${encodeURIComponent(JSON.stringify(symbols))}`;
  const end = png.length - END_CHUNK_BYTES;
  return new Uint8Array(
    Buffer.concat([png.subarray(0, end), chunk('tEXt', Buffer.from(text)), png.subarray(end)]),
  );
}

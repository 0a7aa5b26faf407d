// A browser reads no text in photos. The sandbox's sample photos say themselves what they show, in
// a PNG text chunk: this keyword, a zero byte, and their symbols as percent-encoded JSON.
import { z } from 'zod';
import { contains, placedIn } from './photoSymbols';
import type { PhotoRecognitionResult, PhotoRect, RecognizedSymbol } from './recogniserTypes';

export const SYMBOLS_KEYWORD = 'Characters';

const rect = z.object({ x: z.number(), y: z.number(), width: z.number(), height: z.number() });
const symbolsSchema = z.array(z.object({ text: z.string(), bounds: rect.nullable() }));

const SIGNATURE_BYTES = 8;
const CHUNK_FRAME_BYTES = 12;

/** What a sample photo shows, in the pixels of a scaled copy; nothing for any other picture. */
export function symbolsOfSample(file: Uint8Array, scale: number): RecognizedSymbol[] {
  const view = new DataView(file.buffer, file.byteOffset, file.length);
  const textAt = (from: number, length: number) =>
    new TextDecoder().decode(file.subarray(from, from + length));
  if (textAt(1, 3) !== 'PNG') return [];
  const opening = `tEXt${SYMBOLS_KEYWORD}\0`;
  for (let at = SIGNATURE_BYTES; at + CHUNK_FRAME_BYTES <= file.length; ) {
    const length = view.getUint32(at);
    if (textAt(at + 4, opening.length) === opening) {
      const json = decodeURIComponent(textAt(at + 4, length + 4).slice(opening.length));
      return symbolsSchema.parse(JSON.parse(json)).map(({ text, bounds }) => ({
        text,
        bounds: bounds && placedIn(bounds, { x: 0, y: 0 }, 1 / scale),
      }));
    }
    at += length + CHUNK_FRAME_BYTES;
  }
  return [];
}

/** A crop holds the symbols whose middle lies in it. */
export function readSample(
  all: readonly RecognizedSymbol[],
  crop: PhotoRect | null,
): PhotoRecognitionResult {
  const symbols = all.filter(({ bounds }) => {
    if (!crop || !bounds) return !crop;
    return contains(crop, { x: bounds.x + bounds.width / 2, y: bounds.y + bounds.height / 2 });
  });
  return { text: symbols.map(({ text }) => text).join(''), symbols };
}

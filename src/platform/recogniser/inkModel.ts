// The model is one record after another: the code point in two bytes, the number of strokes in one,
// then the shape's map and its strokes.
import { type Line, MAP_VALUES, STROKE_VALUES, shapeOf } from './inkShape';

export const HEAD = 3;

export interface InkModel {
  readonly values: Int8Array;
  /** Where the records begin, by their number of strokes. */
  readonly records: ReadonlyMap<number, readonly number[]>;
}

/** For characters of the basic plane. */
export function writeModel(
  characters: readonly (readonly [string, readonly Line[]])[],
): Uint8Array {
  return Uint8Array.from(
    characters.flatMap(([character, lines]) => {
      const point = character.codePointAt(0) ?? 0;
      const { map, strokes } = shapeOf(lines);
      return [point >> 8, point & 255, lines.length, ...map, ...strokes];
    }),
  );
}

/** Fails for bytes that are no whole model. */
export function readModel(bytes: Uint8Array): InkModel {
  const records = new Map<number, number[]>();
  let at = 0;
  while (at < bytes.length) {
    const count = bytes[at + 2] ?? 0;
    const alike = records.get(count) ?? [];
    alike.push(at);
    records.set(count, alike);
    at += HEAD + MAP_VALUES + count * STROKE_VALUES;
  }
  if (at === 0 || at !== bytes.length) throw new Error('The handwriting model is damaged.');
  return { values: new Int8Array(bytes.buffer, bytes.byteOffset, bytes.length), records };
}

export const characterAt = ({ values }: InkModel, record: number): string =>
  String.fromCodePoint((((values[record] ?? 0) & 255) << 8) | ((values[record + 1] ?? 0) & 255));

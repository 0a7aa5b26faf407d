/*
 * Offers stroke records by character through getters that parse a record on first use and then
 * keep it, so loading the module parses none.
 */
import { characters } from './characters';
import { STROKE_RECORDS } from './generated/strokeRecords';
import type { StrokeGraphics } from './strokeGraphics';

function recordOf(character: string): StrokeGraphics {
  return JSON.parse(STROKE_RECORDS[character] ?? '');
}

/**
 * Without a prototype, a name such as "constructor" finds nothing.
 */
const records: Record<string, StrokeGraphics> = Object.create(null);
for (const { character } of characters) {
  let record: StrokeGraphics | undefined;
  Object.defineProperty(records, character, {
    enumerable: true,
    get() {
      record ??= recordOf(character);
      return record;
    },
  });
}

/** The records of `characters`; each is read when it is first asked for. */
export const strokeData: Readonly<Record<string, StrokeGraphics>> = records;

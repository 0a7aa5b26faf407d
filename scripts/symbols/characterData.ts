import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { StrokeGraphics } from '../../src/hanzi/strokes/strokeGraphics';
import type { Line } from '../../src/platform/recogniser/inkShape';

export const STROKE_PACKAGE = dirname(require.resolve('hanzi-writer-data/package.json'));

/** A character's strokes as the published data set has them. */
export function publishedStrokes(character: string): StrokeGraphics | null {
  const file = join(STROKE_PACKAGE, `${character}.json`);
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : null;
}

/** The centre lines as a finger would draw them, with y downwards. */
export const linesOf = (character: string): Line[] =>
  publishedStrokes(character)?.medians.map((line) => line.map(([x, y]) => [x, 900 - y])) ?? [];

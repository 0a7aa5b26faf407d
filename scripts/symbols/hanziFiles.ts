// What the character dictionary takes from other people's packages. Each gives a module's text.
import { createHash } from 'node:crypto';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { characters } from '../../src/hanzi/strokes/characters';
import { writeModel } from '../../src/platform/recogniser/inkModel';
import { linesOf, publishedStrokes } from './characterData';
import { chineseFontPart, everydayLetters } from './chineseFont';

/**
 * Each record becomes JSON twice, first alone and then as a value of the object, so an entry of
 * STROKE_RECORDS is a string that still has to be parsed. One character without strokes stops the
 * whole module.
 */
export function strokeRecords(): string {
  const records = characters.map(({ character }) => {
    const record = publishedStrokes(character);
    if (!record) throw new Error(`No strokes are published for ${character}.`);
    return [character, JSON.stringify(record)];
  });
  // Texts take less bytecode than objects.
  return `export const STROKE_RECORDS: Readonly<Record<string, string>> = ${JSON.stringify(Object.fromEntries(records), null, 2)};\n`;
}

export function engineSource(): string {
  const source = readFileSync(require.resolve('hanzi-writer/dist/hanzi-writer.min.js'), 'utf8');
  // Only a source map comment at the very end goes, since the pattern is tied to the end of the
  // text.
  const withoutMap = source.replace(/\/\/# sourceMappingURL=.*\s*$/, '');
  return `export const ENGINE_SOURCE: string = ${JSON.stringify(withoutMap)};\n`;
}

/** Writes the font into the folder. */
export async function serifFont(folder: string): Promise<string> {
  const whole = require.resolve(
    '@expo-google-fonts/noto-serif-sc/900Black/NotoSerifSC_900Black.ttf',
  );
  writeFileSync(join(folder, 'HanziCourseSerif.ttf'), await chineseFontPart(whole, 'common'));
  return '';
}

/** Writes the model into the folder; its name changes with its content. */
export function handwritingModel(folder: string): string {
  const drawn = everydayLetters().map((letter) => [letter, linesOf(letter)] as const);
  // Letters for which no lines were found stay out of the model.
  const model = writeModel(drawn.filter(([, lines]) => lines.length > 0));
  writeFileSync(join(folder, 'handwriting.bin'), model);
  // The same bytes give the same twelve hex digits. Only MODEL_NAME carries them; the file itself
  // is handwriting.bin each time.
  const hash = createHash('sha256').update(model).digest('hex').slice(0, 12);
  // The require is relative, so this text must be saved in the folder that received
  // handwriting.bin.
  return `export const MODEL_NAME = 'handwriting-${hash}';
export const MODEL_BYTES: number = ${model.length};
export const modelAsset = (): number => require('./handwriting.bin');
`;
}

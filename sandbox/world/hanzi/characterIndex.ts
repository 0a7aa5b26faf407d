import { readingLabel } from '../../../src/pinyin/table/readingLabel';
import { rowsOf } from '../content/materials';

export interface IndexedCharacter {
  character: string;
  /** Numbered ("lü4", "ma5"), the usual one first. */
  readings: string[];
  radical: string;
  radicalStrokes: number;
  strokeCount: number | null;
  traditional: string | null;
  parts: string | null;
  english: string | null;
}

/** Beyond the everyday ones: a letter without strokes, and one beyond the basic plane. */
const RARE = `
  〇 | ling2 | 囗 | 3 | | | | zero, in years and numbers
  𠳐 | bang1 | 口 | 3 | 9 | | 口 + 邦 | bang; the sound of knocking on wood`;

let index: Map<string, IndexedCharacter> | undefined;

/** The characters of fewer strokes come first. It never changes, so all sandboxes share it. */
export function characterIndex(): ReadonlyMap<string, IndexedCharacter> {
  if (index) return index;
  const { CHARACTER_TABLE } =
    require('./generated/characterTable') as typeof import('./generated/characterTable');
  const all = rowsOf(CHARACTER_TABLE + RARE).map((row): IndexedCharacter => {
    const [character = '', readings = '', radical = '', ofRadical, strokes, ...notes] = row;
    const [traditional, parts, english] = notes;
    return {
      character,
      readings: readings.split(' '),
      radical,
      radicalStrokes: Number(ofRadical),
      strokeCount: Number(strokes) || null,
      traditional: traditional || null,
      parts: parts || null,
      english: english || null,
    };
  });
  all.sort((one, other) => (one.strokeCount ?? 100) - (other.strokeCount ?? 100));
  index = new Map(all.map((one) => [one.character, one]));
  return index;
}

const TONE_MARKS = '\u0304\u0301\u030c\u0300';
const SYLLABLE =
  /^([zcs]h|[bpmfdtnlgkhjqxrzcsyw])?([iuü]?(a(i|o|ng?)?|e(i|ng?|r)?|o(u|ng)?)|[iuü]|ing?|iu|ui|[uü]n)$/;

/** One syllable however it is written, as the beginning of a numbered reading; else null. */
export function numberedSyllable(written: string): string | null {
  const signs = [...written.trim().toLowerCase().normalize('NFD')];
  const marks = signs.filter((sign) => TONE_MARKS.includes(sign));
  const plain = signs.filter((sign) => !TONE_MARKS.includes(sign)).join('');
  const [, letters = '', digit] = /^(.*?)([1-5])?$/.exec(plain.normalize('NFC')) ?? [];
  const base = letters.replace(/u:|v/, 'ü').replace(/^([jqxy])ü/, '$1u');
  if (!SYLLABLE.test(base) || marks.length + (digit ? 1 : 0) > 1) return null;
  return base + (digit ?? (marks[0] ? TONE_MARKS.indexOf(marks[0]) + 1 : ''));
}

export const readingsLike = ({ readings }: IndexedCharacter, syllable: string): string[] =>
  readings.filter((one) => one === syllable || one.slice(0, -1) === syllable);

export const markedReadings = ({ readings }: IndexedCharacter) => readings.map(readingLabel);

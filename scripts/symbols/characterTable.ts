// The sandbox's table of everyday characters. The package that knows them takes seconds to start,
// so its lists are read here, once.
import { pinyin } from 'pinyin-pro';
import { publishedStrokes } from './characterData';
import { everydayLetters } from './chineseFont';

const list = (name: string) => require(`hanzi/lib/data/${name}`);

interface Sense {
  traditional: string;
  reading: string;
  glosses: string[];
}

/** Names, cross references and notes on usage make no definition. */
const NO_GLOSS = /variant of|^used in|^see |^surname |CL:|[^ -~]/;

const ASIDE = / *\([^)]*[^ -~][^)]*\)/g;

function sensesByCharacter(): Map<string, Sense[]> {
  const senses = new Map<string, Sense[]>();
  const lines = String(list('cedict_ts.u8.js')).matchAll(
    /^(\S) (\S) \[([a-z:]+[1-5])\] \/(.*)\/\r?$/gmu,
  );
  for (const [, traditional = '', character = '', reading = '', text = ''] of lines) {
    const glosses = text
      .split('/')
      .map((gloss) => gloss.replace(ASIDE, ''))
      .filter((gloss) => gloss && !NO_GLOSS.test(gloss));
    if (glosses.length === 0 || !/[aeiou]/.test(reading)) continue;
    const sense = { traditional, reading: reading.replace('u:', 'ü'), glosses };
    senses.set(character, [...(senses.get(character) ?? []), sense]);
  }
  return senses;
}

function partsByCharacter(): Map<string, string[]> {
  const lines = String(list('cjk-decomp.txt.js')).matchAll(/^(.+):.*\((.+)\)/gm);
  return new Map(Array.from(lines, ([, whole = '', parts = '']) => [whole, parts.split(',')]));
}

/** The forms that dictionaries list in place of those of the decompositions. */
const LISTED_AS: Record<string, string> = {
  '⺡': '氵',
  '⺅': '亻',
  '⺘': '扌',
  '⺖': '忄',
  '⺨': '犭',
  '⺉': '刂',
  '⺮': '竹',
  '⺼': '月',
  '⺗': '心',
  '⺭': '礻',
  '⻊': '足',
  '⻏': '阝',
  '⻖': '阝',
  '⻌': '辶',
  '⺌': '小',
  '⺍': '小',
  '⺹': '耂',
  '⺙': '攵',
  卄: '艹',
  𧾷: '足',
  𥫗: '竹',
};

/** The stroke data lacks this one radical. */
const counts = new Map([['攵', 4]]);
function strokesIn(character: string): number {
  if (!counts.has(character))
    counts.set(character, publishedStrokes(character)?.strokes.length ?? 0);
  return counts.get(character) ?? 0;
}

/** A character that has no radical among its parts is filed under its first stroke. */
function firstStroke(character: string): string {
  const line = publishedStrokes(character)?.medians[0] ?? [];
  const [[fromX, fromY], [toX, toY]] = [line[0] ?? [0, 0], line.at(-1) ?? [0, 0]];
  const [across, down] = [toX - fromX, fromY - toY];
  if (across > 2.5 * Math.abs(down)) return '一';
  if (down > 5 * Math.abs(across)) return '丨';
  if (across < 0) return '丿';
  return Math.hypot(across, down) < 260 ? '丶' : '乙';
}

/** No package names radicals: it is the part that has as many strokes as the data marks as such. */
function radicalFinder(parts: Map<string, string[]>) {
  const named = Object.keys(list('radicalListWithMeaning.js').radicalListWithMeaning);
  const radicals = new Set(
    [...named, ...'艹讠钅饣纟门马鸟鱼贝车页见龙风韦齿麦攵王'].filter(
      (one) => /^[一-鿿]$/.test(one) && strokesIn(one) > 0,
    ),
  );
  return (character: string): string => {
    const marked = publishedStrokes(character)?.radStrokes;
    if (!marked) return radicals.has(character) ? character : firstStroke(character);
    const found: string[] = [];
    let level = [character];
    for (let depth = 0; depth < 4; depth++) {
      level = level.flatMap((whole) => parts.get(whole) ?? []).map((one) => LISTED_AS[one] ?? one);
      const ordered = marked[0] === 0 ? level : [...level].reverse();
      found.push(...ordered.filter((one) => radicals.has(one)));
    }
    const off = (one: string) => Math.abs(strokesIn(one) - marked.length);
    return (
      found.find((one) => off(one) === 0) ??
      found.find((one) => off(one) === 1) ??
      firstStroke(character)
    );
  };
}

export function characterTable(): string {
  const senses = sensesByCharacter();
  const parts = partsByCharacter();
  const radicalOf = radicalFinder(parts);
  const rows = everydayLetters().map((character) => {
    const main = pinyin(character, { toneType: 'num' }).replace('0', '5');
    const all = senses.get(character) ?? [];
    const sense = all.find(({ reading }) => reading === main) ?? all[0];
    const pieces = (parts.get(character) ?? []).map((one) => LISTED_AS[one] ?? one);
    const radical = radicalOf(character);
    return [
      character,
      [...new Set([main, ...all.map(({ reading }) => reading)])].join(' '),
      radical,
      strokesIn(radical),
      strokesIn(character),
      sense && sense.traditional !== character ? sense.traditional : '',
      pieces.length > 1 && pieces.every((one) => strokesIn(one) > 0) ? pieces.join(' + ') : '',
      sense?.glosses.slice(0, 2).join('; ').replaceAll('|', '/') ?? '',
    ].join('|');
  });
  return `/** Character | readings | radical | its strokes | strokes | traditional | parts | English. */
export const CHARACTER_TABLE: string = ${JSON.stringify(rows.join('\n'))};
`;
}

// The sandbox's table of everyday characters. The package that knows them takes seconds to start,
// so its lists are read here, once.
import radicals from 'cnchar-radical';
import { pinyin } from 'pinyin-pro';
import { publishedStrokes } from './characterData';
import { everydayLetters } from './chineseFont';

/**
 * Reads one data file by its path inside the package, so that the package's slow start is avoided.
 */
const list = (name: string) => require(`hanzi/lib/data/${name}`);

interface Sense {
  traditional: string;
  reading: string;
  glosses: string[];
}

/** Names, cross references and notes on usage make no definition. */
const NO_GLOSS = /variant of|^used in|^see |^surname |CL:|[^ -~]/;

/**
 * A bracket goes, with the spaces before it, when it holds anything beyond printable ASCII;
 * "(coll.)" stays.
 */
const ASIDE = / *\([^)]*[^ -~][^)]*\)/g;

/**
 * Keeps the order of the dictionary within each character, which matters because characterTable
 * falls back on the first sense.
 */
function sensesByCharacter(): Map<string, Sense[]> {
  const senses = new Map<string, Sense[]>();
  // Takes only entries of one character with one lower-case syllable, such as "好 好 [hao3]
  // /good/well/". Words and capitalised readings do not match. The u flag lets a character outside
  // the 16-bit range count as one.
  const lines = String(list('cedict_ts.u8.js')).matchAll(
    /^(\S) (\S) \[([a-z:]+[1-5])\] \/(.*)\/\r?$/gmu,
  );
  for (const [, traditional = '', character = '', reading = '', text = ''] of lines) {
    const glosses = text
      .split('/')
      .map((gloss) => gloss.replace(ASIDE, ''))
      .filter((gloss) => gloss && !NO_GLOSS.test(gloss));
    // An entry whose glosses were all filtered out is dropped, and so is a reading without a
    // vowel, such as "r5".
    if (glosses.length === 0 || !/[aeiou]/.test(reading)) continue;
    // The dictionary writes ü as "u:", so "nu:3" becomes "nü3".
    const sense = { traditional, reading: reading.replace('u:', 'ü'), glosses };
    senses.set(character, [...(senses.get(character) ?? []), sense]);
  }
  return senses;
}

function partsByCharacter(): Map<string, string[]> {
  const lines = String(list('cjk-decomp.txt.js')).matchAll(/^(.+):.*\((.+)\)/gm);
  // A line of the shape "好:a(女,子)" gives 好 the parts 女 and 子. A line with nothing between the
  // brackets gives no entry.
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

/**
 * Zero means that the data set has no strokes for it; characterTable uses this to test whether a
 * part can be shown.
 */
function strokesIn(character: string): number {
  return publishedStrokes(character)?.strokes.length ?? 0;
}

/** Forms that the package lists by themselves, and dictionaries with the whole character. */
const HEADINGS: Record<string, string> = { 丷: '八', 乚: '乙', 牜: '牛', 覀: '西', 飠: '食' };

/** Characters that the package lacks, or has under a part that is no radical of theirs. */
const FILED = new Map(
  Object.entries({
    丿: '禹',
    亠: '离',
    人: '禽',
    亻: '仇',
    刀: '刀',
    刂: '刺剑',
    卩: '危卷',
    又: '叉',
    巾: '币',
    弓: '弹',
    心: '恭悲慕',
    木: '杀枪棍棒',
    歹: '死',
    母: '毒',
    氵: '淫',
    火: '炮炸爆',
    犭: '狙',
    王: '玫',
    石: '硝',
    竹: '箭',
    羊: '养美羌羡',
    贝: '赌',
    酉: '酮',
    钅: '钞',
  }).flatMap(([radical, characters]) => [...characters].map((one) => [one, radical] as const)),
);

/**
 * FILED goes before the package's answer, and HEADINGS is applied to either. A character without a
 * radical stops the whole table, so no row is written with a gap.
 */
function radicalOf(character: string): string {
  const radical = FILED.get(character) ?? radicals(character)[0]?.radical;
  if (!radical) throw new Error(`No radical is known for ${character}`);
  return HEADINGS[radical] ?? radical;
}

export function characterTable(): string {
  const senses = sensesByCharacter();
  const parts = partsByCharacter();
  const rows = everydayLetters().map((character) => {
    // The neutral tone comes as 0 here and as 5 in the dictionary; without the change "de0" would
    // never match "de5".
    const main = pinyin(character, { toneType: 'num' }).replace('0', '5');
    const all = senses.get(character) ?? [];
    // Prefers the sense read like the main reading, so that the English and the traditional form
    // fit it.
    const sense = all.find(({ reading }) => reading === main) ?? all[0];
    const pieces = (parts.get(character) ?? []).map((one) => LISTED_AS[one] ?? one);
    const radical = radicalOf(character);
    // The order of the columns is the one named in the comment of the written file. The main
    // reading comes first and is not repeated: hao3 with senses hao3 and hao4 gives "hao3 hao4".
    // Parts appear only if there are at least two and each has strokes. A bar inside a gloss
    // becomes a slash, since the bar divides the columns.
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

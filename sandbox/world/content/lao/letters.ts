/*
 * Holds the Lao alphabet as compact tables and writes each letter into the store of materials.
 * Rows of text are parsed into consonants, vowels and signs when the module loads; addLaoLetters
 * later turns each of them into a material with its name, reading and meaning. The consonant and
 * vowel tables are exported as well, so other code can use their readings without going through
 * the store. A change of column order in a table has to be matched where its rows are taken apart.
 */
import { type Materials, rowsOf } from '../materials';

/**
 * These values are stored unchanged as the classification of the letter. In Lao the class of a
 * consonant helps to decide the tone of its syllable.
 */
export type ConsonantClass = 'cons_middle' | 'cons_high' | 'cons_low';

export interface Consonant {
  letter: string;
  consonantClass: ConsonantClass;
  /**
   * Empty for ອ, whose reading in addLaoLetters is then just "aw".
   */
  roman: string;
  ipa: string;
  /** The word by which children learn the letter, and its meaning. */
  word: string;
  meaning: string;
}

/**
 * The class is given once for a whole table. The cells are taken by position, and one left out at
 * the end becomes an empty string.
 */
const consonants = (consonantClass: ConsonantClass, table: string): Consonant[] =>
  rowsOf(table).map(([letter = '', roman = '', ipa = '', word = '', meaning = '']) => ({
    letter,
    consonantClass,
    roman,
    ipa,
    word,
    meaning,
  }));

export const CONSONANTS: Consonant[] = [
  ...consonants(
    'cons_middle',
    `
    ກ | k | k | ໄກ່ | 鸡
    ຈ | ch | tɕ | ຈອກ | 杯子
    ດ | d | d | ເດັກ | 小孩
    ຕ | t | t | ຕາ | 眼睛
    ບ | b | b | ແບ້ | 山羊
    ປ | p | p | ປາ | 鱼
    ຢ | y | j | ຢາ | 药
    ອ |  | ʔ | ໂອ | 钵`,
  ),
  ...consonants(
    'cons_high',
    `
    ຂ | kh | kʰ | ໄຂ່ | 蛋
    ສ | s | s | ເສືອ | 老虎
    ຖ | th | tʰ | ຖົງ | 袋子
    ຜ | ph | pʰ | ເຜິ້ງ | 蜜蜂
    ຝ | f | f | ຝົນ | 雨
    ຫ | h | h | ຫ່ານ | 鹅
    ໜ | n | n | ໜູ | 老鼠
    ໝ | m | m | ໝາ | 狗`,
  ),
  ...consonants(
    'cons_low',
    `
    ຄ | kh | kʰ | ຄວາຍ | 水牛
    ຊ | s | s | ຊ້າງ | 大象
    ທ | th | tʰ | ທຸງ | 旗
    ພ | ph | pʰ | ພູ | 山
    ຟ | f | f | ໄຟ | 火
    ຮ | h | h | ເຮືອນ | 房子
    ງ | ng | ŋ | ງົວ | 黄牛
    ຍ | ny | ɲ | ຍຸງ | 蚊子
    ນ | n | n | ນົກ | 鸟
    ມ | m | m | ແມວ | 猫
    ຣ | r | r | ຣົຖ | 车
    ລ | l | l | ລີງ | 猴子
    ວ | v | ʋ | ວີ | 扇子`,
  ),
];

export interface Vowel {
  /** Bare, without the circle that stands for the consonant. */
  letter: string;
  /** How it is written before a final consonant; empty when it takes none. */
  closed: string;
  /**
   * Not unique: the short and the long vowel of a pair can share it, as both "ia" rows do, and
   * there the phonetic form tells them apart.
   */
  roman: string;
  ipa: string;
  classification: 'vowel_short' | 'vowel_long' | 'vowel';
}

/**
 * The table has no column for length. For the pairs the caller derives it from the row's index:
 * row 0, ະ, is short and row 1, າ, is long. Adding or removing a single row would flip every pair
 * after it.
 */
const vowel = (
  classification: Vowel['classification'],
  [letter = '', closed = '', roman = '', ipa = '']: string[],
): Vowel => ({ letter, closed, roman, ipa, classification });

/** Twelve pairs, the short one first, then the four that end in a sound of their own. */
export const VOWELS: Vowel[] = [
  ...rowsOf(`
    ະ | ັ | a | a
    າ | າ | aa | aː
    ິ | ິ | i | i
    ີ | ີ | ii | iː
    ຶ | ຶ | ue | ɯ
    ື | ື | uue | ɯː
    ຸ | ຸ | u | u
    ູ | ູ | uu | uː
    ເະ | ເັ | e | e
    ເ | ເ | ee | eː
    ແະ | ແັ | ae | ɛ
    ແ | ແ | aae | ɛː
    ໂະ | ົ | o | o
    ໂ | ໂ | oo | oː
    ເາະ | ັອ | o | ɔ
    ໍ | ອ | aw | ɔː
    ເິ | ເິ | oe | ɤ
    ເີ | ເີ | ooe | ɤː
    ເັຍ | ັຽ | ia | iə
    ເຍ | ຽ | ia | iːə
    ເຶອ | ເຶອ | uea | ɯə
    ເືອ | ເືອ | uea | ɯːə
    ົວະ | ັວ | ua | uə
    ົວ | ວ | ua | uːə`).map((row, index) => vowel(index % 2 ? 'vowel_long' : 'vowel_short', row)),
  ...rowsOf(`
    ໄ | | ai | aj
    ໃ | | ai | aj
    ເົາ | | ao | aw
    ຳ | | am | am`).map((row) => vowel('vowel', row)),
];

/**
 * The third column is the name and the fourth the meaning. For a tone mark the two are combined in
 * its card, as in "第一声调符号（ໄມ້ເອກ）"; the other signs show the meaning alone.
 */
const SIGNS = rowsOf(`
  ່ | tone_mark | ໄມ້ເອກ | 第一声调符号
  ້ | tone_mark | ໄມ້ໂທ | 第二声调符号
  ໊ | tone_mark | ໄມ້ຕີ | 第三声调符号
  ໋ | tone_mark | ໄມ້ຈັດຕະວາ | 第四声调符号
  ໆ | other | 重复符号 | 前面的词再读一遍
  ຯ | other | 省略符号 | 后面的内容从略`);

/** Two that sound alike go by the look of their sign. */
const VOWEL_NAMES: Record<string, string> = { ໄ: 'ໄມ້ມາຍ', ໃ: 'ໄມ້ມ້ວນ' };

const CLASS_NAMES = {
  vowel_short: '短元音',
  vowel_long: '长元音',
  vowel: '特殊元音',
};

/** A vowel written around a consonant, or around "◌". */
export const vowelOn = (consonant: string, letter: string): string =>
  letter.replace(/^[ເແໂໃໄ]?/, (lead) => lead + consonant);

export function addLaoLetters(materials: Materials): void {
  // A consonant is read with the vowel ໍ after it: ກ is romanized "kaw", spoken as ກໍ and named "ກ
  // ໄກ່" after its word. The phonetic form remains that of the bare consonant.
  for (const { letter, consonantClass, roman, ipa, word, meaning } of CONSONANTS) {
    materials.add({
      type: 'lo_letter',
      display: letter,
      romanization: `${roman}aw`,
      phonetic: ipa,
      name: `${letter} ${word}`,
      classification: consonantClass,
      meanings: [`${letter} ${word}（${meaning}）`],
      spoken: `${letter}ໍ`,
    });
  }
  // A vowel is voiced on ອ, with a leading sign kept in front: ະ becomes ອະ and ເາະ becomes ເອາະ.
  // For ໄ and ໃ the special name replaces this form in the name, but they are still spoken as ໄອ
  // and ໃອ.
  for (const { letter, roman, ipa, classification } of VOWELS) {
    materials.add({
      type: 'lo_letter',
      display: letter,
      romanization: roman,
      phonetic: ipa,
      name: VOWEL_NAMES[letter] ?? vowelOn('ອ', letter),
      classification,
      meanings: [`${CLASS_NAMES[classification]} ${roman}`],
      spoken: vowelOn('ອ', letter),
    });
  }
  // Signs have no reading of their own, so they get neither romanization nor spoken form and are
  // marked as having no audio.
  for (const [display = '', classification = '', name = '', meaning = ''] of SIGNS) {
    materials.add({
      type: 'lo_letter',
      display,
      name,
      classification,
      meanings: [classification === 'tone_mark' ? `${meaning}（${name}）` : meaning],
      audio: 'no_audio',
    });
  }
}

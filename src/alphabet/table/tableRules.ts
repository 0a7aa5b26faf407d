/*
 * Decides which letters the alphabet table shows, in what order, under which badge and in how wide
 * a card.
 */
import type { TextPair } from '../../core/i18n/useText';
import type { AlphabetLetter } from '../letters/letterRecords';

/**
 * The order matters twice: chips are drawn in it, and `badgeOf` takes the first match.
 */
export const CLASS_FILTERS = [
  { key: 'all', label: ['全部字母', 'ທັງໝົດ'] },
  { key: 'cons_middle', label: ['中辅音', 'ອັກສອນກາງ'] },
  { key: 'cons_high', label: ['高辅音', 'ອັກສອນສູງ'] },
  { key: 'cons_low', label: ['低辅音', 'ອັກສອນຕ່ຳ'] },
  { key: 'vowel', label: ['元音', 'ສະຫຼະ'] },
  { key: 'tone_mark', label: ['声调', 'ວັນນະຍຸດ'] },
  { key: 'other', label: ['其他', 'ອື່ນໆ'] },
] as const;

export type ClassFilter = (typeof CLASS_FILTERS)[number]['key'];

export const TABLE = { maxWidth: 720, padding: 16, gap: 10 } as const;

/**
 * Consonants come first whatever their `sortOrder`, which only orders letters within one rank.
 */
const RANKS = { consonant: 0, vowel: 1, tone_mark: 2, other: 3 };

/**
 * The `cons_` keys match by subtype, since classification knows just `consonant`.
 */
const isOfClass = (letter: AlphabetLetter, key: ClassFilter) =>
  letter.subtype === key || letter.classification === key;

export function shownLetters(letters: readonly AlphabetLetter[], filter: ClassFilter) {
  // `filter` returns a new array, so the sort leaves the caller's list untouched.
  return letters
    .filter((letter) => filter === 'all' || isOfClass(letter, filter))
    .sort((a, b) => RANKS[a.classification] - RANKS[b.classification] || a.sortOrder - b.sortOrder);
}

/**
 * A consonant with none of the three listed subtypes falls back to the plain consonant label.
 */
export const badgeOf = (letter: AlphabetLetter): TextPair =>
  CLASS_FILTERS.find(({ key }) => isOfClass(letter, key))?.label ?? ['辅音', 'ພະຍັນຊະນະ'];

export function gridOf(windowWidth: number, fontScale: number) {
  // Large text or a narrow window gets two columns, to leave words more room.
  const columns = fontScale >= 1.4 || windowWidth < 350 ? 2 : 3;
  // A window of 390 at normal text size leaves 390 - 32 = 358; less two gaps of 10, three cards
  // get about 112.7 each. Beyond 720 the cards stop growing.
  const room = Math.min(windowWidth, TABLE.maxWidth) - 2 * TABLE.padding;
  return { columns, cardWidth: (room - (columns - 1) * TABLE.gap) / columns };
}

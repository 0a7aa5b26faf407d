/*
 * Builds questions and settles which letters may stand side by side. Letters fit for practice are
 * gathered into groups that sound alike, and a question takes at most one letter from a group, so
 * that only one option can be right. The same test is applied again to stored options, because the
 * published letters may have changed in between.
 */
import { normalizeLaoText } from '../../ui/symbols/laoMarks';
import type { AlphabetLetter } from '../letters/letterRecords';

export const PRACTICE_SCOPES = ['all', 'consonant', 'vowel'] as const;
export type PracticeScope = (typeof PRACTICE_SCOPES)[number];

export interface PracticeQuestion {
  readonly answer: AlphabetLetter;
  readonly options: readonly AlphabetLetter[];
  /** The question is asked a second time. */
  readonly repeat: boolean;
}

/**
 * Must stay below 1, as Math.random does; a 1 would make shuffle reach past the end of its list.
 */
export type Random = () => number;

/**
 * Counts the answer, so a question has three wrong options.
 */
export const OPTION_COUNT = 4;
export const ROUND_LENGTH = 8;

/**
 * Captures the Lao letter that a name compares itself with: "与 ກ 同音" yields ກ.
 */
const SAME_SOUND = /与\s*([\u0e80-\u0eff]+)\s*(?:同音|相同)/;

/**
 * Works on a copy, swapping each place from the end with one at or before it. If `random` gives 0
 * each time, a, b, c becomes b, c, a.
 */
export function shuffle<Item>(list: readonly Item[], random: Random = Math.random): Item[] {
  const items = [...list];
  for (let i = items.length - 1; i > 0; i -= 1) {
    const j = Math.floor(random() * (i + 1));
    [items[i], items[j]] = [items[j] as Item, items[i] as Item];
  }
  return items;
}

/**
 * NFKC has to run before the slashes are stripped, since it turns a full-width slash into a plain
 * one: " ／ກ/ " ends up as "ກ". A letter without IPA gets an empty key and is no candidate.
 */
export const pronunciationKey = (letter: AlphabetLetter): string =>
  (letter.ipaPhonetic ?? '').normalize('NFKC').toLowerCase().replace(/[\s/]/g, '');

const glyphOf = (letter: AlphabetLetter) => letter.unicodeChar.normalize('NFC');

export function practiceCandidates(letters: readonly AlphabetLetter[]): AlphabetLetter[] {
  const seen = new Set<string>();
  return letters.filter((letter) => {
    if (seen.has(letter.id)) return false;
    // Marked before the other checks, so the first entry of an id decides even when it is unfit
    // and a later duplicate would pass.
    seen.add(letter.id);
    return (
      (letter.classification === 'vowel' || letter.classification === 'consonant') &&
      !letter.noAudio &&
      Boolean(letter.id && letter.unicodeChar.trim() && pronunciationKey(letter))
    );
  });
}

/** From a letter's id to the id that stands for all letters which sound like it. */
function soundGroups(letters: readonly AlphabetLetter[]): Map<string, string> {
  // Each entry points from a merged group to the one it joined; an id without an entry stands for
  // its own group.
  const parents = new Map<string, string>();
  const rootOf = (id: string): string => {
    const parent = parents.get(id);
    return parent === undefined ? id : rootOf(parent);
  };
  const facts = letters.map((letter) => ({
    id: letter.id,
    key: pronunciationKey(letter),
    glyph: glyphOf(letter),
    like: SAME_SOUND.exec(letter.name ?? '')?.[1]?.normalize('NFC'),
  }));
  facts.forEach((first, at) => {
    for (const second of facts.slice(at + 1)) {
      // Equal sounds join two letters, and so does a name on either side that points to the
      // other's glyph. Links chain: if a joins b and b joins c, then a and c share a group.
      if (first.key === second.key || first.like === second.glyph || second.like === first.glyph) {
        const [kept, joined] = [rootOf(first.id), rootOf(second.id)];
        // Without this check a root could become its own parent, and rootOf would never return.
        if (kept !== joined) parents.set(joined, kept);
      }
    }
  });
  return new Map(letters.map(({ id }) => [id, rootOf(id)]));
}

export function makeQuestion(
  answer: AlphabetLetter,
  pool: readonly AlphabetLetter[],
  random: Random = Math.random,
): PracticeQuestion | null {
  // Groups are drawn from the whole pool, so two letters linked only through a third one still
  // clash.
  const groups = soundGroups(pool);
  const groupOf = (letter: AlphabetLetter) => groups.get(letter.id) ?? pronunciationKey(letter);
  const isKin = (letter: AlphabetLetter) => letter.classification === answer.classification;
  const strangers = pool.filter((letter) => !isKin(letter));
  const options = [answer];
  // The answer's own class comes first; the other class only fills places still empty.
  for (const letter of [...shuffle(pool.filter(isKin), random), ...shuffle(strangers, random)]) {
    // Each letter is held against every option taken so far, not just the answer. The answer is
    // normally in the pool too, and is kept from appearing twice by clashing with itself.
    const clashes = options.some(
      (taken) => groupOf(taken) === groupOf(letter) || glyphOf(taken) === glyphOf(letter),
    );
    if (!clashes) options.push(letter);
    if (options.length === OPTION_COUNT) {
      return { answer, options: shuffle(options, random), repeat: false };
    }
  }
  // Fewer than four distinct letters make no question; the caller leaves the answer out.
  return null;
}

export function optionsRemainDistinct(
  options: readonly AlphabetLetter[],
  letters: readonly AlphabetLetter[],
): boolean {
  // Options that are no longer candidates have no group and fail the first check below.
  const groups = soundGroups(practiceCandidates(letters));
  return (
    options.every(({ id }) => groups.has(id)) &&
    new Set(options.map(({ id }) => groups.get(id))).size === options.length &&
    new Set(options.map(glyphOf)).size === options.length
  );
}

/** A letter as it is drawn: a dotted circle stands where its consonant would. */
export const practiceGlyph = (text: string): string =>
  normalizeLaoText(
    text.replace(/^([\u0ec0-\u0ec4])(?=\u0eb1|[\u0eb4-\u0eb9]|\u0ebb|\u0ecd)/, '$1\u25cc'),
  );

/*
 * Prepares the questions of a round. The letters are narrowed to a pool fit for practice, the
 * wanted answers are shuffled within their class and interleaved, and questions are then built and
 * checked for audio batch by batch until the round is full. The result can be short or empty,
 * which callers have to handle.
 */
import { alphabetApi } from '../letters/alphabetApi';
import type { AlphabetLetter } from '../letters/letterRecords';
import {
  makeQuestion,
  type PracticeQuestion,
  type PracticeScope,
  practiceCandidates,
  type Random,
  ROUND_LENGTH,
  shuffle,
} from './questions';

const AUDIO_BATCH = 4;

/**
 * Consonants a, b with vowels x, y, z give a, x, b, y, z: whichever list is longer supplies the
 * tail.
 */
function byTurns(first: AlphabetLetter[], second: AlphabetLetter[]): AlphabetLetter[] {
  const paired = first.flatMap((letter, at) => [letter, ...second.slice(at, at + 1)]);
  return [...paired, ...second.slice(first.length)];
}

/** Scope and ids limit the answers only; the wrong options come from all letters. */
export async function prepareAlphabetPractice(
  random: Random = Math.random,
  scope: PracticeScope = 'all',
  letterIds?: readonly string[],
  letters?: readonly AlphabetLetter[],
): Promise<PracticeQuestion[]> {
  const pool = practiceCandidates(letters ?? (await alphabetApi.getPublishedLetters()));
  // Without `letterIds` every id passes, while an empty list lets none through.
  const eligible = pool.filter(
    ({ id, classification }) =>
      (scope === 'all' || classification === scope) && (letterIds?.includes(id) ?? true),
  );
  const ofClass = (wanted: PracticeScope) =>
    eligible.filter(({ classification }) => classification === wanted);
  const consonants = shuffle(ofClass('consonant'), random);
  const vowels = shuffle(ofClass('vowel'), random);
  const answers = random() < 0.5 ? byTurns(consonants, vowels) : byTurns(vowels, consonants);

  const kept: PracticeQuestion[] = [];
  for (let at = 0; at < answers.length && kept.length < ROUND_LENGTH; at += AUDIO_BATCH) {
    // Answers for which makeQuestion finds too few distinct options vanish here, before their
    // audio is asked for.
    const batch = answers
      .slice(at, at + AUDIO_BATCH)
      .flatMap((answer) => makeQuestion(answer, pool, random) ?? []);
    // Results keep the order of the batch, so `index` below pairs each question with its sound.
    // One rejected lookup rejects the whole preparation.
    const sounds = await Promise.all(batch.map(({ answer }) => alphabetApi.getAudio(answer.id)));
    kept.push(...batch.filter((_, index) => sounds[index]?.status === 'available'));
  }
  // The last batch can overshoot: 7 kept plus 4 more makes 11, cut to 8.
  return kept.slice(0, ROUND_LENGTH);
}

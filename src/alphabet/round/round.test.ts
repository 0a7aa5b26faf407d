/*
 * Checks the round from its questions to its storage: which options may meet, how a round is put
 * together, how results are counted, what survives a change of letters, and what repeated presses
 * do. Storage is replaced by a map in memory. Most tests use letters of one character that serve
 * as id, glyph and sound at once, so a whole round can be written as a short string.
 */
import { connectSandbox } from '../../../sandbox/testing';
import { readingRecoveryStorage } from '../../core/storage/readingRecovery';
import type { AlphabetLetter } from '../letters/letterRecords';
import { createRoundController } from '../practice/roundController';
import { prepareAlphabetPractice } from './prepareAlphabetPractice';
import { makeQuestion, optionsRemainDistinct, practiceGlyph } from './questions';
import {
  advanceSession,
  answerSession,
  newSession,
  type PracticeSession,
  reconcileSession,
  skipSession,
  summarize,
} from './session';
import { readPracticeSession, savePracticeSession } from './sessionStorage';

beforeEach(() => {
  // A new map for each test, so no saved round reaches the next one.
  const texts = new Map<string, string>();
  jest
    .spyOn(readingRecoveryStorage, 'getItem')
    .mockImplementation(async (key) => texts.get(key) ?? null);
  jest
    .spyOn(readingRecoveryStorage, 'setItem')
    .mockImplementation(async (key, text) => void texts.set(key, text));
});

/**
 * Since the id is also glyph and IPA, two letters differ in everything unless `change` makes them
 * alike.
 */
const letter = (id: string, change?: Partial<AlphabetLetter>): AlphabetLetter => ({
  id,
  unicodeChar: id,
  classification: 'consonant',
  subtype: '',
  ipaPhonetic: id,
  sortOrder: 1,
  noAudio: false,
  audioUrl: 'https://signed',
  ...change,
});
const lettersOf = (ids: string) => [...ids].map((id) => letter(id));

/** Each word is a question's options, with its answer first. */
const roundOf = (words: string) =>
  newSession(
    words
      .split(' ')
      .map((ids) => ({ answer: letter(ids.charAt(0)), options: lettersOf(ids), repeat: false })),
    'all',
  );

/** A pick a question; "-" skips it. */
const played = (session: PracticeSession, picks: string) =>
  [...picks].reduce(
    (now, pick) => (pick === '-' ? skipSession(now) : advanceSession(answerSession(now, pick))),
    session,
  );

// Each row gives ຈ one trait of ກ, which covers the three ways in which two letters can clash.
test.each<[string, Partial<AlphabetLetter>]>([
  ['the same IPA, written otherwise', { ipaPhonetic: ' ／ກ/ ' }],
  ['a name that calls it the same sound', { name: '与 ກ 同音' }],
  ['the same glyph', { unicodeChar: 'ກ' }],
])('a letter with %s is no option beside its twin', (_, change) => {
  // Four letters, but ຈ clashes with ກ, so only three distinct options remain and no question can
  // be made.
  const pool = [...lettersOf('ກຂງ'), letter('ຈ', change)];
  expect(makeQuestion(letter('ກ'), pool)).toBeNull();
  expect(optionsRemainDistinct(pool, pool)).toBe(false);
  // A fifth letter, ດ, fills the place that the twin cannot take.
  expect(makeQuestion(letter('ກ'), [...pool, letter('ດ')])?.options).toHaveLength(4);
});

test('a circle stands for the missing consonant', () => {
  // The circle goes between a leading vowel and a mark that needs a consonant to sit on. ເະ stays
  // as it is, because ະ is not among the marks the pattern looks for.
  expect(['ເິ', 'ິ', 'ກ', 'ເະ'].map(practiceGlyph)).toEqual(['ເ◌ິ', '◌ິ', 'ກ', 'ເະ']);
});

test('a round takes the classes by turns and leaves out what cannot be heard', async () => {
  const { alphabet } = connectSandbox().sandbox.world;
  const idsOf = (...glyphs: string[]) => glyphs.map((glyph) => alphabet.named(glyph).id);
  // A constant 0 makes the consonants go first. Five ids go in and four answers come out: three
  // consonants and one vowel, hence c, v, c, c.
  const round = await prepareAlphabetPractice(() => 0, 'all', idsOf('ກ', 'ຈ', 'ດ', 'າ', '່'));
  expect(round.map(({ answer }) => answer.classification[0]).join('')).toBe('cvcc');
  // ກ falls to the scope and the other letter yields no question, so the outcome is an empty list
  // and not an error.
  expect(await prepareAlphabetPractice(Math.random, 'vowel', idsOf('ກ', 'ເຶອ'))).toEqual([]);
  expect(await prepareAlphabetPractice()).toHaveLength(8);
  alphabet.limit = 3;
  // Four distinct options are needed for each question, which three letters cannot supply.
  expect(await prepareAlphabetPractice()).toEqual([]);
});

test('a missed letter is asked once more, and counted by how that went', () => {
  // The picks in turn: a is right, b and c are missed and asked again, d is skipped. Of the two
  // repeats, b is then answered correctly and c is missed again, without a third try.
  const session = played(roundOf('abcd bcda cdab dabc'), 'aaa-ba');
  expect(session.finished).toBe(true);
  expect(summarize(session)).toMatchObject({
    practiced: 3,
    firstCorrect: 1,
    corrected: 1,
    needsWork: [{ letter: { id: 'c' } }],
    skipped: [{ letter: { id: 'd' } }],
  });
});

// The stored round stands at its second question with e picked. Losing ijkl leaves that pick
// alone; losing efgh moves the third question to index 1 and clears it; losing both ends the
// round. The results stay the same in all four rows.
test.each([
  ['abcdefghijkl', { index: 1, picked: 'e', changedContent: false }],
  ['efgh', { index: 1, picked: 'e', changedContent: true, finished: false }],
  ['ijkl', { index: 1, picked: null, changedContent: true, finished: false }],
  ['abcd', { picked: null, changedContent: true, finished: true }],
])('with only %s published, a stored round is resumed as %j', async (published, expected) => {
  const stored = answerSession(played(roundOf('abcd efgh ijkl'), 'a'), 'e');
  // The fallback only satisfies the type: the stored round has results, so reconciling gives null
  // in none of the rows.
  await savePracticeSession('me', reconcileSession(stored, lettersOf(published)) ?? stored);
  expect(await readPracticeSession('me')).toMatchObject({ ...expected, results: stored.results });
});

// In turn: an unknown version, an index past the single question, a pick that is not among the
// options, and a round without questions.
test.each([{ version: 2 }, { index: 1 }, { picked: 'z' }, { questions: [] }])(
  'a record with %j reads as none',
  async (damage) => {
    await savePracticeSession('me', { ...roundOf('abcd'), ...damage } as PracticeSession);
    expect(await readPracticeSession('me')).toBeNull();
  },
);

test('the last save stands, also after a failed one, and for its account only', async () => {
  jest.spyOn(readingRecoveryStorage, 'setItem').mockRejectedValueOnce(new Error('full'));
  // The expectation is attached right away and awaited last, so the rejection is handled while the
  // other steps run.
  const first = expect(savePracticeSession('me', roundOf('abcd'))).rejects.toThrow('full');
  // Not awaited on purpose: the read that follows has to see this save all the same.
  void savePracticeSession('me', roundOf('efgh'));
  expect(await readPracticeSession('me')).toEqual(roundOf('efgh'));
  expect(await readPracticeSession('other')).toBeNull();
  await first;
});

test('second presses pass no question without its result', () => {
  const silent = () => {};
  // The first question is already answered wrongly, so the round can move on without `activate`;
  // of the letter player, only `stopLetterAudio` is needed.
  const round = createRoundController(
    { initial: answerSession(roundOf('abcd efgh ijkl'), 'b'), restored: true },
    {
      letters: { stopLetterAudio: silent } as never,
      sounds: { play: silent, stop: silent },
      save: async () => {},
      prepare: async () => [],
    },
  );
  round.goToNext(false);
  // The first call cleared the pick, so this one must not pass the second question.
  round.goToNext(false);
  // Ignored, as nothing has marked the letter as heard.
  round.choose('e');
  round.skip(1);
  // Names question 1 while the round already stands at 2, so it must not skip another one.
  round.skip(1);
  expect(round.getSnapshot().session).toMatchObject({
    index: 2,
    results: [{ outcome: 'wrong' }, { outcome: 'skipped' }],
  });
});

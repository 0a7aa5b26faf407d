/*
 * Models a round as an immutable value that each step replaces. Answering records a result and
 * keeps the question in place with its pick; advancing then moves on, while skipping does both at
 * once. Refused answers and skips return the very same object, which callers can test for. The
 * summary is computed from the results alone, and a stored round is trimmed to the published
 * letters before it is resumed.
 */
import type { AlphabetLetter } from '../letters/letterRecords';
import {
  optionsRemainDistinct,
  type PracticeQuestion,
  type PracticeScope,
  pronunciationKey,
  shuffle,
} from './questions';

/**
 * Carries the whole letter, so a result can still be shown after its question has been dropped.
 */
export interface PracticeResult {
  readonly letter: AlphabetLetter;
  readonly repeat: boolean;
  readonly outcome: 'correct' | 'wrong' | 'skipped';
}

export interface PracticeSession {
  /**
   * Marks the format of the stored record; one with another number is read as none.
   */
  readonly version: 1;
  readonly scope: PracticeScope;
  readonly nextScope: PracticeScope;
  /** The prepared ones, then those that are asked again. */
  readonly questions: readonly PracticeQuestion[];
  /** Stays on the last question once the round has finished. */
  readonly index: number;
  /**
   * Set from the answer until the round advances, and null while a question is being asked.
   */
  readonly picked: string | null;
  readonly results: readonly PracticeResult[];
  readonly finished: boolean;
  /** Questions were dropped because the published letters have changed. */
  readonly changedContent: boolean;
}

/**
 * `practiced` and `firstCorrect` look at first tries only, and `corrected` at repeats only.
 */
export interface PracticeSummary {
  readonly practiced: number;
  readonly firstCorrect: number;
  readonly corrected: number;
  readonly needsWork: readonly PracticeResult[];
  readonly skipped: readonly PracticeResult[];
}

/** Signed addresses are never stored. */
const cleanLetter = (letter: AlphabetLetter): AlphabetLetter => ({
  ...letter,
  audioUrl: null,
});

/**
 * Throws for a session made from an empty list, so callers check for questions before they call
 * newSession.
 */
export function currentQuestion({ questions, index }: PracticeSession): PracticeQuestion {
  const question = questions[index];
  if (!question) throw new Error('A round always stands at one of its questions.');
  return question;
}

export const isAsking = ({ finished, picked }: PracticeSession): boolean =>
  !finished && picked === null;

/**
 * Answers and options are both copied without their audio address, so nothing in the session
 * carries one into storage.
 */
export function newSession(
  questions: readonly PracticeQuestion[],
  scope: PracticeScope,
): PracticeSession {
  return {
    version: 1,
    scope,
    nextScope: scope,
    questions: questions.map(({ answer, options, repeat }) => ({
      answer: cleanLetter(answer),
      options: options.map(cleanLetter),
      repeat,
    })),
    index: 0,
    picked: null,
    results: [],
    finished: false,
    changedContent: false,
  };
}

/**
 * Has to run before the index moves, or the outcome would be filed under the next letter.
 */
function withResult(session: PracticeSession, outcome: PracticeResult['outcome']): PracticeSession {
  const { answer, repeat } = currentQuestion(session);
  return { ...session, results: [...session.results, { letter: answer, repeat, outcome }] };
}

export function answerSession(session: PracticeSession, picked: string): PracticeSession {
  const { answer, options, repeat } = currentQuestion(session);
  // A second pick or an id that is not among the options changes nothing.
  if (!isAsking(session) || !options.some(({ id }) => id === picked)) return session;
  const correct = picked === answer.id;
  // A missed first try joins the end of the list with its options in a new order. A repeat is not
  // added again, so 8 prepared questions grow to 16 at the most.
  const again = correct || repeat ? [] : [{ answer, options: shuffle(options), repeat: true }];
  return {
    ...withResult(session, correct ? 'correct' : 'wrong'),
    picked,
    questions: [...session.questions, ...again],
  };
}

/**
 * With three questions, advancing from index 2 sets `finished` and leaves the index at 2. It does
 * not check for a result, so callers make sure there is one.
 */
export function advanceSession(session: PracticeSession): PracticeSession {
  const index = session.index + 1;
  return session.finished || index >= session.questions.length
    ? { ...session, picked: null, finished: true }
    : { ...session, picked: null, index };
}

/**
 * A skip adds no repeat, unlike a wrong answer.
 */
export const skipSession = (session: PracticeSession): PracticeSession =>
  isAsking(session) ? advanceSession(withResult(session, 'skipped')) : session;

export function summarize({ results }: PracticeSession): PracticeSummary {
  const first = (wanted: PracticeResult['outcome']) =>
    results.filter(({ repeat, outcome }) => !repeat && outcome === wanted);
  const corrected = results.filter(({ repeat, outcome }) => repeat && outcome === 'correct');
  // A missed letter leaves `needsWork` only through a correct repeat; one whose repeat was missed
  // or skipped stays.
  return {
    practiced: first('correct').length + first('wrong').length,
    firstCorrect: first('correct').length,
    corrected: corrected.length,
    needsWork: first('wrong').filter(
      ({ letter }) => !corrected.some((later) => later.letter.id === letter.id),
    ),
    skipped: first('skipped'),
  };
}

/** The stored round as far as the published letters still bear it out; null when nothing does. */
export function reconcileSession(
  stored: PracticeSession,
  published: readonly AlphabetLetter[],
): PracticeSession | null {
  // A finished round asks nothing more, so its letters need not be published any longer.
  if (stored.finished) return stored;
  // The id alone is not enough: a changed glyph, class or sound, or lost audio, makes it a
  // different letter to the learner. A letter that is gone fails on the first comparison.
  const matchOf = (letter: AlphabetLetter) => {
    const now = published.find(({ id }) => id === letter.id);
    const same =
      now?.unicodeChar === letter.unicodeChar &&
      !now.noAudio &&
      now.classification === letter.classification &&
      pronunciationKey(now) === pronunciationKey(letter);
    return same ? now : undefined;
  };
  // Questions before the index are kept unchecked, so the index goes on pointing at the right
  // place.
  const ahead = stored.questions.slice(stored.index);
  const staying = ahead.filter(({ answer, options }) => {
    const current = options.flatMap((option) => matchOf(option) ?? []);
    // One lost option drops the whole question, as do options that have come to sound or look
    // alike.
    return (
      matchOf(answer) &&
      current.length === options.length &&
      optionsRemainDistinct(current, published)
    );
  });
  if (staying.length === ahead.length) return stored;
  if (staying.length === 0) {
    // The questions stay: a list that ends before `index` would not be read back.
    const ended = { ...stored, finished: true, picked: null, changedContent: true };
    // Without results there is nothing to show, so the caller starts a new round.
    return stored.results.length > 0 ? ended : null;
  }
  // The pick survives only if the current question did. Otherwise the next one slides into its
  // index and would inherit a pick that was never made for it.
  return {
    ...stored,
    questions: [...stored.questions.slice(0, stored.index), ...staying],
    picked: staying[0] === ahead[0] ? stored.picked : null,
    changedContent: true,
  };
}

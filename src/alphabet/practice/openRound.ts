/*
 * Decides which round an account opens with. The published letters and the stored round are loaded
 * side by side; the stored one is kept if it still fits those letters, otherwise a new round over
 * all classes is prepared.
 */
import { alphabetApi } from '../letters/alphabetApi';
import { prepareAlphabetPractice } from '../round/prepareAlphabetPractice';
import { newSession, type PracticeSession, reconcileSession } from '../round/session';
import { readPracticeSession } from '../round/sessionStorage';

export interface OpenedRound {
  readonly initial: PracticeSession;
  readonly restored: boolean;
}

/** The account's stored round, else a new one; null when no letter can be practised. */
export async function openRound(account: string): Promise<OpenedRound | null> {
  const [letters, stored] = await Promise.all([
    alphabetApi.getPublishedLetters(),
    readPracticeSession(account),
  ]);
  const resumed = stored && reconcileSession(stored, letters);
  // A stored round that has finished also comes back here, as reconcileSession returns it
  // untouched.
  if (resumed) return { initial: resumed, restored: true };
  // Handing over the loaded letters spares a second fetch.
  const questions = await prepareAlphabetPractice(Math.random, 'all', undefined, letters);
  if (questions.length === 0) return null;
  const initial = { ...newSession(questions, 'all'), changedContent: stored !== null };
  return { initial, restored: false };
}

// Every step reads the latest session, so a second press that comes before the screen is drawn again
// finds the question answered or passed, and does nothing.
import { createStore } from '../../core/state/store';
import type { LetterPlayer } from '../letters/letterPlayer';
import type { PracticeQuestion, PracticeScope } from '../round/questions';
import {
  advanceSession,
  answerSession,
  currentQuestion,
  isAsking,
  newSession,
  type PracticeSession,
  skipSession,
  summarize,
} from '../round/session';
import type { OpenedRound } from './openRound';

export interface RoundState {
  readonly session: PracticeSession;
  /** A restored round still stands where it was resumed. */
  readonly resumed: boolean;
  /** The current letter has sounded to its end, which unlocks the options. */
  readonly heard: boolean;
  /**
   * Follows the outcome of saves and holds nothing up: the round goes on in memory.
   */
  readonly saveFailed: boolean;
  /**
   * Only 'running' blocks another start, so a failed preparation can be tried again.
   */
  readonly preparation: 'idle' | 'running' | 'failed';
}

interface RoundPorts {
  readonly letters: Pick<
    LetterPlayer,
    'getSnapshot' | 'onHeard' | 'play' | 'stop' | 'stopLetterAudio'
  >;
  readonly sounds: { play(sound: 'correct' | 'wrong' | 'complete'): void; stop(): void };
  readonly save: (session: PracticeSession) => Promise<void>;
  readonly prepare: (scope: PracticeScope, letterIds?: string[]) => Promise<PracticeQuestion[]>;
}

/**
 * Keeps the round in a store and pairs every change of the session with a save. `activate` has to
 * come before the first choice, because it sets up the listener that turns `heard` on, and
 * `choose` ignores presses until then.
 */
export function createRoundController({ initial, restored }: OpenedRound, ports: RoundPorts) {
  const { letters, sounds } = ports;
  const store = createStore<RoundState>({
    session: initial,
    resumed: restored,
    heard: false,
    saveFailed: false,
    preparation: 'idle',
  });
  const latest = () => store.getSnapshot().session;
  let unfollow: (() => void) | null = null;
  // True from `activate` to `dispose`. Saves and preparations that settle later check it before
  // they touch the store.
  const isShown = () => unfollow !== null;

  // The store changes before the save begins, so the screen never waits for storage. `session` is
  // spread last and cannot be overridden by `change`.
  function commitSession(session: PracticeSession, change?: Partial<RoundState>): void {
    store.update({ ...change, session });
    const saved = (saveFailed: boolean) => {
      // The store is written only when the flag flips, so a run of good saves causes no extra
      // updates.
      if (isShown() && saveFailed !== store.getSnapshot().saveFailed) store.update({ saveFailed });
    };
    ports.save(session).then(
      () => saved(false),
      () => saved(true),
    );
  }

  // Leaving a question silences its letter and locks the options again, since the next letter has
  // not been heard yet.
  function moveOn(session: PracticeSession, quietly = false): void {
    letters.stopLetterAudio();
    commitSession(session, { heard: false, resumed: false });
    if (session.finished && !quietly) sounds.play('complete');
  }

  return {
    getSnapshot: store.getSnapshot,
    subscribe: store.subscribe,

    activate(): void {
      // The id is compared with the current answer, so another letter that ends late does not
      // unlock this question.
      unfollow = letters.onHeard((letterId) => {
        const session = latest();
        if (isAsking(session) && currentQuestion(session).answer.id === letterId) {
          store.update({ heard: true });
        }
      });
      // The opening state is saved at once, so even a round without answers can be restored.
      commitSession(latest());
    },

    dispose(): void {
      unfollow?.();
      unfollow = null;
    },

    play(letterId: string): void {
      // A press during loading is dropped instead of starting a second request.
      if (letters.getSnapshot().request === 'loading') return;
      sounds.stop();
      void letters.play(letterId);
    },

    choose(optionId: string): void {
      const { session, heard } = store.getSnapshot();
      // answerSession hands back the same object when it refuses a pick, and the identity check
      // below relies on that.
      const answered = heard ? answerSession(session, optionId) : session;
      if (answered === session) return;
      letters.stop();
      commitSession(answered, { resumed: false });
      sounds.play(optionId === currentQuestion(session).answer.id ? 'correct' : 'wrong');
    },

    goToNext(automatic: boolean): void {
      // `resumed` is read before moveOn resets it. Advancing clears the pick, so a second call
      // finds null and does nothing.
      const { session, resumed } = store.getSnapshot();
      // A round that ends by itself just after it was opened has earned no fanfare.
      if (session.picked !== null) moveOn(advanceSession(session), automatic && resumed);
    },

    /** `index` names the question that the button was drawn for. */
    skip(index: number): void {
      const session = latest();
      // Two quick presses drawn for question 1 both carry index 1; the second finds the session at
      // 2 and is dropped.
      if (isAsking(session) && session.index === index) moveOn(skipSession(session));
    },

    chooseScope(nextScope: PracticeScope): void {
      // The running questions are left alone; startNext reads the new scope.
      commitSession({ ...latest(), nextScope });
    },

    async startNext(needsWorkOnly: boolean): Promise<void> {
      const { session, preparation } = store.getSnapshot();
      if (preparation === 'running' || !session.finished) return;
      // Set before the first await, so a second press already finds it and returns.
      store.update({ preparation: 'running' });
      letters.stop();
      sounds.stop();
      const missed = summarize(session).needsWork.map(({ letter }) => letter.id);
      // A rejection becomes null and so shares the failed path with an empty list.
      const questions = await ports
        .prepare(session.nextScope, needsWorkOnly ? missed : undefined)
        .catch(() => null);
      // After `dispose` the prepared questions are dropped, so they do not overwrite the saved
      // round.
      if (!isShown()) return;
      // The finished session stays in place, so its results remain on screen and another try is
      // possible.
      if (!questions?.length) return store.update({ preparation: 'failed' });
      moveOn(newSession(questions, session.nextScope));
      store.update({ preparation: 'idle' });
    },
  };
}

export type RoundController = ReturnType<typeof createRoundController>;

/*
 * Sends the learner's starts, commands and restarts to the server and hands the results back to
 * the screen through `JourneyPorts`. Each operation goes through `ports.write`, which supplies a
 * request id and an `isCurrent` check that is asked again after every wait, so a late result does
 * not overwrite what is shown now. A version conflict on a command or restart is answered by
 * reading the attempt afresh.
 */
import type { GameAttempt, GameCommand } from '../api/attemptRecords';
import { isGameConflict } from '../api/gameFailures';
import type { GameOperation } from '../api/gameWriter';
import { learningGamesApi } from '../api/learningGamesApi';
import type { GameSound } from '../sounds/soundTable';
import { type LessonRoute, outcomeSound } from './journeyRules';

interface JourneyPorts {
  readonly route: LessonRoute;
  /** Asked at the moment of a press, however old the control is. */
  shown(): GameAttempt | undefined;
  write(operation: GameOperation): Promise<void>;
  adopt(attempt: GameAttempt): void;
  /** A restart has put `next` in the place of `old`. */
  replaced(old: GameAttempt, next: GameAttempt): void;
  playSound(sound: GameSound): void;
  /** Notes which screen asks, and gives the way to tell it of a skipped kind. */
  skipNotice(): (kind: string, requestId: string) => void;
}

export function journeyWrites(ports: JourneyPorts) {
  const { courseId, lessonId, questionKind } = ports.route;

  // A replaced attempt counts as none, so a press on an old screen sends nothing.
  function current() {
    const attempt = ports.shown();
    return attempt?.replacementAttemptId ? undefined : attempt;
  }

  const start = (mode: string) =>
    ports.write(async (requestId, isCurrent) => {
      const attempt = await learningGamesApi.start(
        requestId,
        courseId,
        lessonId,
        mode,
        questionKind,
      );
      if (isCurrent()) ports.adopt(attempt);
    });

  async function command(order: GameCommand, onAnswer?: (answer: GameAttempt) => void) {
    // Taken before the write begins: the id and version sent are those the learner saw when
    // pressing, and the sound is later judged against the same attempt.
    const sent = current();
    if (!sent) return;
    // Must be asked before the wait, since another screen may be showing by the time the answer
    // arrives.
    const tellSkipped = ports.skipNotice();
    await ports.write(async (requestId, isCurrent) => {
      try {
        const answer = await learningGamesApi.command(sent.id, requestId, sent.version, order);
        if (!isCurrent()) return;
        ports.adopt(answer);
        onAnswer?.(answer);
        const sound = outcomeSound(sent, order.kind === 'answer', answer);
        if (sound) ports.playSound(sound);
        const goesOn = answer.phase !== 'completed' && answer.phase !== 'ended';
        const skipped = order.kind === 'skip_question_kind' ? order.questionKind : '';
        // Tells of the skip only if the attempt continues and the server lists the kind as
        // excluded.
        if (goesOn && answer.excludedQuestionKinds?.includes(skipped))
          tellSkipped(skipped, requestId);
      } catch (failure) {
        if (!isGameConflict(failure) || !isCurrent()) throw failure;
        // A conflict means the shown attempt is out of date, so it is replaced by a fresh read and
        // the order is not sent again.
        const fresh = await learningGamesApi.attempt(sent.id);
        if (isCurrent()) ports.adopt(fresh);
      }
    });
  }

  async function restart() {
    const sent = current();
    if (!sent) return;
    await ports.write(async (requestId, isCurrent) => {
      try {
        const next = await learningGamesApi.restart(sent.id, requestId, sent.version);
        // The old attempt is marked here with the id of its successor, without another read.
        if (isCurrent()) ports.replaced({ ...sent, replacementAttemptId: next.id }, next);
      } catch (failure) {
        if (!isGameConflict(failure) || !isCurrent()) throw failure;
        const fresh = await learningGamesApi.attempt(sent.id);
        // If the version is the same and nothing replaced the attempt, the read explains nothing
        // and the conflict is passed on. Sent version 4 and fresh version 4 throws, while fresh
        // version 5 is adopted.
        if (!isCurrent() || (fresh.version === sent.version && !fresh.replacementAttemptId))
          throw failure;
        ports.adopt(fresh);
      }
    });
  }

  return { start, command, restart };
}

/*
 * Holds what one account has done: its preferences, weak words, completed lessons and attempts.
 * From these it works out which modes a lesson offers, and start accepts nothing else. Each
 * attempt gets the learner itself as its player, so what it writes to the weak and completed sets
 * shows at once in the next summary. Changes to an attempt need its current version, and a
 * replaced attempt takes none.
 */
import { randomUUID } from 'node:crypto';
import type { GameAttempt, GameCommand } from '../../../src/games/api/attemptRecords';
import type { GameLesson, GameLessonSummary } from '../../../src/games/api/courseRecords';
import { defaultGamePreferences } from '../../../src/games/preferences/gamePreferences';
import { Failure } from '../../answers';
import { Attempt, type Player, type Setting } from './Attempt';
import { demand } from './grading';
import type { Stock } from './lessonStock';

const MODES = ['learn', 'practice', 'weak', 'listening'];

/** One account's games. */
export class Learner implements Player {
  /**
   * To be replaced as a whole, since the default object is shared by all learners.
   */
  preferences = defaultGamePreferences;
  readonly weak = new Set<string>();
  readonly completed = new Set<string>();
  /** The oldest first. */
  readonly attempts: Attempt[] = [];

  constructor(private readonly ground: Pick<Setting, 'voice' | 'now'>) {}

  private kindsOf({ after, trait, kinds, lesson }: Stock): string[] {
    // A lesson waits for the one before it, but one that is already done stays open whatever its
    // forerunner's state.
    const locked = after && !this.completed.has(after.id) && !this.completed.has(lesson.id);
    // An empty list closes the lesson, because modesOf then offers no mode.
    return locked || trait === 'unprepared' || trait === 'forbidden' ? [] : kinds;
  }

  private modesOf(stock: Stock): string[] {
    if (this.kindsOf(stock).length === 0) return [];
    // The weak mode needs a weak word in this lesson; without one the attempt would have no
    // question to ask.
    return MODES.filter(
      (mode) => mode !== 'weak' || stock.words.some(({ id }) => this.weak.has(id)),
    );
  }

  private attemptsAt({ lesson }: Stock): Attempt[] {
    // Compared by lesson and not by stock, because a stock is built anew for each request.
    return this.attempts.filter(({ setting }) => setting.stock.lesson === lesson);
  }

  summary(stock: Stock): GameLessonSummary {
    const { id, title } = stock.lesson;
    // Several attempts may be unfinished at once; the latest is the one to resume.
    const open = this.attemptsAt(stock).findLast(({ unfinished }) => unfinished)?.setting;
    return {
      id,
      title,
      completed: this.completed.has(id),
      availableModes: this.modesOf(stock),
      attemptId: open?.id,
      attemptMode: open?.mode,
    };
  }

  lesson(stock: Stock): GameLesson {
    const { language, flowKind, coverage, assessment } = stock;
    // Starting and availability both come from this list, so they agree with what start will
    // accept.
    const modes = this.modesOf(stock);
    const preparationIssues =
      stock.trait === 'unprepared' ? [{ ability: 'spelling' }, { ability: 'listening' }] : [];
    return {
      protocolVersion: 2,
      title: stock.lesson.title,
      language,
      flowKind,
      coverage,
      preparationIssues,
      kinds: this.kindsOf(stock),
      canStart: modes.includes('learn'),
      availability: Object.fromEntries(
        MODES.map((mode) => [mode, { canStart: modes.includes(mode), preparationIssues }]),
      ),
      capabilities: { assessment },
    };
  }

  start(stock: Stock, mode: string, questionKind?: string): Attempt {
    // Both demands come before the attempt is made, so a refused start leaves no trace in the
    // list.
    demand(this.modesOf(stock).includes(mode), 'The lesson cannot be started so.');
    demand(
      !questionKind || stock.kinds.includes(questionKind),
      'The lesson has no such questions.',
    );
    const attempt = new Attempt({
      ...this.ground,
      id: randomUUID(),
      stock,
      mode,
      questionKind,
      player: this,
    });
    this.attempts.push(attempt);
    return attempt;
  }

  attempt(id: string): Attempt {
    const attempt = this.attempts.find(({ setting }) => setting.id === id);
    if (!attempt) throw new Failure('NOT_FOUND', 'No such attempt.');
    return attempt;
  }

  private writable(id: string, version: number): Attempt {
    const attempt = this.attempt(id);
    // Tested before the version, since a restart raises that too: the client should hear that the
    // attempt was replaced, not just that it is stale.
    if (attempt.replacementAttemptId) throw new Failure('CONFLICT', 'The attempt was replaced.');
    if (attempt.version !== version)
      throw new Failure('STALE_VERSION_CONFLICT', 'The attempt has moved on.');
    return attempt;
  }

  command(id: string, version: number, command: GameCommand): Attempt {
    const attempt = this.writable(id, version);
    attempt.apply(command);
    return attempt;
  }

  restart(id: string, version: number): Attempt {
    const old = this.writable(id, version);
    // The new attempt is started first. If that is refused, the old one is not marked and can go
    // on.
    const next = this.start(old.setting.stock, 'learn');
    old.replacementAttemptId = next.setting.id;
    old.version += 1;
    return next;
  }

  view(attempt: Attempt): GameAttempt {
    const { stock } = attempt.setting;
    // Unfinished attempts drop out, as flatMap removes the empty arrays. The list runs from the
    // oldest, so reversing it puts the latest result first; it is a fresh array, and the attempts
    // keep their order.
    const results = this.attemptsAt(stock).flatMap(({ setting, completedAt, score }) =>
      completedAt ? { attemptId: setting.id, completedAt, ...score } : [],
    );
    return {
      ...attempt.view(),
      assessmentHistory: stock.assessment ? results.reverse() : undefined,
    };
  }
}

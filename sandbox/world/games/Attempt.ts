// One run through a lesson: teaching, the base questions, then what was missed once more.
import type {
  GameAssessmentItem,
  GameAttempt,
  GameCommand,
  GamePhase,
} from '../../../src/games/api/attemptRecords';
import type { GameStudyPreferences } from '../../../src/games/api/courseRecords';
import type {
  GameAnswer,
  GameFeedback,
  GamePair,
  GameQuestion,
} from '../../../src/games/api/questionRecords';
import { idOf } from '../content/ids';
import type { Material } from '../content/materials';
import { demand, isRight } from './grading';
import { knowledgeOf, teachingOf, type Voice } from './knowledge';
import type { Stock } from './lessonStock';
import { type Helps, instructionOf, type Task, taskOf } from './tasks';

/**
 * Wrong answers to one question before its answer is shown, in lessons without mistake review.
 */
const TRIES = 3;
/**
 * The kinds that skip_question_kind accepts. The view offers the same list, except in a test.
 */
const SKIPPABLE = ['L01', 'L02', 'L03', 'W01', 'W02'];

/** What an attempt needs to know of its learner, and tells of itself. */
export interface Player {
  /**
   * Read again whenever a question is chosen, so it may be replaced while an attempt runs. The two
   * sets are written by the attempt itself.
   */
  preferences: GameStudyPreferences;
  readonly weak: Set<string>;
  readonly completed: Set<string>;
}

export interface Setting {
  /**
   * Also the seed of the question ids, so they differ between attempts.
   */
  id: string;
  stock: Stock;
  mode: string;
  questionKind: string | undefined;
  player: Player;
  voice: Voice;
  now(): string;
}

/**
 * The state of the question on screen. It is made anew by ask, so wrong tries, matched pairs and
 * helps do not carry over to the next question.
 */
interface Asked {
  task: Task;
  /** Set when it is asked to consolidate this word. */
  again: Material | undefined;
  /**
   * Still zero when the question is complete means right at the first go. Anything above marks the
   * word as weak.
   */
  wrong: number;
  matched: GamePair[];
  helps: Helps;
  /**
   * While this is set, answers are refused.
   */
  reviewing: boolean;
}

/**
 * Moves through teaching, question, feedback and review to completed or ended. Commands come in
 * through apply, and advance picks what follows whenever a question or the teaching is done: first
 * the waiting base questions, then the missed words. A test records its answers and goes straight
 * on, without feedback or consolidation.
 */
export class Attempt {
  /**
   * Raised by each accepted command and by a restart. Learner compares it with the version that a
   * command names.
   */
  version = 1;
  phase: GamePhase = 'teaching';
  replacementAttemptId: string | undefined;
  completedAt: string | undefined;
  asked: Asked | undefined;
  readonly graded: GameAssessmentItem[] = [];
  /**
   * Base questions not asked yet, including those that the present preferences rule out.
   */
  private waiting: Task[];
  private feedback: GameFeedback | undefined;
  private readonly learned: string[] = [];
  private readonly excluded: string[] = [];
  /**
   * One entry for each word, in the order of the first slip. count.corrected doubles as the index
   * of the word to consolidate next, so entries must not be removed or reordered.
   */
  private readonly missed: { word: Material; kind: string }[] = [];
  /**
   * base counts finished base questions, while answered includes consolidation. practiced is
   * handwriting, which is left out of the accuracy. made numbers the tasks for their ids.
   */
  private readonly count = {
    base: 0,
    skipped: 0,
    answered: 0,
    right: 0,
    practiced: 0,
    corrected: 0,
    made: 0,
  };

  /**
   * Fills waiting before it calls learn, because learning the last word leads into advance, which
   * takes the first question from there.
   */
  constructor(readonly setting: Setting) {
    const { stock, mode, questionKind, player } = setting;
    if (questionKind) this.waiting = [0, 1, 2].map((turn) => this.make(questionKind, turn));
    else if (mode === 'weak') {
      // The turn is the word's place in the lesson, not among the weak words, so the places of
      // dropped words are not closed up.
      this.waiting = stock.words.flatMap(({ id }, turn) =>
        player.weak.has(id) ? this.make('R06', turn) : [],
      );
    } else this.waiting = stock.kinds.map((kind, turn) => this.make(kind, turn));
    // Outside the learn mode, and in a test, nothing is taught: the words count as learned and the
    // first question is asked at once.
    if (mode !== 'learn' || stock.assessment) this.learn(stock.words);
  }

  get unfinished(): boolean {
    return !this.replacementAttemptId && this.phase !== 'completed' && this.phase !== 'ended';
  }

  /**
   * In such a lesson one wrong answer completes the question, and the word comes back after the
   * base questions instead of being retried on the spot.
   */
  private get mistakeReview(): boolean {
    return this.setting.stock.full && !this.setting.stock.assessment;
  }

  private make(kind: string, turn: number): Task {
    // Raised before use, so no two tasks of an attempt share an id, even for the same kind and
    // turn.
    this.count.made += 1;
    return taskOf(this.setting.stock, kind, turn, idOf(`${this.setting.id}:${this.count.made}`));
  }

  /** Asked anew for every question, so that changed preferences count from the next one. */
  private isWanted({ kind }: Task): boolean {
    // The order of the tests decides. A kind asked for by name ignores preferences, and the
    // listening mode keeps nothing but L kinds. W03 has a preference of its own and must be tested
    // before the other W kinds. Kinds with neither letter pass.
    const { questionKind, mode, player } = this.setting;
    if (questionKind) return true;
    if (mode === 'listening') return kind.startsWith('L');
    if (kind.startsWith('L')) return player.preferences.listeningMix;
    if (kind === 'W03') return player.preferences.handwriting;
    return !kind.startsWith('W') || player.preferences.spelling;
  }

  private learn(words: Material[]): void {
    this.learned.push(...words.map(({ id }) => id));
    // In a one-by-one lesson of three words, the first two calls stay in teaching and the third
    // moves on. A group is learned in one call.
    if (this.learned.length === this.setting.stock.words.length) this.advance();
  }

  private ask(task: Task, again?: Material): void {
    this.asked = { task, again, wrong: 0, matched: [], helps: {}, reviewing: false };
    this.phase = 'question';
  }

  private advance(): void {
    const { stock, player, mode, questionKind, now } = this.setting;
    this.feedback = this.asked = undefined;
    // Unwanted tasks ahead of the chosen one stay in waiting, and may still be asked if the
    // preferences change. When none is wanted, the rest is dropped and consolidation begins.
    const task = this.waiting.find((one) => this.isWanted(one));
    // The index rises only after a right answer, so a word missed again comes up here once more.
    const missed = this.missed[this.count.corrected];
    this.waiting = task ? this.waiting.filter((one) => one !== task) : [];
    if (task) this.ask(task);
    else if (missed && stock.trait === 'noVariant') this.phase = 'review';
    else if (missed) {
      // Switches the kind at every return, so a word is not met twice running in the same form:
      // one missed in R06 comes back as R02, then as R06.
      missed.kind = missed.kind === 'R06' ? 'R02' : 'R06';
      this.ask(this.make(missed.kind, stock.words.indexOf(missed.word)), missed.word);
    } else if (this.count.base === 0) this.phase = 'ended';
    else {
      // Reached only with at least one base question finished. If all were skipped, the attempt
      // has ended above, and the lesson is not marked as done.
      this.phase = 'completed';
      this.completedAt = now();
      // A round of weak words or of a single kind does not count as doing the lesson.
      if (mode !== 'weak' && !questionKind) player.completed.add(stock.lesson.id);
    }
  }

  private questionOf({ task, again, helps, matched }: Asked): GameQuestion {
    // The task's own fields are spread last, so they replace the empty prompt and whatever else
    // they name.
    return {
      id: task.id,
      kind: task.kind,
      stage: again ? 'consolidation' : 'base',
      knowledgeIds: task.words.map(({ id }) => id),
      instruction: instructionOf(task.kind),
      prompt: '',
      submissionMode: this.setting.stock.assessment ? 'whole_question' : 'step',
      matchedPairs: matched,
      ...task.show(this.setting.voice, helps),
    };
  }

  private answer(asked: Asked, answer: GameAnswer): void {
    const { task, again } = asked;
    const { solution, correctAnswer, explanation } = task;
    const { count, setting } = this;
    const question = this.questionOf(asked);
    // Must come before any change: it throws on an answer that does not fit the question, and such
    // an answer should not cost a try.
    const correct = isRight(question, solution, answer);
    if (setting.stock.assessment) {
      this.graded.push({ question, answer, correct, correctAnswer, explanation });
      count.base += 1;
      this.advance();
      return;
    }

    if (!correct) asked.wrong += 1;
    else if (answer.type === 'pair')
      asked.matched.push({ leftId: answer.leftId, rightId: answer.rightId });
    // The pairs still to be matched. Other types have none, so one right answer completes them.
    const open =
      solution.type === 'pairs'
        ? solution.pairs.filter(
            (pair) => !asked.matched.some(({ leftId }) => leftId === pair.leftId),
          )
        : [];
    // Without mistake review the first wrong answer leaves 2 tries and the third leaves 0. With it
    // the first already leaves 0, which completes the question below.
    const remainingAttempts = this.mistakeReview ? 0 : TRIES - asked.wrong;
    const complete = correct ? open.length === 0 : remainingAttempts === 0;
    const practiced = answer.type === 'handwriting';
    // A right pair with others still open goes on without a stop. Anything else waits for
    // continue.
    this.phase = correct && !complete ? 'question' : 'feedback';
    // The right answer and the explanation are held back until the question is complete. Until
    // then leftId points to the first item still unmatched.
    this.feedback = {
      outcome: practiced ? 'practiced' : correct ? 'correct' : 'incorrect',
      questionComplete: complete,
      queuedForReview: this.mistakeReview && !correct,
      correctAnswer: complete ? correctAnswer : '',
      explanation: complete && !practiced ? explanation : undefined,
      retry: {
        canRetry: !correct && !complete,
        remainingAttempts,
        answerRevealed: complete,
        leftId: complete ? undefined : open[0]?.leftId,
      },
    };
    if (!complete) return;

    // From here on a question is counted once, however many tries it took. One solved at the third
    // try is answered but not right.
    count.answered += 1;
    if (practiced) count.practiced += 1;
    else if (asked.wrong === 0) count.right += 1;
    // A failed consolidation adds nothing, which keeps the same word next in line.
    if (again) count.corrected += Number(correct);
    else count.base += 1;
    // A question with several words is charged to its first.
    const word = task.words[0] as Material;
    if (asked.wrong === 0 && setting.mode === 'weak') setting.player.weak.delete(word.id);
    if (asked.wrong === 0) return;
    // A slip makes the word weak even when a later try was right, and it is queued once. A word
    // missed again in consolidation is in the list already.
    setting.player.weak.add(word.id);
    if (!this.missed.some((one) => one.word === word)) this.missed.push({ word, kind: task.kind });
  }

  private skip(kind: string): void {
    this.excluded.push(kind);
    // The question on screen has left waiting, hence the 1: with two more of its kind waiting, 3
    // are skipped. Counted before the filter removes them.
    this.count.skipped += 1 + this.waiting.filter((task) => task.kind === kind).length;
    this.waiting = this.waiting.filter((task) => task.kind !== kind);
    this.advance();
  }

  private leaveFeedback(): void {
    const { feedback, asked } = this;
    this.feedback = undefined;
    // With tries left, the same question stays in place together with its wrong count and its
    // matched pairs.
    if (!feedback?.questionComplete) this.phase = 'question';
    else if (asked?.again && feedback.outcome === 'incorrect') {
      // A word missed again in consolidation stops here until the learner asks to practise it
      // again.
      this.phase = 'review';
      this.asked = undefined;
    } else this.advance();
  }

  private actOnQuestion(command: Extract<GameCommand, { questionId: string }>): void {
    const { asked, feedback } = this;
    const { stock } = this.setting;
    // Keeps a late command for an earlier question from acting on the present one.
    demand(asked?.task.id === command.questionId, 'That question is not being asked.');
    demand(command.kind === 'answer' || !stock.assessment, 'A test gives no help.');
    const { task, helps } = asked;
    switch (command.kind) {
      case 'answer':
        demand(this.phase === 'question' && !asked.reviewing, 'No answer is awaited.');
        this.answer(asked, command.answer);
        break;
      case 'skip_question_kind':
        // Once the question is complete it has been counted, so skipping it as well would count it
        // twice.
        demand(
          command.questionKind === task.kind &&
            SKIPPABLE.includes(task.kind) &&
            !feedback?.questionComplete,
          'It cannot be skipped.',
        );
        this.skip(task.kind);
        break;
      case 'open_review':
      case 'close_review':
        asked.reviewing = command.kind === 'open_review';
        break;
      case 'listen_cloze':
        helps.cloze = true;
        break;
      case 'show_transcript':
        helps.transcript = true;
        break;
      case 'lookup_word': {
        const word = stock.words.find(({ id }) => id === command.knowledgeId);
        demand(word, 'The lesson has no such word.');
        helps.lookup = word;
        break;
      }
      case 'hint_next_character':
        // Works on what is typed so far: for the answer "abc", "ab" gives "c", while "ax" and
        // "abc" give undefined. Spreading splits by code point, so a character outside the basic
        // plane is not cut in half.
        helps.nextCharacter = task.correctAnswer.startsWith(command.text)
          ? [...task.correctAnswer.slice(command.text.length)][0]
          : undefined;
    }
  }

  /**
   * The demands throw before anything changes, so a refused command leaves both the state and the
   * version as they were.
   */
  apply(command: GameCommand): void {
    const { words, lesson, trait } = this.setting.stock;
    if ('questionId' in command) this.actOnQuestion(command);
    else if (command.kind === 'learn') {
      // Undefined once all words are learned, which makes the demand below refuse any further
      // word.
      const next = words[this.learned.length];
      demand(
        trait === 'oneByOne' && next?.id === command.knowledgeId,
        'That word is not being taught.',
      );
      this.learn([next]);
    } else if (command.kind === 'learn_group') {
      // Without the test of the phase, a second call would add the ids to the learned words again.
      demand(
        this.phase === 'teaching' && trait !== 'oneByOne' && command.groupId === lesson.id,
        'That group is not being taught.',
      );
      this.learn(words);
    } else if (command.kind === 'continue') {
      demand(this.phase === 'feedback', 'There is no feedback to leave.');
      this.leaveFeedback();
    } else {
      demand(
        this.phase === 'review' && trait !== 'noVariant',
        'There is nothing to practise again.',
      );
      // Asks the same word again in its other kind, since count.corrected has not moved.
      this.advance();
    }
    this.version += 1;
  }

  get score() {
    return {
      questionCount: this.graded.length,
      correctQuestionCount: this.graded.filter(({ correct }) => correct).length,
    };
  }

  private outcome(): Partial<GameAttempt> {
    const { stock, player } = this.setting;
    const { answered, right, practiced, corrected } = this.count;
    const { score } = this;
    // Stays undefined when there was nothing but handwriting, which also avoids a division by
    // zero. 2 right of 3 gives 66.7 below.
    const share = answered > practiced ? right / (answered - practiced) : undefined;
    return {
      result: { status: 'passed' },
      nextLesson: stock.next && { id: stock.next.id },
      summary: {
        knowledgeCount: stock.words.length,
        answered,
        corrected,
        practiced,
        accuracy: share && Math.round(share * 1000) / 10,
        weakKnowledgeIds: this.learned.filter((id) => player.weak.has(id)),
      },
      ...(stock.assessment && {
        assessmentResult: {
          ...score,
          accuracy: (100 * score.correctQuestionCount) / score.questionCount,
          items: this.graded,
        },
      }),
    };
  }

  /**
   * Hands out the attempt's own lists, such as the learned words, so a reader must not change
   * them.
   */
  view(): GameAttempt {
    const { id, stock, mode, voice, player } = this.setting;
    const { phase, asked, count, missed } = this;
    const groupId = stock.lesson.id;
    // The question on screen is neither in waiting nor counted as finished, so it is added here.
    // With 1 done, 1 asked and 2 waiting the total is 4. After its last answer it moves into
    // count.base, and the total stays 4.
    const open = asked && !asked.again && !this.feedback?.questionComplete ? 1 : 0;
    const stuck = stock.trait === 'noVariant';
    return {
      id,
      version: this.version,
      protocolVersion: 2,
      mode,
      phase,
      language: stock.language,
      title: stock.lesson.title,
      flowKind: stock.flowKind,
      capabilities: {
        argonExperience: stock.full,
        assessment: stock.assessment,
        mistakeReview: this.mistakeReview,
        skipQuestionKinds: stock.assessment ? [] : SKIPPABLE,
      },
      progress: {
        baseCompleted: count.base,
        baseTotal: count.base + open + this.waiting.filter((task) => this.isWanted(task)).length,
        baseSkipped: count.skipped,
        consolidationCompleted: count.corrected,
        mistakeReview: asked?.again && {
          active: this.mistakeReview,
          position: missed.findIndex(({ word }) => word === asked.again) + 1,
          total: missed.length,
        },
      },
      knowledge: knowledgeOf(stock, voice),
      learnedKnowledgeIds: this.learned,
      study:
        phase === 'teaching' && stock.trait !== 'oneByOne'
          ? { groupId, teaching: { groupId, materials: teachingOf(stock, voice) } }
          : undefined,
      question: asked && this.questionOf(asked),
      feedback: this.feedback,
      reviewContent: asked?.reviewing ? {} : undefined,
      review:
        phase === 'review'
          ? {
              reason: stuck ? 'needs_variant' : 'missed_again',
              canRetry: !stuck,
              knowledgeIds: [missed[count.corrected]?.word.id ?? ''],
            }
          : undefined,
      completedBefore: player.completed.has(groupId),
      excludedQuestionKinds: this.excluded,
      coverage: stock.coverage,
      coverageByAbility: this.excluded.map(() => ({ inEnabledScope: true, unverified: true })),
      replacementAttemptId: this.replacementAttemptId,
      ...(phase === 'completed' && this.outcome()),
    };
  }
}

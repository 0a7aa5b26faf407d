// Only a start carries an idempotency key. Whatever else is repeated gives its first outcome.
import { randomUUID } from 'node:crypto';
import type {
  AnsweredQuestion,
  AnswerFeedback,
  ExerciseDefinition,
  ExerciseResult,
} from '../../../src/learning/content/practiceRecords';
import { Failure } from '../../answers';
import type { Media } from '../../media/Media';
import type { Exercise } from '../content/courses/exercises';
import { idOf, revisionOf } from '../content/ids';
import { audioOf } from '../content/wire';

export class Attempt {
  readonly token = randomUUID();
  status: 'in_progress' | 'completed' | 'abandoned' = 'in_progress';
  private readonly answers = new Map<string, AnsweredQuestion>();

  /** The exercise as it was when the attempt began. */
  constructor(readonly exercise: Exercise) {}

  private get questions() {
    const revision = revisionOf(this.exercise);
    return this.exercise.questions.map((one, at) => ({ ...one, id: idOf(`${revision}:${at}`) }));
  }

  definition(media: Media): ExerciseDefinition {
    return {
      revisionId: revisionOf(this.exercise),
      questions: this.questions.map(({ id, type, prompt, sound, options }) => ({
        id,
        type,
        prompt,
        contents: sound ? [{ role: 'audio', audio: audioOf(media, sound) }] : [],
        options: options.map((text, at) => ({ position: at + 1, ...(text && { text }) })),
      })),
    };
  }

  answer(questionId: string, type: string, selectedOptionPosition: number): AnswerFeedback {
    const question = this.questions.find(({ id }) => id === questionId);
    if (!question) throw new Failure('NOT_FOUND', 'No such question.');
    let answered = this.answers.get(questionId);
    if (!answered) {
      if (this.status !== 'in_progress') throw new Failure('CONFLICT', 'The attempt is over.');
      if (type !== question.type || selectedOptionPosition > question.options.length) {
        throw new Failure('VALIDATION_ERROR', 'The answer does not fit the question.');
      }
      answered = {
        questionId,
        isCorrect: selectedOptionPosition === question.answer,
        explanation: question.explanation,
        answer: { selectedOptionPosition },
      };
      this.answers.set(questionId, answered);
    }
    return { isCorrect: answered.isCorrect, explanation: answered.explanation };
  }

  complete(): ExerciseResult {
    if (this.status === 'abandoned' || this.answers.size < this.exercise.questions.length) {
      throw new Failure('CONFLICT', 'Only a fully answered attempt can be completed.');
    }
    this.status = 'completed';
    return this.result();
  }

  abandon(): void {
    if (this.status === 'completed') throw new Failure('CONFLICT', 'The attempt is completed.');
    this.status = 'abandoned';
  }

  result(): ExerciseResult {
    const { status } = this;
    const { passPercent } = this.exercise;
    const questions = this.questions.flatMap(({ id }) => this.answers.get(id) ?? []);
    const earnedScore = questions.filter(({ isCorrect }) => isCorrect).length;
    const totalScore = this.exercise.questions.length;
    const scorePercent = Math.round((earnedScore / totalScore) * 1000) / 10;
    const passed =
      status === 'completed' && passPercent !== null ? scorePercent >= passPercent : null;
    return { status, questions, earnedScore, totalScore, scorePercent, passed };
  }
}

/** One account's attempts. */
export class Attempts {
  readonly all: Attempt[] = [];

  start(exercise: Exercise): Attempt {
    if (exercise.forGames) {
      throw new Failure('CONFLICT', 'The games run this exercise.', {
        reason: 'unsupported_practice_protocol',
      });
    }
    if (this.open(exercise)) throw new Failure('LEARNING_ATTEMPT_ALREADY_IN_PROGRESS');
    if (this.at(exercise).length >= exercise.allowedStarts)
      throw new Failure('LEARNING_MAX_ATTEMPTS_REACHED');
    const attempt = new Attempt({ ...exercise });
    this.all.push(attempt);
    return attempt;
  }

  open(exercise: Exercise): Attempt | undefined {
    return this.at(exercise).find(({ status }) => status === 'in_progress');
  }

  /** Never a 401, which would make the phone doubt its session instead of its token. */
  behind(token: string | undefined): Attempt {
    const attempt = this.all.find((one) => one.token === token);
    if (!attempt) throw new Failure('NOT_FOUND', 'No such attempt.');
    return attempt;
  }

  private at({ id }: Exercise): Attempt[] {
    return this.all.filter(({ exercise }) => exercise.id === id);
  }
}

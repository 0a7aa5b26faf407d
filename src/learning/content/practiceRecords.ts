// The records of an exercise, and what their answers are held to: no more than the screens need.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { maybeText, text } from '../../core/http/shapeParts';
import { audioShape } from '../data/audioShape';

const content = z.object({ audio: audioShape.nullish() });
const option = z.object({ text: maybeText });

const question = z.object({
  prompt: maybeText,
  contents: z.array(content),
  options: z.array(option),
});

export interface ExerciseQuestion extends z.infer<typeof question> {
  readonly id: string;
  /** "listen_choice" has a sound to listen to; other types are plain choices. */
  readonly type: string;
  /** The role "audio" marks the question's sound. */
  readonly contents: (z.infer<typeof content> & { readonly role: string })[];
  /** The position identifies an option, and is shown where it has no text. */
  readonly options: (z.infer<typeof option> & { readonly position: number })[];
}

const exercise = z.object({ questions: z.array(question) });

export interface ExerciseDefinition extends z.infer<typeof exercise> {
  readonly revisionId: string;
  readonly questions: ExerciseQuestion[];
}

const attempt = z.object({ attemptToken: text, exercise });

export interface PracticeAttempt extends z.infer<typeof attempt> {
  readonly exercise: ExerciseDefinition;
}

const feedback = z.object({ explanation: maybeText });

export interface AnswerFeedback extends z.infer<typeof feedback> {
  readonly isCorrect: boolean;
}

export interface AnsweredQuestion extends AnswerFeedback {
  readonly questionId: string;
  readonly answer: { readonly selectedOptionPosition: number };
}

const result = z.object({ questions: z.array(feedback.extend({ answer: z.object({}) })) });

export interface ExerciseResult {
  /** "completed", "abandoned", or another value while the attempt is open. */
  readonly status: string;
  readonly questions: readonly AnsweredQuestion[];
  readonly earnedScore: number;
  readonly totalScore: number;
  readonly scorePercent: number;
  /** Null when the exercise sets no standard. */
  readonly passed: boolean | null;
}

export interface LessonContext {
  readonly courseId: string;
  readonly lessonId: string;
  readonly exerciseRevisionId: string;
}

export const isExercise = fits(exercise);
export const isAttempt = fits(attempt);
export const isFeedback = fits(feedback);
export const isResult = fits(result);

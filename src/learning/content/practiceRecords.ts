import type { ContentAudio } from '../data/material';

export interface PracticeQuestion {
  readonly id: string;
  /** "listen_choice" has a sound to listen to; other types are plain choices. */
  readonly type: string;
  readonly prompt: string;
  /** The role "audio" marks the question's sound. */
  readonly contents: readonly { readonly role: string; readonly audio: ContentAudio }[];
  /** The position identifies an option, and is shown where it has no text. */
  readonly options: readonly { readonly position: number; readonly text?: string }[];
}

export interface PracticeExercise {
  readonly revisionId: string;
  readonly questions: readonly PracticeQuestion[];
}

export interface PracticeAttempt {
  readonly attemptToken: string;
  readonly exercise: PracticeExercise;
}

export interface PracticeAnswerResult {
  readonly isCorrect: boolean;
  readonly explanation: string | null;
}

export interface AnsweredQuestion extends PracticeAnswerResult {
  readonly questionId: string;
  readonly answer: { readonly selectedOptionPosition: number };
}

export interface PracticeResult {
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

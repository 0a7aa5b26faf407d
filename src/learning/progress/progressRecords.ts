export interface LessonPosition {
  readonly lessonId: string;
  readonly sectionId: string;
  /** Null stands for the section itself. */
  readonly itemId: string | null;
}

export interface CourseResumePoint {
  readonly courseId: string;
  /** "in_progress" or "completed"; other values mean neither. */
  readonly status: string;
  readonly recentPosition?: LessonPosition;
  /** The lesson has changed, and the position was moved to a place that still exists. */
  readonly contentUpdated?: boolean;
  readonly unavailable?: boolean;
  /** A ready-made hint for the resume card. */
  readonly reason?: string;
  readonly title?: string;
  readonly lessonTitle?: string;
  readonly positionLabel?: string;
}

export type LessonStatus = 'completed' | 'in_progress' | 'not_started';

export interface CourseProgressSummary {
  readonly lessons: readonly { readonly lessonId: string; readonly status: LessonStatus }[];
  readonly completedCount: number;
  readonly lessonCount: number;
  readonly progressPercent: number;
  readonly status: string;
}

export interface LessonCompletion {
  /** This completion finished the course. */
  readonly courseCompleted: boolean;
  readonly nextLessonId: string | null;
}

export interface StartBody {
  readonly courseId: string;
  /** One reading of one lesson: every start makes a new one. */
  readonly sessionId: string;
}

export interface CompleteBody extends StartBody {
  readonly revisionId: string;
  /** Counts the records of a session from 1. */
  readonly sequence: number;
}

export interface PositionBody extends CompleteBody {
  readonly sectionId: string;
  readonly itemId: string | null;
  readonly reachedEnd: boolean;
}

/** A queued record. Its key is also the `Idempotency-Key` of its request. */
export type OutboxItem = { readonly key: string; readonly lessonId: string } & (
  | { readonly kind: 'position'; readonly body: PositionBody }
  | { readonly kind: 'complete'; readonly body: CompleteBody }
);

/*
 * Describes a game attempt by zod shapes that check its members at run time and by interfaces
 * inferred from them, which add members known only to the type system. Small shapes for scores,
 * summaries, assessments and study material are built first and then nested in `attempt`.
 * `isAttempt` is the resulting check, and `GameCommand` lists what can be sent to act on an
 * attempt. Members declared only in an interface, such as `version` and `phase`, are not verified
 * by these shapes.
 */
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import {
  drawables,
  maybe,
  maybeListOf,
  maybeText,
  maybeTextList,
  maybeTexts,
  text,
  textList,
} from '../../core/http/shapeParts';
import {
  type GameStudyMaterial,
  knowledgeItem,
  studyMaterial,
  unchecked,
} from './knowledgeRecords';
import {
  type GameAnswer,
  type GameLanguage,
  gameFeedback,
  gameQuestion,
  givenAnswer,
} from './questionRecords';

export type GamePhase = 'teaching' | 'question' | 'feedback' | 'review' | 'completed' | 'ended';

export interface GameCoverage {
  availableCount: number;
  excludedCount: number;
}

const summary = z.object({
  ...drawables('knowledgeCount', 'answered', 'corrected', 'practiced'),
  accuracy: unchecked<number>(),
  weakKnowledgeIds: textList,
});

export interface GameSummary extends z.infer<typeof summary> {}

const assessmentItem = z.object({
  question: gameQuestion,
  answer: givenAnswer,
  correct: unchecked<boolean>(),
  ...maybeTexts('correctAnswer', 'explanation'),
});

export interface GameAssessmentItem extends z.infer<typeof assessmentItem> {}

/**
 * Shared by the full assessment, which extends it with accuracy and graded items, and by the
 * entries of the history, so a change here affects both.
 */
const score = z.object(drawables('questionCount', 'correctQuestionCount'));

const assessment = score.extend({
  accuracy: unchecked<number>(),
  items: z.array(assessmentItem),
});

export interface GameAssessmentRecord extends z.infer<typeof assessment> {}

/**
 * `z.custom` lets this wider type be declared over the narrower check: the two counts are looked
 * at, while `attemptId` and `completedAt` rest on the type alone.
 */
interface GameAssessmentHistoryEntry extends z.infer<typeof score> {
  attemptId: string;
  completedAt: string;
}

const study = z.object({ teaching: maybe({ materials: z.array(studyMaterial) }) });

interface GameStudy extends z.infer<typeof study> {
  groupId: string;
  /**
   * Redeclared so that it also carries a `groupId`; the shape itself checks just the materials.
   */
  teaching?: { groupId: string; materials: GameStudyMaterial[] } | null | undefined;
}

/**
 * `progress` and `knowledge` must be there, while nullish members such as `question` or `summary`
 * may be null or absent. A member marked `unchecked` may hold anything. So `{ progress: null }`
 * makes the whole attempt unreadable, but `question: null` does not.
 */
const attempt = z.object({
  id: text,
  title: maybeText,
  capabilities: maybe({
    argonExperience: unchecked<boolean>(),
    assessment: unchecked<boolean>(),
    mistakeReview: unchecked<boolean>(),
    skipQuestionKinds: textList,
  }),
  progress: z.object({
    ...drawables('baseCompleted', 'baseTotal'),
    baseSkipped: unchecked<number>(),
    consolidationCompleted: unchecked<number>(),
    mistakeReview: unchecked<{ active: boolean; position: number; total: number }>(),
  }),
  knowledge: z.array(knowledgeItem),
  learnedKnowledgeIds: textList,
  study: z.custom<GameStudy>(fits(study)).nullish(),
  question: gameQuestion.nullish(),
  feedback: gameFeedback.nullish(),
  review: maybe({
    reason: unchecked<string>(),
    knowledgeIds: maybeTextList,
    canRetry: unchecked<boolean>(),
  }),
  summary: summary.nullish(),
  assessmentResult: assessment.nullish(),
  assessmentHistory: z.array(z.custom<GameAssessmentHistoryEntry>(fits(score))).nullish(),
  excludedQuestionKinds: maybeTextList,
  coverageByAbility: maybeListOf({
    inEnabledScope: unchecked<boolean>(),
    unverified: unchecked<boolean>(),
  }),
});

/** The server owns and advances it; the app only shows it and sends commands. */
export interface GameAttempt extends z.infer<typeof attempt> {
  version: number;
  protocolVersion: number;
  mode: string;
  phase: GamePhase;
  language: GameLanguage;
  flowKind: string;
  /** Only its presence counts: the knowledge of the question is open. */
  reviewContent?: unknown;
  result?: { status: string } | undefined;
  nextLesson?: { id: string } | undefined;
  completedBefore?: boolean;
  coverage?: GameCoverage;
  replacementAttemptId?: string | undefined;
}

export const isAttempt = fits(attempt);

/**
 * Told apart by `kind`, so a command can only be built together with the ids it needs; `continue`
 * and `retry_knowledge` need none.
 */
export type GameCommand =
  | { kind: 'learn'; knowledgeId: string }
  | { kind: 'learn_group'; groupId: string }
  | { kind: 'answer'; questionId: string; answer: GameAnswer }
  | { kind: 'continue' | 'retry_knowledge' }
  | { kind: 'skip_question_kind'; questionId: string; questionKind: string }
  | { kind: 'open_review'; questionId: string; knowledgeIds: string[] }
  | { kind: 'close_review' | 'listen_cloze' | 'show_transcript'; questionId: string }
  | { kind: 'lookup_word'; questionId: string; knowledgeId: string }
  | { kind: 'hint_next_character'; questionId: string; text: string };

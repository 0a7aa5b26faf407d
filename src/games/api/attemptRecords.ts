import type { GameKnowledgeItem, GameStudy } from './knowledgeRecords';
import type { GameAnswer, GameFeedback, GameLanguage, GameQuestion } from './questionRecords';

export type GamePhase = 'teaching' | 'question' | 'feedback' | 'review' | 'completed' | 'ended';

export interface GameCoverage {
  availableCount: number;
  excludedCount: number;
}

export interface GameSummary {
  knowledgeCount: number;
  answered: number;
  corrected: number;
  accuracy?: number | undefined;
  practiced: number;
  weakKnowledgeIds: string[];
}

export interface GameAssessmentItem {
  question: GameQuestion;
  answer: GameAnswer;
  correct: boolean;
  correctAnswer: string;
  explanation: string;
}

export interface GameAssessmentRecord {
  questionCount: number;
  correctQuestionCount: number;
  accuracy: number;
  items: GameAssessmentItem[];
}

export interface GameAssessmentHistoryEntry {
  attemptId: string;
  completedAt: string;
  correctQuestionCount: number;
  questionCount: number;
}

/** The server owns and advances it; the app only shows it and sends commands. */
export interface GameAttempt {
  id: string;
  version: number;
  protocolVersion: number;
  mode: string;
  phase: GamePhase;
  language: GameLanguage;
  title: string;
  flowKind: string;
  capabilities?: {
    argonExperience?: boolean;
    assessment?: boolean;
    mistakeReview?: boolean;
    skipQuestionKinds: string[];
  };
  progress: {
    baseCompleted: number;
    baseTotal: number;
    baseSkipped?: number;
    consolidationCompleted: number;
    mistakeReview?: { active: boolean; position: number; total: number } | undefined;
  };
  knowledge: GameKnowledgeItem[];
  learnedKnowledgeIds: string[];
  study?: GameStudy | undefined;
  question?: GameQuestion | undefined;
  feedback?: GameFeedback | undefined;
  /** Only its presence counts: the knowledge of the question is open. */
  reviewContent?: unknown;
  review?: { reason: string; knowledgeIds: string[]; canRetry: boolean } | undefined;
  summary?: GameSummary | undefined;
  result?: { status: string } | undefined;
  assessmentResult?: GameAssessmentRecord | undefined;
  assessmentHistory?: GameAssessmentHistoryEntry[] | undefined;
  nextLesson?: { id: string } | undefined;
  completedBefore?: boolean;
  excludedQuestionKinds?: string[];
  coverage?: GameCoverage;
  coverageByAbility?: { inEnabledScope: boolean; unverified: boolean }[];
  replacementAttemptId?: string | undefined;
}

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

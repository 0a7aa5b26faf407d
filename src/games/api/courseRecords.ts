import type { GameCoverage } from './attemptRecords';
import type { GameLanguage } from './questionRecords';

export interface GameReadiness {
  canStart: boolean;
  preparationIssues: { ability: string }[];
}

export interface GameLesson extends GameReadiness {
  protocolVersion: number;
  title: string;
  language: GameLanguage;
  flowKind: string;
  kinds: string[];
  /** By mode; a mode without an entry is as ready as the lesson. */
  availability?: Record<string, GameReadiness>;
  coverage?: GameCoverage;
  capabilities?: { assessment?: boolean };
}

export interface GameLessonSummary {
  id: string;
  title: string;
  completed: boolean;
  availableModes?: string[];
  /** An unfinished attempt that can be resumed. */
  attemptId?: string | undefined;
  attemptMode?: string | undefined;
}

export interface GameCourseUnit {
  id: string;
  title: string;
  sortOrder: number;
  lessonIds: string[];
}

export interface GameCourseStage {
  id: string;
  title: string;
  sortOrder: number;
  units: GameCourseUnit[];
}

export interface GameCourse {
  id: string;
  title: string;
  lessons: GameLessonSummary[];
  stages?: GameCourseStage[];
  curriculumPosition?: { stage: number; unit: number };
}

export interface GameStudyPreferences {
  recognition: boolean;
  onboarded: boolean;
  spelling: boolean;
  handwriting: boolean;
  listeningMix: boolean;
}

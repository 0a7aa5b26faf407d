/*
 * Describes lessons and the courses that lead to them, as zod shapes with interfaces inferred on
 * top. A course holds stages and a stage holds units, but a unit refers to its lessons by id,
 * while the lesson summaries sit directly on the course. Ids and sort orders appear in the
 * interfaces only, so these shapes don't catch a wrong value there.
 */
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import {
  itemsOf,
  maybe,
  maybeText,
  maybeTextList,
  text,
  textList,
} from '../../core/http/shapeParts';
import type { GameCoverage } from './attemptRecords';
import { unchecked } from './knowledgeRecords';
import type { GameLanguage } from './questionRecords';

/**
 * Spread into the lesson and reused for the modes under `availability`, so both report readiness
 * in the same form. An issue has to be an object; its `ability` is typed but not verified.
 */
const readiness = {
  canStart: unchecked<boolean>(),
  preparationIssues: z.array(z.custom<{ ability: string }>(fits(z.object({})))).nullish(),
};

const lesson = z.object({
  title: maybeText,
  ...readiness,
  kinds: textList,
  /** By mode; a mode without an entry is as ready as the lesson. */
  availability: z.record(text, maybe(readiness)).nullish(),
  capabilities: unchecked<{ assessment?: boolean }>(),
});

export interface GameLesson extends z.infer<typeof lesson> {
  protocolVersion: number;
  language: GameLanguage;
  flowKind: string;
  coverage?: GameCoverage;
}

export const isLesson = fits(lesson);

const lessonSummary = z.object({ title: maybeText, availableModes: maybeTextList });

export interface GameLessonSummary extends z.infer<typeof lessonSummary> {
  id: string;
  completed: boolean;
  /** An unfinished attempt that can be resumed. */
  attemptId?: string | undefined;
  attemptMode?: string | undefined;
}

const unit = z.object({ title: text, lessonIds: textList });

export interface GameCourseUnit extends z.infer<typeof unit> {
  id: string;
  sortOrder: number;
}

const stage = z.object({
  title: maybeText,
  units: z.array(z.custom<GameCourseUnit>(fits(unit))),
});

/**
 * Stages are nullish on a course, so code that walks from course to unit must cope with a course
 * that has lessons but no stages.
 */
interface GameCourseStage extends z.infer<typeof stage> {
  id: string;
  sortOrder: number;
}

const course = z.object({
  title: maybeText,
  lessons: z.array(z.custom<GameLessonSummary>(fits(lessonSummary))),
  stages: z.array(z.custom<GameCourseStage>(fits(stage))).nullish(),
});

export interface GameCourse extends z.infer<typeof course> {
  id: string;
  curriculumPosition?: { stage: number; unit: number };
}

export const courseList = itemsOf<GameCourse>(course);

export interface GameStudyPreferences {
  recognition: boolean;
  onboarded: boolean;
  spelling: boolean;
  handwriting: boolean;
  listeningMix: boolean;
}

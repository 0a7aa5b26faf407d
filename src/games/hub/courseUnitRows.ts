/*
 * Turns courses into a flat list of unit rows and answers questions about them: stage, number,
 * title, contents and progress. Courses with stages yield one row per unit, others a single row,
 * so callers can treat both alike. The functions are pure and keep no state.
 */
import { bySortOrder } from '../../learning/content/courseRecords';
import type { GameCourse, GameLessonSummary } from '../api/courseRecords';
import { FALLBACK_STAGE_LEVELS, FALLBACK_STAGE_NAMES } from './fallbackStages';

/**
 * Carries the owning course's id separately, because id is the unit's own wherever a course is
 * split up.
 */
export interface CourseUnitRow extends GameCourse {
  courseId: string;
  /** Absent where the row is a whole course. */
  unitId?: string;
}

/**
 * Rows follow course order, then stage and unit sort order. Lessons follow the unit's lessonIds,
 * and an id without a matching lesson is dropped. An empty stages array yields no rows, unlike a
 * missing one.
 */
export function courseUnitRows(courses: readonly GameCourse[]): CourseUnitRow[] {
  return courses.flatMap((course): CourseUnitRow[] => {
    if (!course.stages) return [{ ...course, courseId: course.id }];
    return bySortOrder(course.stages).flatMap((stage) =>
      bySortOrder(stage.units).map((unit) => ({
        id: unit.id,
        unitId: unit.id,
        courseId: course.id,
        title: unit.title,
        curriculumPosition: { stage: stage.sortOrder, unit: unit.sortOrder },
        lessons: unit.lessonIds.flatMap((id) =>
          course.lessons.filter((lesson) => lesson.id === id),
        ),
      })),
    );
  });
}

/**
 * Rows without a position count as stage 1.
 */
export const rowsOfStage = (rows: readonly CourseUnitRow[], stage: number) =>
  rows.filter(({ curriculumPosition }) => (curriculumPosition?.stage ?? 1) === stage);

/**
 * Without a stored number the place in the list is used, so index 2 gives 3.
 */
export const unitNumber = (row: CourseUnitRow, index: number) =>
  row.curriculumPosition?.unit ?? index + 1;

/**
 * Strips a leading language name, so 中文：问候 becomes 问候. A missing title gives an empty string.
 */
export const rowTitle = ({ title }: CourseUnitRow) =>
  title?.replace(/^(老挝语|中文)\s*[:·：]\s*/, '') ?? '';

export const holdsLesson = (row: CourseUnitRow, id: string | undefined) =>
  row.lessons.some((lesson) => lesson.id === id);

/**
 * A lesson listed in two rows counts twice.
 */
export function totalsOf(rows: readonly CourseUnitRow[]) {
  const lessons = rows.flatMap((row) => row.lessons);
  return {
    units: rows.length,
    total: lessons.length,
    done: lessons.filter(({ completed }) => completed).length,
  };
}

/**
 * Falls back to the course's own stage when no unit lists the lesson; the result can still be
 * undefined.
 */
export function stageOfLesson(course: GameCourse, lessonId: string): number | undefined {
  const stage = course.stages?.find(({ units }) =>
    units.some(({ lessonIds }) => lessonIds.includes(lessonId)),
  );
  return stage?.sortOrder ?? course.curriculumPosition?.stage;
}

export function stageChoices(courses: readonly GameCourse[]) {
  const records = bySortOrder(courses.flatMap(({ stages }) => stages ?? []));
  if (records.length > 0) {
    return records.map(({ id, sortOrder, title }) => ({
      id,
      number: sortOrder,
      name: title ?? '',
      level: '',
    }));
  }
  return FALLBACK_STAGE_NAMES.map((name, index) => ({
    id: name,
    number: index + 1,
    name,
    level: FALLBACK_STAGE_LEVELS[index] ?? '',
  }));
}

/**
 * A lesson without a list of modes counts as not open.
 */
export const isOpen = ({ availableModes }: GameLessonSummary) =>
  availableModes?.includes('learn') ?? false;

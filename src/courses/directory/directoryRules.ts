import type { TextPair } from '../../core/i18n/useText';
import {
  bySortOrder,
  type CourseOutline,
  type CourseSummary,
  type OutlineLesson,
  type OutlineStage,
} from '../../learning/content/courseRecords';
import type { CourseProgressSummary, LessonStatus } from '../../learning/progress/progressRecords';
import { byPosition } from '../material/lessonOrder';

export const MAP_ACTIONS = {
  back: 'CourseMapScreen.navigation.goBack.1',
  refresh: 'CourseMapScreen.onRefresh.2',
  open: 'CourseMapScreen.navigate.CourseMap.3',
} as const;

export const LESSON_LIST_ACTIONS = {
  back: 'CourseLessonsScreen.navigation.goBack.1',
  refresh: 'CourseLessonsScreen.onRefresh.2',
  open: 'CourseLessonsScreen.navigate.Lesson.3',
} as const;

export interface ViewAction<Names, Item> {
  readonly name: Names[keyof Names];
  readonly values: readonly unknown[];
  readonly item?: Item;
}

export const directoryCopy = {
  catalogFailed: ['课程暂不可用', 'ບົດຮຽນຍັງໃຊ້ບໍ່ໄດ້'],
  noCourses: ['暂无课程', 'ຍັງບໍ່ມີບົດຮຽນ'],
  course: ['课程目录', 'ລາຍການບົດຮຽນ'],
  lessons: ['课时列表', 'ລາຍການບົດຮຽນ'],
  completed: ['已完成', 'ສຳເລັດ'],
  inProgress: ['学习中', 'ກຳລັງຮຽນ'],
  progress: ['课程学习进度', 'ຄວາມຄືບໜ້າຫຼັກສູດ'],
  noLessons: ['本课程课时正在准备中', 'ບົດຮຽນກຳລັງຈັດກຽມ'],
} satisfies Record<string, TextPair>;

export interface CourseCard extends Pick<CourseSummary, 'id' | 'presentationKind'> {
  readonly name: string;
  readonly description: string | undefined;
  readonly coverImage: CourseSummary['coverImage'];
}

export function courseCards(
  courses: readonly CourseSummary[],
  alphabetOnly: boolean,
): CourseCard[] {
  return courses
    .filter(({ presentationKind }) => !alphabetOnly || presentationKind === 'alphabet_reading')
    .map(({ id, title, subtitle, coverImage, presentationKind }) => ({
      id,
      name: title,
      description: subtitle || undefined,
      coverImage,
      presentationKind,
    }));
}

export function lessonsOf({ lessons, units }: CourseOutline): readonly OutlineLesson[] {
  return lessons ?? byPosition(units ?? []).flatMap((unit) => byPosition(unit.lessons));
}

export const stagesOf = ({ stages }: CourseOutline): OutlineStage[] =>
  bySortOrder(stages ?? []).map((stage) => ({ ...stage, units: bySortOrder(stage.units) }));

export interface LessonRow {
  readonly id: string;
  readonly name: string;
  readonly progressState: LessonStatus | undefined;
  readonly completed: boolean;
}

export function lessonRows(
  outline: CourseOutline | undefined,
  progress: Pick<CourseProgressSummary, 'lessons'> | undefined,
): LessonRow[] {
  const states = new Map(progress?.lessons.map(({ lessonId, status }) => [lessonId, status]));
  return (outline ? lessonsOf(outline) : []).map(({ id, title }) => ({
    id,
    name: title,
    progressState: states.get(id),
    completed: states.get(id) === 'completed',
  }));
}

/** From 0 to 100, with one decimal at most. */
export const shownPercent = (percent: number): number =>
  Math.round(Math.min(100, Math.max(0, percent)) * 10) / 10;

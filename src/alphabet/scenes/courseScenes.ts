import { searchKey } from '../../core/i18n/laoSpelling';
import {
  bySortOrder,
  type CourseOutline,
  type OutlineLesson,
} from '../../learning/content/courseRecords';

export interface CourseScene {
  /** The unit's id; in a course without stages the lesson's. */
  readonly id: string;
  readonly title: string;
  readonly lessons: readonly OutlineLesson[];
}

export function courseScenes(outline: CourseOutline): CourseScene[] {
  const lessons = outline.lessons ?? outline.units?.flatMap((unit) => unit.lessons) ?? [];
  if (!outline.stages?.length) {
    return [...lessons]
      .sort((a, b) => a.position - b.position)
      .map((lesson) => ({ id: lesson.id, title: lesson.title, lessons: [lesson] }));
  }
  const known = new Map(lessons.map((lesson) => [lesson.id, lesson]));
  return bySortOrder(outline.stages)
    .flatMap(({ units }) => bySortOrder(units))
    .map(({ id, title, lessonIds }) => ({
      id,
      title,
      lessons: lessonIds.flatMap((lessonId) => known.get(lessonId) ?? []),
    }))
    .filter((scene) => scene.lessons.length > 0);
}

export function sceneMatches(scene: CourseScene, search: string): boolean {
  const wanted = searchKey(search);
  return [scene, ...scene.lessons].some(({ title }) => searchKey(title).includes(wanted));
}

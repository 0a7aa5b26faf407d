import { searchKey } from '../../core/i18n/laoSpelling';
import type { CourseSummary } from '../content/courseRecords';
import type { CourseResumePoint } from '../progress/progressRecords';

const rank = (course: CourseSummary) => (course.scenarioCategory === 'basic_expression' ? 0 : 1);

export function sortCourses(courses: readonly CourseSummary[]): CourseSummary[] {
  return [...courses].sort(
    (one, other) =>
      rank(one) - rank(other) ||
      (one.sortOrder ?? 0) - (other.sortOrder ?? 0) ||
      one.id.localeCompare(other.id),
  );
}

export function matchesSearch({ title, subtitle }: CourseSummary, search: string): boolean {
  return searchKey(`${title} ${subtitle ?? ''}`).includes(searchKey(search));
}

/** The lesson to go on with, when the course under way is one of these. */
export function resumeTarget(
  recent: CourseResumePoint | null | undefined,
  courses: readonly CourseSummary[],
): { courseId: string; lessonId: string } | null {
  if (recent?.status !== 'in_progress' || recent.unavailable || !recent.recentPosition) return null;
  const { courseId, recentPosition } = recent;
  const isListed = courses.some(({ id }) => id === courseId);
  return isListed ? { courseId, lessonId: recentPosition.lessonId } : null;
}

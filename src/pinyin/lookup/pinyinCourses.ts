import { createScopedAction } from '../../core/async/scopedAction';
import { createStore } from '../../core/state/store';
import { courseApi } from '../../learning/content/courseApi';
import type { CourseSummary } from '../../learning/content/courseRecords';
import { courseProgressApi } from '../../learning/progress/courseProgressApi';
import type {
  CourseProgressSummary,
  CourseResumePoint,
} from '../../learning/progress/progressRecords';

export interface CourseEntry {
  readonly course: CourseSummary;
  /** Null when it could not be read: the course is offered all the same. */
  readonly progress: CourseProgressSummary | null;
}

export async function readPinyinCourses(signal?: AbortSignal): Promise<CourseEntry[]> {
  const courses = await courseApi.getCatalog('zh', 'pinyin');
  return Promise.all(
    courses.map(async (course) => ({
      course,
      progress: await courseProgressApi.progress(course.id, signal).catch(() => null),
    })),
  );
}

export const isUnderWay = ({ progress }: CourseEntry): boolean =>
  progress?.status === 'in_progress';

/** Where to go on; the first again once all are finished. */
export const featuredOf = (entries: readonly CourseEntry[]): CourseEntry | undefined =>
  entries.find(isUnderWay) ??
  entries.find(({ progress }) => progress?.status !== 'completed') ??
  entries[0];

interface ResumePorts {
  /** Gives null where the session cannot be asked. */
  readonly readPoint: (courseId: string) => Promise<CourseResumePoint | null>;
  readonly getGeneration: () => number;
  readonly openCourse: (courseId: string) => void;
  readonly openLesson: (courseId: string, lessonId: string) => void;
}

/** Leads to where the learner left a course. */
export function createCourseResume(ports: ResumePorts) {
  const { getSnapshot, subscribe, update } = createStore({ busy: false, failed: false });
  const action = createScopedAction(ports.getGeneration);

  /** The learner has gone elsewhere, and an answer must not pull them back. */
  function cancel(): void {
    action.cancel();
    update({ busy: false });
  }

  async function resume(courseId: string): Promise<void> {
    try {
      await action.run(async ({ isCurrent }) => {
        update({ busy: true, failed: false });
        const point = await ports.readPoint(courseId);
        if (!isCurrent()) return;
        if (!point?.recentPosition || point.status === 'completed') ports.openCourse(courseId);
        else ports.openLesson(courseId, point.recentPosition.lessonId);
      });
    } catch {
      update({ failed: true });
    } finally {
      update({ busy: action.isRunning() });
    }
  }

  return { getSnapshot, subscribe, resume, cancel, dispose: cancel };
}

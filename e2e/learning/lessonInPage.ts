// Runs in the page, in the place of a lesson screen: the app's own progress rules, outbox and storage
// behind a network that dies as soon as the lesson has started.
import { NetworkError } from '../../src/core/errors/appError';
import { readingRecoveryStorage } from '../../src/core/storage/readingRecovery';
import { CourseProgressOutbox } from '../../src/learning/progress/CourseProgressOutbox';
import { createLessonProgress } from '../../src/learning/progress/lessonProgress';

export interface OfflineReading {
  account: string;
  lesson: { courseId: string; id: string; revisionId: string };
  sectionIds: string[];
  /** How often the lesson is opened and read to its end. */
  times: number;
}

const offline = () => Promise.reject(new NetworkError());

export async function readOffline({ account, lesson, sectionIds, times }: OfflineReading) {
  const outbox = new CourseProgressOutbox(`${location.origin}:${account}`, readingRecoveryStorage);
  const progress = createLessonProgress({
    scope: {
      key: `${account}:0`,
      authenticated: true,
      current: () => true,
      canSend: () => true,
      whenRestored: async () => {},
    },
    api: {
      resume: async (courseId) => ({ courseId, status: 'in_progress' }),
      start: async () => {},
      position: offline,
      complete: offline,
    },
    outbox,
    lesson,
  });
  for (let time = 0; time < times; time += 1) {
    await progress.start();
    sectionIds.forEach((id, index) => {
      progress.position(id, null, index === sectionIds.length - 1);
    });
  }
  await progress.complete();
  return outbox.pending.map(({ key }) => key);
}

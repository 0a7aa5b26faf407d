/*
 * Checks which course is featured and where resuming leads. The first two tests run the real
 * reading code against a sandbox account whose progress they change between reads. The resuming
 * tests give `createCourseResume` local functions for its ports, so that each answer, failure and
 * change of session can be set by hand.
 */
import { connectSandbox } from '../../../sandbox/testing';
import { setLogLevel } from '../../core/logging/logger';
import type { CourseResumePoint } from '../../learning/progress/progressRecords';
import { createCourseResume, featuredOf, readPinyinCourses } from './pinyinCourses';

beforeAll(() => setLogLevel('error'));

test('the course under way is featured, and one whose progress is unreadable is still listed', async () => {
  const { sandbox, account } = connectSandbox();
  const { courses } = sandbox.world.content;
  const [first, hard] = [courses.named('pinyin-first'), courses.named('pinyin-hard')];
  // Only the first course's progress request is dropped. Its entry then has null progress, which
  // does not count as completed, so the course can still be featured as the first unfinished one.
  sandbox.switches.add({ path: `/api/v1/learning/courses/${first.id}/progress`, drop: 'before' });
  expect(featuredOf(await readPinyinCourses())).toMatchObject({
    course: { id: first.id },
    progress: null,
  });

  // A started lesson puts the second course under way, and that outranks the first course's
  // earlier place in the list.
  sandbox.world.learning
    .of(account)
    .progress.start(courses.lesson(hard.lessons[0]?.id ?? ''), 'one');
  expect(featuredOf(await readPinyinCourses())?.course.id).toBe(hard.id);
});

test('after a finished course the next one is featured, and after the last the first', async () => {
  const { sandbox, account } = connectSandbox();
  const { progress } = sandbox.world.learning.of(account);
  const featured: unknown[] = [];
  for (const key of ['pinyin-first', 'pinyin-hard']) {
    const course = sandbox.world.content.courses.named(key);
    for (const lesson of course.lessons) {
      progress.complete({ course, lesson }, { sessionId: lesson.id, sequence: 1 });
    }
    // Read once per finished course: the first pass finds the next unfinished course, the second
    // finds none and falls back to the first entry.
    featured.push(featuredOf(await readPinyinCourses())?.course.title);
  }
  expect(featured).toEqual(['难分的音', '拼音第一步']);
});

describe('resuming', () => {
  const recentPosition = { lessonId: 'lesson', sectionId: 'section', itemId: null };

  function resuming(answer: Partial<CourseResumePoint> | Error | null) {
    // Both openers write to this one list, so its content tells which was called: `course` for the
    // course itself, `lesson` for a lesson inside it.
    const opened: string[] = [];
    const session = { generation: 1 };
    const control = createCourseResume({
      readPoint: async (courseId) => {
        if (answer instanceof Error) throw answer;
        // The answer is spread last so that a case can replace the status, as the completed one
        // does. A null answer stays null.
        return answer && { courseId, status: 'in_progress', ...answer };
      },
      getGeneration: () => session.generation,
      openCourse: (courseId) => opened.push(courseId),
      openLesson: (_, lessonId) => opened.push(lessonId),
    });
    return { ...control, opened, session };
  }

  test.each([
    [{ recentPosition }, ['lesson'], false],
    [{ recentPosition, status: 'completed' }, ['course'], false],
    [{}, ['course'], false],
    [null, ['course'], false],
    [new Error('down'), [], true],
  ])('%j opens %j, once for two presses', async (answer, expected, failed) => {
    const { resume, opened, getSnapshot } = resuming(answer);
    // The second press comes while the first still waits for its answer, and the place must be
    // opened only once.
    await Promise.all([resume('course'), resume('course')]);
    expect(opened).toEqual(expected);
    expect(getSnapshot()).toEqual({ busy: false, failed });
  });

  test.each([{ recentPosition }, new Error('down')])(
    '%j is dropped when it is late',
    async (answer) => {
      const [left, signedOut] = [resuming(answer), resuming(answer)];
      const running = [left.resume('course'), signedOut.resume('course')];
      // Both calls are already waiting here. One is cancelled, as when the screen loses focus; the
      // other sees its generation go from 1 to 2. In neither case may the late answer open
      // anything, nor a late error set `failed`.
      left.cancel();
      signedOut.session.generation += 1;
      await Promise.all(running);
      for (const { opened, getSnapshot } of [left, signedOut]) {
        expect([opened, getSnapshot()]).toEqual([[], { busy: false, failed: false }]);
      }
    },
  );
});

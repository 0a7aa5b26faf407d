import { connectSandbox } from '../../../sandbox/testing';
import { revisionOf } from '../../../sandbox/world/content/ids';
import { setLogLevel } from '../../core/logging/logger';
import { settle, testScope } from '../data/testing';
import { CourseProgressOutbox } from './CourseProgressOutbox';
import { courseProgressApi as api } from './courseProgressApi';
import { createLessonProgress } from './lessonProgress';
import { syncProgress } from './sendProgress';
import { memoryTextStore } from './testing';

beforeAll(() => setLogLevel('error'));

const LESSONS = '/api/v1/learning/lessons/*';

function setUp() {
  const { sandbox } = connectSandbox();
  const { switches } = sandbox;
  const session = testScope();
  const storage = memoryTextStore();
  const newOutbox = () => new CourseProgressOutbox('owner', storage);
  const outbox = newOutbox();
  const course = sandbox.world.content.courses.named('restaurant');

  async function open(index: number, queue = outbox) {
    const lesson = course.lessons[index];
    if (!lesson) throw new Error('The course has no such lesson.');
    const { id } = lesson;
    const progress = createLessonProgress({
      scope: session.scope,
      api,
      outbox: queue,
      lesson: { courseId: course.id, id, revisionId: revisionOf(lesson) },
      placeOnTab: () => undefined,
    });
    await progress.start();
    const readToEnd = () => progress.position(lesson.sections[0]?.instanceId ?? '', null, true);
    return { ...progress, id, readToEnd };
  }
  const accepted = () =>
    switches.calls
      .filter(({ method, status }) => method === 'POST' && status === 200)
      .map(({ path }) => path.split('/').at(-1));
  return { ...session, switches, storage, outbox, newOutbox, course, open, accepted };
}

test('a lesson resumes where it was left, and completes once, after its end', async () => {
  const { open, course, accepted } = setUp();
  const lesson = await open(1);
  expect(lesson.getSnapshot().resumePosition).toMatchObject({ lessonId: lesson.id });

  await lesson.complete();
  lesson.readToEnd();
  lesson.readToEnd();
  await Promise.all([lesson.complete(), lesson.complete()]);
  lesson.position('later', null, false);
  await lesson.flush();
  expect(accepted()).toEqual(['start', 'progress', 'complete']);
  expect(lesson.getSnapshot()).toMatchObject({
    pending: false,
    completion: { nextLessonId: course.lessons[2]?.id },
  });
  expect((await open(0)).getSnapshot()).toMatchObject({ ready: true, resumePosition: null });
});

test.each([
  ['a lost request', { drop: 'before' }],
  ['a busy server', { answer: { status: 429, code: 'RATE_LIMITED' } }],
] as const)('a place read to offline outlasts a restart and %s', async (_name, trouble) => {
  const { open, course, newOutbox, switches } = setUp();
  const sectionId = course.lessons[1]?.sections[3]?.instanceId ?? '';
  const before = await open(1);
  switches.add({ path: LESSONS, drop: 'before' });
  before.position(sectionId, null, false);
  await before.flush();
  switches.reset();

  switches.add({ path: LESSONS, times: 1, ...trouble });
  const lesson = await open(1, newOutbox());
  const resumePosition = { sectionId };
  expect(lesson.getSnapshot()).toMatchObject({ ready: true, resumePosition });
  await lesson.flush();
  expect((await api.resume(course.id)).recentPosition).toMatchObject(resumePosition);
});

test('a place sent while its lesson opens is newer than the one the server told', async () => {
  const { open, course, newOutbox, switches } = setUp();
  const sectionId = course.lessons[1]?.sections[3]?.instanceId ?? '';
  const before = await open(1);
  switches.add({ path: LESSONS, drop: 'before' });
  before.position(sectionId, null, false);
  await before.flush();
  switches.reset();

  switches.add({ path: LESSONS, times: 1, drop: 'before' });
  const queue = newOutbox();
  const { start } = api;
  jest.spyOn(api, 'start').mockImplementationOnce(async (...request) => {
    expect(await syncProgress(queue, api, () => true)).toBe(true);
    return start(...request);
  });
  const lesson = await open(1, queue);
  expect(lesson.getSnapshot()).toMatchObject({ ready: true, resumePosition: { sectionId } });
});

test('a place refused for a while does not take the learner back later', async () => {
  const { open, course, switches } = setUp();
  const first = await open(0);
  const path = `/api/v1/learning/lessons/${first.id}/progress`;
  switches.add({ path, answer: { status: 403, code: 'FORBIDDEN' } });
  for (const lesson of [first, await open(1)]) {
    lesson.readToEnd();
    await settle();
    await lesson.flush();
  }
  switches.reset();
  await first.flush();
  const recentPosition = { lessonId: course.lessons[1]?.id };
  expect(await api.resume(course.id)).toMatchObject({ recentPosition });
});

test('a refused place gives way to the server’s, also while a busy server cannot refuse it', async () => {
  const { open, course, newOutbox, switches } = setUp();
  const before = await open(1);
  const { resumePosition } = before.getSnapshot();
  switches.add({ path: LESSONS, answer: { status: 403, code: 'FORBIDDEN' } });
  before.position(course.lessons[1]?.sections[3]?.instanceId ?? '', null, false);
  await settle();
  await before.flush();
  switches.reset();

  switches.add({ path: LESSONS, times: 1, answer: { status: 429, code: 'RATE_LIMITED' } });
  const lesson = await open(1, newOutbox());
  expect(lesson.getSnapshot()).toMatchObject({ ready: true, resumePosition });
});

test('a completion whose answer was lost is sent again under its key when asked for again', async () => {
  const { open, switches } = setUp();
  const lesson = await open(1);
  const path = `/api/v1/learning/lessons/${lesson.id}/complete`;
  switches.add({ path, times: 1, drop: 'after' });
  lesson.readToEnd();
  await settle();
  await lesson.flush();
  await lesson.complete();
  expect(lesson.getSnapshot()).toMatchObject({ pending: true, completion: null });
  await lesson.complete();
  expect(lesson.getSnapshot()).toMatchObject({ pending: false, error: null, completion: {} });
  expect(new Set(switches.callsOf(path).map((call) => call.idempotencyKey)).size).toBe(1);
});

describe('with a refused record in the queue', () => {
  async function withRefusedRecord() {
    const world = setUp();
    const body = { courseId: 'gone', revisionId: 'r', sessionId: 's', sequence: 1 };
    await world.outbox.enqueue({ key: 'refused', kind: 'complete', lessonId: 'gone', body });
    return world;
  }

  test('the next lesson completes, and does not take the refusal for its own', async () => {
    const lesson = await (await withRefusedRecord()).open(1);
    lesson.readToEnd();
    await lesson.complete();
    expect(lesson.getSnapshot()).toMatchObject({
      pending: false,
      error: null,
      completion: { courseCompleted: false },
    });
  });

  test('the tab still learns that other records have gone through', async () => {
    const { open, outbox, switches } = await withRefusedRecord();
    const lesson = await open(1);
    switches.add({ path: LESSONS, drop: 'before' });
    lesson.readToEnd();
    await lesson.complete();
    switches.reset();
    expect(await syncProgress(outbox, api, () => true)).toBe(true);
    expect(await syncProgress(outbox, api, () => true)).toBe(false);
  });
});

test('a failed start keeps its error through the next flush, until it is tried again', async () => {
  const { open, switches } = setUp();
  switches.add({ path: LESSONS, times: 1, drop: 'before' });
  const lesson = await open(1);
  await lesson.flush();
  expect(lesson.getSnapshot()).toMatchObject({ ready: false, error: { kind: 'network' } });
  await lesson.start();
  expect(lesson.getSnapshot()).toMatchObject({ ready: true, error: null });
});

test('a completion that could not be stored can be asked for again', async () => {
  const { open, storage } = setUp();
  const lesson = await open(1);
  lesson.readToEnd();
  await settle();
  await lesson.flush();
  storage.setItem.mockRejectedValueOnce(new Error('disk full'));
  await lesson.complete();
  expect(lesson.getSnapshot()).toMatchObject({ error: { message: 'disk full' }, completion: null });
  await lesson.complete();
  expect(lesson.getSnapshot()).toMatchObject({ error: null, completion: {} });
});

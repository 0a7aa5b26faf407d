/*
 * Runs exercise attempts and keeps marks on characters for the calling account. Starting an
 * attempt yields a token, and the later attempt routes find the attempt by that token in a header,
 * not by an id in the path. Marks are read and written per lesson. The switches at the end act on
 * the same state, but find the learner through `who` instead of the request.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import { bodyOf, checked, ok } from '../answers';
import { accountOf, type Backend, callerOf, type Routes } from '../backend';
import { addSwitch } from '../control';

const EXERCISE = '/api/v1/learning/exercises/:id/attempts';
const ATTEMPT = '/api/v1/learning/exercise-attempt';
const MARKS = '/api/v1/learning/hanzi-self-assessments';

const inCourse = z.strictObject({ courseId: z.guid(), lessonId: z.guid() });
/**
 * The context is optional, so an exercise can also be started outside a lesson.
 */
const start = z.strictObject({
  lessonContext: inCourse.extend({ exerciseRevisionId: z.guid() }).optional(),
});
const answer = z.strictObject({ type: z.string(), selectedOptionPosition: z.int().positive() });
const markedLesson = inCourse.extend({ revisionId: z.guid() });
const mark = { contentId: z.guid(), assessment: z.enum(['mastered', 'unfamiliar']) };
const elsewhere = z.strictObject({ who: z.string(), exerciseId: z.guid() });

/** What an account does inside a lesson: its attempts at exercises, and its marks on characters. */
export function practiceRoutes(app: Routes, backend: Backend): void {
  const { world, media } = backend;
  const learner = (c: Context) => world.learning.of(callerOf(backend, c).account);
  const person = (who: string) => world.learning.of(accountOf(backend, who));
  const exercise = (id: string) => world.content.courses.exercise(id);
  // The token is looked up among the caller's own attempts, so the caller must be known first.
  const attempt = (c: Context) =>
    learner(c).attempts.behind(c.req.header('x-learning-attempt-token'));
  // The course may be left out, as the switch for marks does, since it has only a lesson id.
  const lessonOf = ({ lessonId, courseId }: { lessonId: string; courseId?: string }) =>
    world.content.courses.lesson(lessonId, courseId).lesson;

  app.post(EXERCISE, async (c) => {
    const { attempts } = learner(c);
    const { lessonContext } = await bodyOf(c, start);
    // The result is dropped: the lookup is there so that its failure stops the request before an
    // attempt begins.
    if (lessonContext) lessonOf(lessonContext);
    const begun = attempts.start(exercise(c.req.param('id')));
    return ok(c, { attemptToken: begun.token, exercise: begun.definition(media) });
  });

  // With no open attempt the chain yields undefined and the answer is still ok, so abandoning
  // needs no check beforehand.
  app.post(`${EXERCISE}/abandon-active`, (c) =>
    ok(
      c,
      learner(c)
        .attempts.open(exercise(c.req.param('id')))
        ?.abandon(),
    ),
  );

  app.get(`${ATTEMPT}/definition`, (c) => ok(c, attempt(c).definition(media)));
  app.get(`${ATTEMPT}/result`, (c) => ok(c, attempt(c).result()));
  app.post(`${ATTEMPT}/complete`, (c) => ok(c, attempt(c).complete()));
  app.post(`${ATTEMPT}/abandon`, (c) => ok(c, attempt(c).abandon()));

  app.post(`${ATTEMPT}/questions/:id/answers`, async (c) => {
    const running = attempt(c);
    // Positions count from 1; a 0 is refused by the schema.
    const { type, selectedOptionPosition } = await bodyOf(c, answer);
    return ok(c, running.answer(c.req.param('id'), type, selectedOptionPosition));
  });

  app.get(MARKS, (c) => {
    const { marks } = learner(c);
    // The shape is strict, so an extra query parameter is refused too.
    const asked = checked(markedLesson, c.req.query());
    return ok(c, { items: marks.of(lessonOf(asked), asked.revisionId) });
  });

  app.post(MARKS, async (c) => {
    const { marks } = learner(c);
    // A phone must say which version it expects. The switch below calls the same `write` without
    // one.
    const body = await bodyOf(c, markedLesson.extend({ ...mark, expectedVersion: z.int() }));
    return ok(c, marks.write(lessonOf(body), body));
  });

  // What the same account does on another phone.
  addSwitch(
    app,
    'learning/mark',
    z.strictObject({ who: z.string(), lessonId: z.guid(), ...mark }),
    (body) => person(body.who).marks.write(lessonOf(body), body),
  );
  // The braces drop the result, so the new attempt's token is not returned to whoever uses the
  // switch.
  addSwitch(app, 'learning/start-attempt', elsewhere, ({ who, exerciseId }) => {
    person(who).attempts.start(exercise(exerciseId));
  });
  addSwitch(app, 'learning/abandon-attempt', elsewhere, ({ who, exerciseId }) =>
    person(who).attempts.open(exercise(exerciseId))?.abandon(),
  );
}

/*
 * Serves the teaching content: the daily sentence, knowledge, dictionary, courses, lessons and
 * pinyin. Most handlers check the query, look up the material in world.content and pass it to a
 * helper that shapes it for the wire. Only the course structure may involve a caller, to find
 * where that learner left off. The reading at the end lists course and lesson ids, and the
 * switches change the same content objects that the routes read.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import { checked, Failure, ok } from '../answers';
import { type Backend, callerOf, type Routes } from '../backend';
import { addReading, addSwitch } from '../control';
import { camelPage, snakePage } from '../paging';
import { documentOf, outlineOf, summaryOf } from '../world/content/courses/courseWire';
import { reviseExercise } from '../world/content/courses/exercises';
import { revisionOf } from '../world/content/ids';
import {
  decompositionOf,
  entryOf,
  headwordOf,
  knowledgeOf,
  searchWords,
} from '../world/content/knowledge';
import { inSnakeCase } from '../world/content/wire';

const CONTENT = '/api/v1/content';
const PINYIN_PAGE = 10;

const language = z.enum(['zh', 'lo']);

/**
 * Not strict, unlike the bodies of the switches: query parameters outside the shape are dropped
 * instead of refused, so a handler can read more of the query elsewhere.
 */
const queryOf = <Shape extends z.ZodRawShape>(c: Context, shape: Shape) =>
  checked(z.object(shape), c.req.query());

/** What is taught. Guests may read all of it. */
export function contentRoutes(app: Routes, backend: Backend): void {
  const { world, media } = backend;
  app.get(`${CONTENT}/daily-sentence`, (c) =>
    ok(c, inSnakeCase(world.content.daily.onWire(queryOf(c, { language }).language))),
  );

  app.get(`${CONTENT}/daily-sentence/decomposition`, (c) => {
    const asked = queryOf(c, { sentence_id: z.guid(), revision_id: z.guid(), date: z.iso.date() });
    // The date, sentence and revision must all be given, so the breakdown belongs to the sentence
    // the phone was shown and not simply to today's.
    const sentence = world.content.daily.shownOn(asked.date, asked.sentence_id, asked.revision_id);
    return ok(c, inSnakeCase(decompositionOf(media, sentence)));
  });

  app.get(`${CONTENT}/knowledge/:id`, (c) => {
    const { content } = world;
    return ok(c, knowledgeOf(content.materials, content.published(c.req.param('id'))));
  });

  app.get(`${CONTENT}/knowledge/:id/decomposition`, (c) => {
    const material = world.content.published(c.req.param('id'));
    const { courseId, lessonId, revisionId } = c.req.query();
    // The result is not used. The lookup serves only to fail when the lesson, or its place in the
    // given course, does not exist.
    if (lessonId) world.content.courses.lesson(lessonId, courseId);
    // A revision is optional, but one that is named must be the current one. The phone gets
    // NOT_FOUND instead of a breakdown that does not fit the text it holds.
    if (revisionId && revisionId !== revisionOf(material)) {
      throw new Failure('NOT_FOUND', 'No such revision.');
    }
    return ok(c, decompositionOf(media, material));
  });

  app.get(`${CONTENT}/dictionary/search`, (c) => {
    const { materials } = world.content;
    // The search text is trimmed before its length is checked, so a query of blanks counts as
    // empty and is refused.
    const { q, direction } = queryOf(c, {
      q: z.string().trim().min(1).max(256),
      direction: z.enum(['zh_lo', 'lo_zh']),
    });
    // Only the words on the page are expanded into entries.
    const page = snakePage(c, searchWords(materials, direction, q));
    return ok(c, { ...page, items: page.items.map((word) => entryOf(materials, word)) });
  });

  app.get(`${CONTENT}/dictionary/entries/:id`, (c) => {
    const { materials } = world.content;
    const word = headwordOf(materials, c.req.param('id'));
    if (!word) throw new Failure('NOT_FOUND', 'No such entry.');
    return ok(c, entryOf(materials, word));
  });

  app.get(`${CONTENT}/courses`, (c) => {
    const asked = queryOf(c, {
      learningLanguage: language.optional(),
      category: z.string().optional(),
    });
    // The number given to summaryOf is the place in the filtered list, counted from 1. With
    // courses zh, lo, zh and a filter on lo, the second course gets number 1.
    const items = world.content.courses.published
      .filter((course) => !asked.learningLanguage || course.language === asked.learningLanguage)
      .filter((course) => !asked.category || course.category === asked.category)
      .map((course, index) => summaryOf(media, course, index + 1));
    return ok(c, { items });
  });

  app.get(`${CONTENT}/courses/:id/structure`, (c) => {
    const course = world.content.courses.course(c.req.param('id'));
    // Guests may read the outline, so the caller is resolved only if the course has stages and the
    // request carries an authorization header. Calling callerOf without that test would demand a
    // login from everyone.
    const caller = course.stages && c.req.header('authorization') ? callerOf(backend, c) : null;
    const recent = caller && world.learning.of(caller.account).progress.resume(course);
    // For a guest, or a learner without a recent position, the lesson id is undefined and the
    // outline is built without one.
    return ok(c, outlineOf(media, course, recent?.recentPosition?.lessonId));
  });

  app.get(`${CONTENT}/lessons/:id/content`, (c) => {
    const lesson = world.content.courses.lesson(c.req.param('id'), c.req.query('courseId'));
    // The flag is tested after the lookup, so an unknown lesson fails there first. The switch
    // content/forbid-lesson sets this same flag.
    if (lesson.lesson.forbidden) throw new Failure('FORBIDDEN', 'This lesson is closed.');
    return ok(c, documentOf(media, lesson));
  });

  app.get(`${CONTENT}/pinyin`, (c) => {
    const { pinyin } = world.content;
    const { group, q, cursor } = queryOf(c, {
      group: z.enum(['initial', 'final', 'tone']),
      q: z.string().max(256).default(''),
      cursor: z.string().optional(),
    });
    // The page size is fixed here and cannot be chosen by the phone. An absent q has become an
    // empty string by now, so lookUp gets text in any case.
    const page = camelPage({ cursor, limit: PINYIN_PAGE }, pinyin.lookUp(group, q));
    return ok(c, { ...page, items: page.items.map((material) => pinyin.lookupItem(material)) });
  });

  app.get(`${CONTENT}/pinyin-table/finals`, (c) => ok(c, { items: world.content.pinyin.finals() }));

  app.get(`${CONTENT}/pinyin-table/finals/:id`, (c) =>
    ok(c, world.content.pinyin.detail(c.req.param('id'))),
  );

  // Goes through all courses, not just the published ones, and gives the lesson ids that the
  // switches below ask for.
  addReading(app, 'content/courses', () =>
    world.content.courses.all.map(({ key, id, lessons }) => ({
      key,
      id,
      lessons: lessons.map((lesson) => lesson.id),
    })),
  );
  addSwitch(app, 'content/empty-day', z.strictObject({ empty: z.boolean() }), ({ empty }) =>
    world.content.daily.leaveTodayEmpty(empty),
  );
  addSwitch(app, 'content/revise-sentence', z.strictObject({ language }), (body) =>
    world.content.daily.revise(body.language),
  );
  addSwitch(
    app,
    'content/revise-lesson',
    z.strictObject({ lessonId: z.guid(), without: z.guid().optional() }),
    ({ lessonId, without }) => world.content.courses.revise(lessonId, without),
  );
  // Forbidden defaults to true, so a body with only the lesson's id closes it, and false opens it
  // again.
  addSwitch(
    app,
    'content/forbid-lesson',
    z.strictObject({ lessonId: z.guid(), forbidden: z.boolean().default(true) }),
    ({ lessonId, forbidden }) => {
      world.content.courses.lesson(lessonId).lesson.forbidden = forbidden;
    },
  );
  addSwitch(app, 'content/revise-exercise', z.strictObject({ exerciseId: z.guid() }), (body) =>
    reviseExercise(world.content.courses.exercise(body.exerciseId)),
  );
  addSwitch(
    app,
    'content/withdraw-course',
    z.strictObject({ course: z.string(), withdrawn: z.boolean().default(true) }),
    ({ course, withdrawn }) => {
      // The course is found through named, not by the id that the phone's routes use. Withdrawn
      // defaults to true.
      world.content.courses.named(course).withdrawn = withdrawn;
    },
  );
}

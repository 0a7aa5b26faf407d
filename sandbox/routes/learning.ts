/*
 * Serves what an account has learned, saved and searched, and where it stands in its courses.
 * Handlers first find the caller's own state through `learner`, then check the query or body, and
 * hand the work to that state's bookmarks, study, history or progress. Lesson commands share
 * `recordOf`, which adds the lesson to the checked body. A switch at the end reaches the same
 * study state by account instead of by request.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import { bodyOf, checked, Failure, ok } from '../answers';
import { accountOf, type Backend, callerOf, type Routes } from '../backend';
import { addSwitch } from '../control';
import { camelPage } from '../paging';
import { inSnakeCase } from '../world/content/wire';
import { bookmarkOnWire, CATEGORIES } from '../world/learning/bookmarks';

const LEARNING = '/api/v1/learning';

const outcome = z.enum(['again', 'hard', 'good', 'easy']);
/**
 * `extend` keeps the strictness, so the three lesson shapes refuse unknown fields, and a position
 * must carry all that a completion does.
 */
const start = z.strictObject({ courseId: z.guid(), sessionId: z.guid() });
const completion = start.extend({ revisionId: z.guid(), sequence: z.int().positive() });
const position = completion.extend({
  sectionId: z.string().min(1),
  itemId: z.string().nullable(),
  reachedEnd: z.boolean(),
});
/**
 * Trimming runs before the length checks: a text of spaces is refused, and the 256 characters are
 * counted without the outer spaces. The two ids may be null but must be sent.
 */
const search = z.strictObject({
  queryText: z.string().trim().min(1).max(256),
  selectedContentId: z.guid().nullable(),
  selectedEntryId: z.guid().nullable(),
});
const rating = z.strictObject({
  contentId: z.guid(),
  outcome,
  expectedUpdatedAt: z.string().nullable(),
});

/**
 * A missing language is refused like a wrong one, as the enum is not optional.
 */
const languageOf = (c: Context) => checked(z.enum(['zh', 'lo']), c.req.query('language'));

/** An account's own learning: bookmarks, today's cards, searches and its way through courses. */
export function learningRoutes(app: Routes, backend: Backend): void {
  const { world, media, now } = backend;
  const learner = (c: Context) => world.learning.of(callerOf(backend, c).account);

  app.get(`${LEARNING}/bookmarks`, (c) => {
    const { bookmarks } = learner(c);
    const category = checked(z.enum(CATEGORIES).optional(), c.req.query('category'));
    const found = bookmarks.list(c.req.query('q'), category);
    // The negated time gives newer bookmarks the smaller key: times 100 and 200 become -100 and
    // -200. The content id separates bookmarks made at the same moment.
    const page = camelPage(c, found, ({ at, contentId }) => [-at, contentId]);
    const items = page.items.map((bookmark) => bookmarkOnWire(media, bookmark));
    // `items` follows the spread so that the wire form replaces the raw bookmarks. `total` counts
    // all matches, not just this page.
    return ok(c, { ...page, items, total: found.length });
  });

  app.get(`${LEARNING}/bookmarks/summary`, (c) => {
    const { bookmarks, study } = learner(c);
    const language = languageOf(c);
    const bookTotal = bookmarks.wordbook(language).length;
    return ok(c, { language, bookTotal, learnedTotal: study.learnedTotal(language) });
  });

  app.post(`${LEARNING}/bookmarks/resolve`, async (c) => {
    const { bookmarks } = learner(c);
    // At most 100 ids. The answer keeps their order and repeats duplicates; an empty list gives
    // empty items.
    const body = await bodyOf(c, z.strictObject({ contentIds: z.array(z.guid()).max(100) }));
    const items = body.contentIds.map((id) => ({ contentId: id, bookmarked: bookmarks.has(id) }));
    return ok(c, { items });
  });

  // The content is looked up as published first, and the id of what was found is stored, not the
  // raw parameter.
  app.post(`${LEARNING}/bookmarks/:id`, (c) =>
    ok(c, learner(c).bookmarks.add(world.content.published(c.req.param('id')).id, now())),
  );

  // Unlike adding, this does not look the content up, so removal does not depend on its still
  // being published.
  app.post(`${LEARNING}/bookmarks/:id/delete`, (c) =>
    ok(c, learner(c).bookmarks.remove(c.req.param('id'))),
  );

  app.get(`${LEARNING}/today`, (c) =>
    ok(c, inSnakeCase(learner(c).study.deck(media, languageOf(c), now()))),
  );

  app.post(`${LEARNING}/today/results`, async (c) =>
    ok(c, inSnakeCase(learner(c).study.submit(await bodyOf(c, rating), now()))),
  );

  app.get(`${LEARNING}/dictionary/history`, (c) => {
    const { history } = learner(c);
    // The serial is negated so that later searches get the smaller key.
    const page = camelPage(c, history.searches, ({ serial }) => [-serial]);
    return ok(c, { ...page, items: page.items.map((one) => history.onWire(one)) });
  });

  app.post(`${LEARNING}/dictionary/history`, async (c) =>
    ok(c, learner(c).history.record(await bodyOf(c, search), now())),
  );

  app.post(`${LEARNING}/dictionary/history/clear`, (c) => ok(c, learner(c).history.clear()));

  app.get(`${LEARNING}/recent-course`, (c) => ok(c, learner(c).progress.recent(languageOf(c))));

  app.get(`${LEARNING}/courses/:id/resume`, (c) =>
    ok(c, learner(c).progress.resume(world.content.courses.course(c.req.param('id')))),
  );

  app.get(`${LEARNING}/courses/:id/progress`, (c) =>
    ok(c, learner(c).progress.summary(world.content.courses.course(c.req.param('id')))),
  );

  /** A record about a lesson, with the caller's progress and the lesson that it names. */
  async function recordOf<Body extends { courseId: string }>(c: Context, schema: z.ZodType<Body>) {
    // The caller is settled before the body is read, as in the other handlers.
    const { progress } = learner(c);
    const body = await bodyOf(c, schema);
    // The lesson comes from the path and its course from the body, and both go into one lookup.
    // The fallback is for the type: this general context does not know that the route has an `id`.
    const lesson = world.content.courses.lesson(c.req.param('id') ?? '', body.courseId);
    return { progress, lesson, body };
  }

  app.post(`${LEARNING}/lessons/:id/start`, async (c) => {
    const { progress, lesson, body } = await recordOf(c, start);
    return ok(c, progress.start(lesson, body.sessionId));
  });

  app.post(`${LEARNING}/lessons/:id/progress`, async (c) => {
    const { progress, lesson, body } = await recordOf(c, position);
    return ok(c, progress.move(lesson, body));
  });

  app.post(`${LEARNING}/lessons/:id/complete`, async (c) => {
    const { progress, lesson, body } = await recordOf(c, completion);
    return ok(c, progress.complete(lesson, body));
  });

  // Another phone rates the card that lies on top.
  addSwitch(
    app,
    'learning/rate',
    z.strictObject({ who: z.string(), outcome: outcome.default('good') }),
    (body) => {
      const account = accountOf(backend, body.who);
      const { study } = world.learning.of(account);
      // No request names a language here, so the deck is that of the language the account learns.
      const [card] = study.deck(media, account.learns, now()).items;
      if (!card) throw new Failure('NOT_FOUND', 'The deck is empty.');
      // The card from the deck supplies the other fields, so the rating is based on its current
      // state; only the outcome comes from the switch.
      return study.submit({ ...card, outcome: body.outcome }, now());
    },
  );
}

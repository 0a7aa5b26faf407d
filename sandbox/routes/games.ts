/*
 * Serves the learning games: preferences, library, courses, lessons and attempts. Reads go
 * straight to the learner of the calling account. Writes carry a requestId and pass through once,
 * which hands the work to replays as a function; those that act on an attempt go through changing,
 * which also renders it. The schemas build on each other, so a field added to write reaches every
 * command on an attempt.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import { bodyOf, checked, ok } from '../answers';
import { type Backend, callerOf, type Routes } from '../backend';
import { addSwitch } from '../control';
import type { Attempt } from '../world/games/Attempt';
import type { Learner } from '../world/games/Learner';

const GAMES = '/api/v1/learning/games';

const id = z.string().min(1);
const pair = { leftId: id, rightId: id };
/**
 * The type decides which fields are allowed. Handwriting carries no strokes, only the statement
 * that it was practiced, and false is refused.
 */
const answer = z.discriminatedUnion('type', [
  z.strictObject({ type: z.literal('choice'), optionId: id }),
  z.strictObject({ type: z.literal('pair'), ...pair }),
  z.strictObject({ type: z.literal('pairs'), pairs: z.array(z.strictObject(pair)) }),
  z.strictObject({ type: z.literal('tokens'), tokenIds: z.array(id).min(1) }),
  z.strictObject({ type: z.literal('text'), text: z.string() }),
  z.strictObject({ type: z.literal('handwriting'), practiced: z.literal(true) }),
]);
/**
 * The base of the commands that concern a question. Extending it keeps it strict, so extra keys
 * are still refused.
 */
const asking = z.strictObject({ questionId: id });
const command = z.discriminatedUnion('kind', [
  z.strictObject({ kind: z.literal('learn'), knowledgeId: id }),
  z.strictObject({ kind: z.literal('learn_group'), groupId: id }),
  z.strictObject({ kind: z.enum(['continue', 'retry_knowledge']) }),
  asking.extend({ kind: z.literal('answer'), answer }),
  asking.extend({ kind: z.literal('skip_question_kind'), questionKind: id }),
  asking.extend({ kind: z.literal('open_review'), knowledgeIds: z.array(id) }),
  asking.extend({ kind: z.enum(['close_review', 'listen_cloze', 'show_transcript']) }),
  asking.extend({ kind: z.literal('lookup_word'), knowledgeId: id }),
  asking.extend({ kind: z.literal('hint_next_character'), text: z.string() }),
]);
/**
 * The body holds the protocol version as the number 2, while the query check below compares text.
 */
const write = z.strictObject({ protocolVersion: z.literal(2), requestId: z.guid() });
const start = write.extend({ courseId: id, mode: id, questionKind: id.optional() });
/**
 * Changes to an existing attempt must name the version they expect. Starting a lesson has no
 * attempt yet, so start does without it.
 */
const versioned = write.extend({ expectedVersion: z.int() });
const preferences = z.strictObject({
  requestId: z.guid(),
  onboarded: z.boolean(),
  spelling: z.boolean(),
  handwriting: z.boolean(),
  listeningMix: z.boolean(),
});

export function gameRoutes(app: Routes, backend: Backend): void {
  const { world, replays } = backend;
  const caller = (c: Context) => callerOf(backend, c).account;
  const learner = (c: Context) => world.games.of(caller(c));
  // Called for its refusal alone: a missing or different version fails, and the returned value is
  // not used.
  const checkProtocol = (c: Context) => checked(z.literal('2'), c.req.query('protocolVersion'));

  // The key contains the account id, so equal request ids of two accounts do not meet. The path
  // and the body go along as a second value, which tells apart requests that share a key but ask
  // for different things.
  const once = (c: Context, body: { requestId: string }, work: () => unknown) =>
    ok(c, replays.once([caller(c).id, 'games', body.requestId], [c.req.path, body], work));

  // The attempt is turned into its view inside the work, so replays receives the finished answer
  // and not the live attempt.
  const changing = (c: Context, body: { requestId: string }, work: (own: Learner) => Attempt) =>
    once(c, body, () => learner(c).view(work(learner(c))));

  app.get(`${GAMES}/preferences`, (c) => ok(c, learner(c).preferences));

  app.post(`${GAMES}/preferences`, async (c) => {
    const own = learner(c);
    const body = await bodyOf(c, preferences);
    // The requestId is left out of what is stored, but the whole body still goes to once, which
    // needs it for the key.
    const { requestId: _key, ...chosen } = body;
    return once(c, body, () => {
      // recognition is always on. The strict schema refuses it in the body, so a client cannot
      // switch it off.
      own.preferences = { ...chosen, recognition: true };
      return own.preferences;
    });
  });

  app.get(`${GAMES}/library`, (c) =>
    ok(c, { items: world.games.library(caller(c), c.req.query()) }),
  );

  app.get(`${GAMES}/courses`, (c) => {
    checkProtocol(c);
    return ok(c, { protocolVersion: 2, items: world.games.courses(caller(c)) });
  });

  app.get(`${GAMES}/lessons/:id`, (c) => {
    checkProtocol(c);
    // courseId is required although it comes from the query: a missing or empty one fails the
    // check on id.
    const stock = world.games.stock(
      caller(c),
      checked(id, c.req.query('courseId')),
      c.req.param('id'),
    );
    return ok(c, learner(c).lesson(stock));
  });

  app.post(`${GAMES}/lessons/:id/start`, async (c) => {
    const body = await bodyOf(c, start);
    // The stock is looked up inside the work, so that happens only when the work is actually run.
    return changing(c, body, (own) =>
      own.start(
        world.games.stock(caller(c), body.courseId, c.req.param('id')),
        body.mode,
        body.questionKind,
      ),
    );
  });

  app.get(`${GAMES}/attempts/:id`, (c) => {
    checkProtocol(c);
    const own = learner(c);
    // Reading an attempt changes nothing through once and therefore needs no requestId.
    return ok(c, own.view(own.attempt(c.req.param('id'))));
  });

  app.post(`${GAMES}/attempts/:id/restart`, async (c) => {
    const body = await bodyOf(c, versioned);
    return changing(c, body, (own) => own.restart(c.req.param('id'), body.expectedVersion));
  });

  app.post(`${GAMES}/attempts/:id/commands`, async (c) => {
    // The command is added to the versioned base here, so one parse checks the version, the
    // requestId and the command's own fields together.
    const body = await bodyOf(c, versioned.extend({ command }));
    return changing(c, body, (own) =>
      own.command(c.req.param('id'), body.expectedVersion, body.command),
    );
  });

  addSwitch(
    app,
    'games/layout',
    z.object({ layout: z.enum(['staged', 'flat', 'long']) }),
    ({ layout }) => {
      world.games.layout = layout;
    },
  );
}

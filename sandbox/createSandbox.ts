/*
 * Builds a backend in memory and answers requests to it without a network. A request passes
 * `handle`, which dates the answer, then `answer`, which applies the switches and logs the call,
 * and then the Hono app, where due appointments are settled and repeated keys replayed before a
 * route runs. The clock, media and replays are single objects shared by the world and the routes,
 * so moving the clock is felt everywhere at once.
 */
import { Hono } from 'hono';
import { Failure, refuse, requestId } from './answers';
import type { Backend } from './backend';
import { Clock } from './clock';
import { Codes } from './codes';
import { controlRoutes } from './control';
import { IdempotentAnswers, Replays } from './idempotency';
import { Media } from './media/Media';
import { families } from './routes/families';
import { Sessions } from './sessions';
import { type CallRule, Switches, withoutSecrets } from './switches';
import { createWorld } from './world/world';

export interface Sandbox extends Backend {
  /** Answers a request as the backend would. A lost answer is `Response.error()`. */
  handle(request: Request): Promise<Response>;
}

const wait = (ms: number) => new Promise((done) => setTimeout(done, ms));

export function createSandbox(options: { now?: () => number } = {}): Sandbox {
  const clock = new Clock(options.now);
  // `now` is an arrow function bound to its clock, so it can be handed around alone and still
  // follows every `advance`.
  const { now } = clock;
  const ground = { clock, media: new Media(clock), replays: new Replays() };
  const backend: Backend = {
    ...ground,
    world: createWorld(ground),
    sessions: new Sessions(now),
    switches: new Switches(),
    codes: new Codes(now),
    now,
  };
  const idempotent = new IdempotentAnswers();
  const app = new Hono();

  app.onError((error, c) => {
    if (error instanceof Failure) return refuse(c, error);
    console.error(error);
    return refuse(c, new Failure('INTERNAL_ERROR', error.message));
  });
  app.notFound((c) => refuse(c, new Failure('NOT_FOUND', `Nothing lives at ${c.req.path}`)));

  // Hono runs handlers in the order of their registration, so this has to stand before the routes;
  // otherwise they would answer from a state in which due changes are still missing.
  app.use((_, next) => {
    clock.settle();
    return next();
  });
  app.use('/api/*', async (c, next) => {
    const key = c.req.header('idempotency-key');
    if (c.req.method !== 'POST' || !key) return next();
    const request = {
      scope: `${accountOf(c.req.header('authorization'))} ${c.req.path} ${key}`,
      body: await c.req.raw.clone().text(),
      id: requestId(c),
    };
    // For a repeat that is answered from memory `next` is not called, so the route does its work
    // only once.
    c.res = await idempotent.replay(request, async () => {
      await next();
      return c.res;
    });
  });
  for (const family of families) family(app, backend);
  controlRoutes(app, backend);

  /** A key belongs to its account and outlives the token; a bad token is the handler's to refuse. */
  function accountOf(authorization: string | undefined): string {
    try {
      return backend.sessions.verify(authorization).accountId;
    } catch {
      return '';
    }
  }

  async function handle(request: Request): Promise<Response> {
    const response = await answer(request);
    // `Response.error()` has immutable headers, and setting one would throw.
    if (response.type !== 'error') response.headers.set('date', new Date(now()).toUTCString());
    return response;
  }

  async function answer(request: Request): Promise<Response> {
    const { origin, pathname, search } = new URL(request.url);
    // The switches' own paths skip rules and log, so a rule that drops calls can't block its own
    // reset.
    if (!pathname.startsWith('/api/')) return app.fetch(request);
    const rule = backend.switches.take(request.method, pathname);
    const body = request.method === 'POST' ? await request.clone().text() : '';
    const call = backend.switches.log({
      method: request.method,
      path: pathname,
      query: search,
      status: null,
      at: now(),
      idempotencyKey: request.headers.get('idempotency-key'),
      body: withoutSecrets(parse(body)),
    });
    if (rule?.delayMs) await wait(rule.delayMs);
    ground.media.origin = origin;
    const response =
      rule?.drop === 'before'
        ? Response.error()
        : rule?.answer
          ? prepared(request, rule.answer)
          : await app.fetch(request);
    // A call dropped before the backend is logged with status 0, that of `Response.error()`. One
    // dropped after it keeps the real status, for the work was done and only the answer is lost.
    call.status = response.status;
    return rule?.drop === 'after' ? Response.error() : response;
  }

  return { ...backend, handle };
}

/** The answer that a test asked for, in place of the backend's own. */
function prepared(request: Request, wanted: NonNullable<CallRule['answer']>): Response {
  const id = request.headers.get('x-request-id') ?? 'sandbox';
  // The defaults build on each other from left to right: `{ status: 403 }` alone gives the code
  // and message INTERNAL_ERROR, and an empty answer gives 200 with OK.
  const { status = 200, code = status < 400 ? 'OK' : 'INTERNAL_ERROR', message = code } = wanted;
  const headers: Record<string, string> = { 'x-request-id': id };
  if (wanted.retryAfterSeconds !== undefined) {
    headers['retry-after'] = String(wanted.retryAfterSeconds);
  }
  const { data = null, reason } = wanted;
  const error = code === 'OK' ? {} : { error: { message, details: reason ? { reason } : {} } };
  const envelope = { code, request_id: id, data, message, ...error };
  return Response.json(envelope, { status, headers });
}

/**
 * Must not throw, since it only feeds the log: an empty body becomes null, and text that is not
 * JSON stays as it is.
 */
function parse(text: string): unknown {
  if (!text) return null;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

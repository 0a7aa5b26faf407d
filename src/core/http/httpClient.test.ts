/*
 * Runs httpClient against backends given as functions and checks what callers, the session's owner
 * and the request counters get to see. answer() connects the backends and records each request in
 * received; signIn() registers auth callbacks over a plain session object that tests read, or
 * change in the middle of a request; failureOf() turns a rejection into a value to compare. After
 * each test the backend is disconnected and received emptied, but a registration stays until its
 * leave function is called, so tests that sign in must end by leaving.
 */
import type { AppError } from '../errors/appError';
import { setLogLevel } from '../logging/logger';
import { type AuthCallbacks, registerAuthCallbacks } from './authCallbacks';
import { type HttpRequestOptions, httpClient } from './httpClient';
import { preloadRuntime } from './preloadRuntime';
import { createRequestId } from './requestId';
import { connectTestBackend, type TestBackend } from './testing';

let received: Request[] = [];
/**
 * Does nothing at first, so that afterEach can call it after a test that connected no backend.
 */
let disconnect = () => {};

// Many tests provoke rejections, which the client logs as warnings.
beforeAll(() => setLogLevel('error'));
afterEach(() => {
  disconnect();
  received = [];
  // A request that ends without finishing its transfer would stay counted; checking here makes the
  // test that caused it fail.
  expect(preloadRuntime.foregroundRequests()).toBe(0);
});

/** Answers the requests one after the other; the last answer stays. */
function answer(...answers: TestBackend[]): void {
  disconnect = connectTestBackend((request) => {
    received.push(request);
    // The request is already in received, so the first has length 1 and takes index 0. With two
    // answers a third request gets min(3, 2) - 1 = 1, the last one again.
    const next = answers[Math.min(received.length, answers.length) - 1];
    if (!next) throw new Error('no answer');
    return next(request);
  });
}

/**
 * Gives a function and not a Response, because a body can be read only once and the last answer
 * may serve several requests.
 */
const json =
  (status: number, body: unknown, headers: Record<string, string> = {}): TestBackend =>
  () =>
    Response.json(body, { status, headers });

const ok = json(200, { code: 'OK', request_id: 'srv', data: 1 });
const refused = (code: string, status = 401) => json(status, { code, request_id: 'srv' });

/**
 * Both handlers go into one then: the error thrown on an unexpected success is not caught by the
 * second handler, so it fails the test instead of passing for the failure.
 */
async function failureOf(options: Partial<HttpRequestOptions> = {}): Promise<AppError> {
  return httpClient.request({ path: '/x', requestId: 'sent', ...options }).then(
    () => {
      throw new Error('should have failed');
    },
    (error) => error,
  );
}

/** A signed-in session whose refresh gives the next token. */
function signIn(changes: Partial<AuthCallbacks> = {}) {
  const session = { generation: 1, token: 1, refreshes: 0, ended: [] as (string | null)[] };
  const leave = registerAuthCallbacks({
    accessTokenProvider: async () => `t${session.token}`,
    recovery: async () => {
      // The provider reads the token anew for each attempt, so the second one carries 't2' after
      // this.
      session.refreshes += 1;
      session.token += 1;
      return true;
    },
    version: () => session.generation,
    unauthorized: (error) => session.ended.push(error.code),
    ...changes,
  });
  // Object.assign returns the same object that the callbacks close over; with a copy, a test that
  // raises generation would change nothing for the client.
  return Object.assign(session, { leave });
}

describe('answers', () => {
  // Data that is null counts as data, but an envelope without that member is handed on whole. The
  // id comes from the envelope, else from the header, else it is the one sent.
  test.each<[string, TestBackend, unknown, string]>([
    ['an envelope', json(200, { code: 'OK', request_id: 'srv', data: null }), null, 'srv'],
    ['an envelope without data', json(200, { code: 'OK' }), { code: 'OK' }, 'sent'],
    ['a plain list', json(200, [1], { 'X-Request-Id': 'head' }), [1], 'head'],
    ['no body', () => new Response(null, { status: 204 }), null, 'sent'],
  ])('%s', async (_name, backend, data, requestId) => {
    answer(backend);
    const response = await httpClient.get('/x', { requestId: 'sent' });
    expect(response).toMatchObject({ data, requestId });
  });

  // Each row names only the fields it is about. The same HTML is a server failure with status 502
  // but a network failure with 200, where the backend's own answer never arrived.
  test.each<[string, TestBackend, Partial<AppError> & { retryAfterSeconds?: number | null }]>([
    [
      'the code wins over a status of success',
      json(200, { code: ' OTP_INVALID ' }),
      { name: 'ValidationError', status: 200, code: 'OTP_INVALID', requestId: 'sent' },
    ],
    [
      'the code wins over a status of failure',
      json(500, { code: 'CONFLICT', error: { message: 'm' } }),
      { kind: 'conflict', message: 'm' },
    ],
    [
      'an unknown code leaves it to the status',
      json(404, { code: 'toString', trace_id: 't' }),
      { kind: 'not_found', requestId: 't' },
    ],
    [
      'a proxy page',
      () => new Response('<html>', { status: 502 }),
      {
        kind: 'server',
        code: 'HTTP_502',
        details: '<html>',
        message: '服务暂时不可用，请稍后重试。',
      },
    ],
    ['a Wi-Fi sign-in page', () => new Response('<html>'), { kind: 'network' }],
    ['half an answer', () => new Response('{"code":"OK","data":{"it'), { kind: 'network' }],
    ['nothing of an answer', () => new Response(''), { kind: 'network' }],
    [
      'a wait',
      json(429, {}, { 'Retry-After': '120' }),
      { kind: 'rate_limit', retryAfterSeconds: 120 },
    ],
    ['no wait', json(429, {}, { 'Retry-After': '0' }), { retryAfterSeconds: 0 }],
    ['an empty wait', json(429, {}, { 'Retry-After': '' }), { retryAfterSeconds: null }],
    [
      'a date',
      json(429, {}, { 'Retry-After': 'Wed, 21 Oct 2026 07:28:00 GMT' }),
      { retryAfterSeconds: null },
    ],
    ['a negative wait', json(429, {}, { 'Retry-After': '-1' }), { retryAfterSeconds: null }],
  ])('failure: %s', async (_name, backend, expected) => {
    answer(backend);
    expect(await failureOf()).toMatchObject(expected);
  });

  // The strict check comes before the status is looked at, so even a 502 page counts as a wrong
  // shape. The raw JSON is 1,048,576 letters and two quotes, two bytes over the limit; readBody
  // reports that without a status, hence null.
  test.each<[string, TestBackend, Partial<HttpRequestOptions>, number | null]>([
    ['a proxy page', () => new Response('<html>', { status: 502 }), { strictEnvelope: true }, 502],
    ['no data', json(200, { code: 'OK', request_id: 'r' }), { strictEnvelope: true }, 200],
    ['no request id', json(200, { code: 'OK', data: 1 }), { strictEnvelope: true }, 200],
    ['refused data', ok, { validate: (data) => data === 2 }, 200],
    ['raw JSON above 1 MiB', json(200, 'x'.repeat(2 ** 20)), { responseType: 'arraybuffer' }, null],
  ])('refuses the shape of %s', async (_name, backend, options, status) => {
    answer(backend);
    expect(await failureOf(options)).toMatchObject({ code: 'INVALID_RESPONSE_SHAPE', status });
  });

  test('reads an envelope out of raw bytes and leaves other bytes alone', async () => {
    // The second response has no JSON content type, which is what keeps its bytes from being
    // parsed.
    answer(ok, () => new Response(new Uint8Array([1, 2])));
    const raw = { path: '/x', responseType: 'arraybuffer' } as const;
    expect((await httpClient.request(raw)).data).toBe(1);
    expect(new Uint8Array((await httpClient.request<ArrayBuffer>(raw)).data)).toHaveLength(2);
  });
});

describe('requests', () => {
  test('carry query, body and headers', async () => {
    answer(ok);
    await httpClient.post(
      '/a%2Fb',
      { name: 'ລາວ' },
      {
        query: { none: null, empty: '', zero: 0, no: false, text: 'ກ &\uD83D' },
        headers: { Authorization: 'Basic x', 'X-Request-Id': 'callers' },
        requestId: 'sent',
        skipAuth: true,
      },
    );
    const [request] = received;
    // Null and empty values are left out while 0 and false stay, the path's %2F is not encoded
    // twice, and the half emoji becomes the replacement character, %EF%BF%BD.
    expect(request?.url).toBe(
      'http://backend.test/a%2Fb?zero=0&no=false&text=%E0%BA%81%20%26%EF%BF%BD',
    );
    expect(await request?.json()).toEqual({ name: 'ລາວ' });
    // The request id is set after the caller's headers and so replaces 'callers'. The caller's
    // Authorization survives because skipAuth leaves no token to write over it.
    expect(Object.fromEntries(request?.headers ?? [])).toMatchObject({
      accept: 'application/json',
      authorization: 'Basic x',
      'cache-control': 'no-store',
      'content-type': 'application/json',
      'x-request-id': 'sent',
    });
  });

  test('are refused before anything is sent', async () => {
    answer(ok);
    // The cast gets PUT past the type checker, to reach the check at run time.
    await expect(httpClient.request({ path: '/x', method: 'PUT' as 'POST' })).rejects.toThrow(
      TypeError,
    );
    delete process.env.EXPO_PUBLIC_API_URL;
    expect(await failureOf()).toMatchObject({ name: 'ConfigurationError', code: null });
    expect(received).toHaveLength(0);
  });

  test.each<[string, boolean, number]>([
    ['GET', false, 0],
    ['POST', false, 1],
    ['POST', true, 0],
  ])('%s with background %p count as %p actions', async (method, background, actions) => {
    const counted: number[] = [];
    answer((request) => {
      // Read while the request is under way, since the count of requests is back at 0 once it has
      // ended.
      counted.push(preloadRuntime.foregroundRequests(), preloadRuntime.foregroundActions());
      return ok(request);
    });
    await httpClient.request({ path: '/x', method: method as 'GET' | 'POST', background });
    expect(counted).toEqual([1, actions]);
  });

  test('end when cancelled, out of time or out of reach', async () => {
    // This answer never settles, so only the signal or the time limit can end the requests below.
    answer(() => new Promise(() => {}));
    const controller = new AbortController();
    const cancelled = failureOf({ signal: controller.signal });
    // By now send has got only to its first wait, the token, so the signal is already aborted when
    // the transport receives it.
    controller.abort();
    expect(await cancelled).toMatchObject({
      kind: 'timeout',
      code: 'ABORTED',
      message: '请求已取消。',
    });
    expect(await failureOf({ signal: controller.signal })).toMatchObject({ code: 'ABORTED' });
    expect(await failureOf({ timeoutMs: 5 })).toMatchObject({ kind: 'timeout', code: null });
    // answer() overwrites disconnect, so the first backend must be disconnected before the next
    // one is connected.
    disconnect();
    answer(() => Promise.reject(new TypeError('fetch failed')));
    expect(await failureOf()).toMatchObject({ kind: 'network', status: null, requestId: 'sent' });
  });
});

describe('sessions', () => {
  test('a refused token is renewed once and the request sent again', async () => {
    const session = signIn();
    answer(refused('TOKEN_EXPIRED'), ok);
    expect((await httpClient.get('/x')).data).toBe(1);
    expect(received.map((request) => request.headers.get('authorization'))).toEqual([
      'Bearer t1',
      'Bearer t2',
    ]);
    const ids = received.map((request) => request.headers.get('x-request-id'));
    // Without a requestId in the options each attempt makes its own.
    expect(new Set(ids).size).toBe(2);
    expect(session.ended).toEqual([]);
    session.leave();
  });

  // The last two columns are the number of renewals and the codes reported to the owner. A token
  // refused twice is renewed once, because the second attempt may not recover, and is then
  // reported once. A revoked session is reported without a renewal; a closed account is no auth
  // failure, but its code is on the list of lost accounts.
  test.each<[string, TestBackend, Partial<HttpRequestOptions>, number, string[]]>([
    ['a token refused twice', refused('TOKEN_EXPIRED'), {}, 1, ['TOKEN_EXPIRED']],
    ['a revoked session', refused('SESSION_REVOKED'), {}, 0, ['SESSION_REVOKED']],
    ['a closed account', refused('ACCOUNT_CLOSED', 403), {}, 0, ['ACCOUNT_CLOSED']],
    ['a missing right', refused('FORBIDDEN', 403), {}, 0, []],
    [
      'a wrong password in a form',
      refused('INVALID_CREDENTIAL'),
      { credentialErrorsAreLocal: true },
      0,
      [],
    ],
    ['a request outside the session', refused('TOKEN_EXPIRED'), { skipAuth: true }, 0, []],
  ])('%s', async (_name, backend, options, refreshes, ended) => {
    const session = signIn();
    answer(backend);
    await failureOf(options);
    expect([session.refreshes, session.ended]).toEqual([refreshes, ended]);
    session.leave();
  });

  test('a long body is not sent when its session ends while it is written', async () => {
    const session = signIn();
    answer(ok);
    // The timer can fire only when the writing of the long body gives way to the event loop. The
    // token has been read by then, so it is the check after the writing that stops the request.
    setTimeout(() => {
      session.generation += 1;
    }, 0);
    await failureOf({ method: 'POST', body: { base64: 'A'.repeat(2_000_000) } });
    expect(received).toEqual([]);
    session.leave();
  });

  test('without a token nothing is renewed', async () => {
    // Recovery needs the refused token, so without one the failure goes straight to the owner.
    const session = signIn({ accessTokenProvider: () => null });
    answer(refused('UNAUTHENTICATED'));
    await failureOf();
    expect([session.refreshes, session.ended]).toEqual([0, ['UNAUTHENTICATED']]);
    session.leave();
  });

  test('the failure of a renewal reaches the caller', async () => {
    const lost = new Error('refresh failed');
    const session = signIn({ recovery: () => Promise.reject(lost) });
    answer(refused('TOKEN_EXPIRED'));
    // The very error that recovery rejected with, neither wrapped nor mapped to another kind.
    expect(await failureOf()).toBe(lost);
    session.leave();
  });

  describe('a result is dropped when the session is replaced', () => {
    let next = { leave: () => {}, ended: [] as (string | null)[] };
    // Signs in before it hands on the result, so the client finds another session as soon as its
    // wait ends. Both sessions have version 1; only the registration symbol tells them apart.
    const replaceSession = async <T>(result: T) => {
      next = signIn();
      return result;
    };

    // Each row replaces the session during a different wait of the client, and each wait has its
    // own check behind it.
    test.each<[string, Partial<AuthCallbacks>, TestBackend]>([
      ['while the token is read', { accessTokenProvider: () => replaceSession('t') }, ok],
      ['before a success arrives', {}, (request) => replaceSession(request).then(ok)],
      ['before a loss is noticed', {}, () => replaceSession(0).then(() => Promise.reject())],
      [
        'while the token is renewed',
        { recovery: () => replaceSession(true) },
        refused('TOKEN_EXPIRED'),
      ],
    ])('%s', async (_name, callbacks, backend) => {
      // The leave function of this session is not needed: the next registration has already taken
      // its place.
      signIn(callbacks);
      answer(backend);
      expect(await failureOf()).toMatchObject({ code: 'SESSION_SUPERSEDED', status: null });
      // The new owner must not hear of a failure that belongs to the former session.
      expect(next.ended).toEqual([]);
      next.leave();
    });
  });

  test('a new generation of the same registration replaces the session too', async () => {
    const session = signIn();
    answer((request) => {
      // The registration stays the same here, so only the version, 2 against the 1 noted at the
      // start, gives the change away.
      session.generation += 1;
      return ok(request);
    });
    expect(await failureOf()).toMatchObject({ code: 'SESSION_SUPERSEDED' });
    session.leave();
  });

  test('a lost session is reported to its own owner, whoever signs in next', async () => {
    let next = { leave: () => {}, ended: [] as (string | null)[] };
    // Keeps the version reads before the answer from replacing the session too early.
    let answered = false;
    const session = signIn({
      // The check after the answer reads the version and thereby queues the next sign-in, which
      // runs at the first wait that follows. The report must come before such a wait, or
      // next.ended would receive the code.
      version: () => {
        // The next account waits for nothing but the current work to end.
        if (answered) queueMicrotask(() => (next = signIn()));
        return 1;
      },
    });
    answer((request) => {
      answered = true;
      return refused('SESSION_REVOKED')(request);
    });
    await failureOf();
    expect([session.ended, next.ended]).toEqual([['SESSION_REVOKED'], []]);
    next.leave();
  });

  test('leaving late does not remove the next registration', async () => {
    const first = signIn();
    const second = signIn({ accessTokenProvider: () => 'second' });
    // Does nothing, as the registered symbol is now that of the second session; otherwise the
    // request below would carry no token.
    first.leave();
    answer(ok);
    await httpClient.get('/x');
    expect(received[0]?.headers.get('authorization')).toBe('Bearer second');
    second.leave();
  });
});

test('request ids are UUIDs, or unique without a generator', () => {
  expect(createRequestId()).toMatch(/^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/);
  const missing = () => {
    throw new Error('no generator');
  };
  // The ending counts fallback ids only: those made by the generator before have not moved it, so
  // the first here ends in 0001.
  const ids = [createRequestId(missing), createRequestId(missing)];
  expect(ids[0]).toMatch(/^[0-9a-f]+-[0-9a-f]{8}-0001$/);
  expect(ids[1]).toMatch(/-0002$/);
});

// For unit tests: the app's own HTTP client on one end, a sandbox of the test's own on the other.
import { registerAuthCallbacks } from '../src/core/http/authCallbacks';
import { connectTestBackend } from '../src/core/http/testing';
import { TransportError } from '../src/core/http/transport';
import { accountOf, type Who } from './backend';
import { createSandbox, type Sandbox } from './createSandbox';
import type { Account } from './world/accounts';

export interface Answer {
  /** 0, with the code "LOST", when the answer got lost on the way. */
  status: number;
  code: string;
  reason: string | undefined;
  // biome-ignore lint/suspicious/noExplicitAny: each test knows what it asked for.
  data: any;
}

export interface CallOptions {
  /** Null calls without a token; the default is whoever the app is signed in as. */
  as?: Who | null;
  /** The `Idempotency-Key`. */
  key?: string;
}

export interface Connection {
  sandbox: Sandbox;
  /** Whom the app was signed in as at first. */
  account: Account;
  /** From now on the app's requests are this person's; those under way are superseded. */
  signInAs(who: Who): Account;
  /** A request past the app: a POST when there is a body, else a GET. */
  call(path: string, body?: object, options?: CallOptions): Promise<Answer>;
  /** Fetches an address as a player or an image view would. */
  download(url: string, headers?: Record<string, string>): Promise<Response>;
}

const ORIGIN = 'http://sandbox.test';

/** 16:00 in Vientiane on the Lao New Year. */
export const TEST_TIME = Date.UTC(2026, 3, 14, 9);

let disconnect: (() => void) | undefined;

afterEach(() => {
  disconnect?.();
  disconnect = undefined;
});

/**
 * Call it in a test or in `beforeEach`; it ends with the test. With `at`, the clock stands still
 * at that time until it is advanced; without, it follows `Date.now`, as the app does.
 */
export function connectSandbox({
  as = 'manivanh',
  at,
}: {
  as?: Who;
  at?: number;
} = {}): Connection {
  disconnect?.();
  const sandbox = createSandbox(at === undefined ? {} : { now: () => at });
  const tokens = new Map<Account, { token: string; expiresAt: number }>();
  let current = accountOf(sandbox, as);
  let version = 0;

  /** Always a young one, so that moving the clock adds no refused calls to the log. */
  function tokenOf(account: Account): string {
    const known = tokens.get(account);
    if (known && known.expiresAt > sandbox.now()) return known.token;
    const { access_token: token } = sandbox.sessions.open(account.id, null);
    const { accessSeconds } = sandbox.sessions;
    tokens.set(account, { token, expiresAt: sandbox.now() + accessSeconds * 500 });
    return token;
  }

  const unplug = connectTestBackend(async (request) => {
    const response = await sandbox.handle(request);
    if (response.type === 'error') throw new TransportError('unreachable');
    return response;
  }, ORIGIN);
  const unregister = registerAuthCallbacks({
    accessTokenProvider: () => tokenOf(current),
    recovery: () => tokens.delete(current),
    version: () => version,
    unauthorized: () => {},
  });
  disconnect = () => {
    unregister();
    unplug();
  };

  return {
    sandbox,
    account: current,
    signInAs(who) {
      current = accountOf(sandbox, who);
      version += 1;
      return current;
    },
    async call(path, body, { as: who = current, key } = {}) {
      const headers = {
        ...(who && { authorization: `Bearer ${tokenOf(accountOf(sandbox, who))}` }),
        ...(key && { 'idempotency-key': key }),
      };
      const post = body && { method: 'POST', body: JSON.stringify(body) };
      const response = await sandbox.handle(new Request(ORIGIN + path, { headers, ...post }));
      if (response.type === 'error') {
        return { status: 0, code: 'LOST', reason: undefined, data: null };
      }
      const { code, data = null, error } = await response.json();
      return { status: response.status, code, reason: error?.details?.reason, data };
    },
    download: (url, headers = {}) =>
      sandbox.handle(new Request(new URL(url, ORIGIN).href, { headers })),
  };
}

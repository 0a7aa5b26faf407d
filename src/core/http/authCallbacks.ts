import { type AppError, UnknownError } from '../errors/appError';

/** How the session's owner takes part in every request. */
export interface AuthCallbacks {
  readonly accessTokenProvider: () => MaybeLater<string | null | undefined>;
  /** Told the token that was refused; answers whether a new one is there to try again with. */
  readonly recovery: (tokenSent: string) => MaybeLater<boolean>;
  /** A number that changes with every sign-in, sign-out and invalidation. */
  readonly version: () => number;
  /** Told of failures that may end the session, and of the token that the request carried. */
  readonly unauthorized: (error: AppError, tokenSent: string | null) => unknown;
}

type MaybeLater<T> = T | Promise<T>;

/** The registration and session under which a request began. */
export interface SessionBaseline {
  readonly registration: symbol | null;
  readonly version: number | undefined;
}

let callbacks: Partial<AuthCallbacks> = {};
let registration: symbol | null = null;

function install(next: Partial<AuthCallbacks>, token: symbol | null): void {
  callbacks = next;
  registration = token;
}

/** Installs the callbacks; the returned function removes them unless others took their place. */
export function registerAuthCallbacks(next: AuthCallbacks): () => void {
  const token = Symbol('auth registration');
  install(next, token);
  return () => {
    if (registration === token) install({}, null);
  };
}

export function setAccessTokenProvider(
  accessTokenProvider: AuthCallbacks['accessTokenProvider'],
): void {
  install({ ...callbacks, accessTokenProvider }, null);
}

export function setAuthRecovery(
  recovery: AuthCallbacks['recovery'],
  version?: AuthCallbacks['version'],
): void {
  const { version: _replaced, ...others } = callbacks;
  install({ ...others, recovery, ...(version && { version }) }, null);
}

export function setUnauthorizedListener(unauthorized: AuthCallbacks['unauthorized']): void {
  install({ ...callbacks, unauthorized }, null);
}

export function authCallbacks(): Partial<AuthCallbacks> {
  return callbacks;
}

export function sessionBaseline(): SessionBaseline {
  return { registration, version: callbacks.version?.() };
}

/** Fails when the session a request began under has been replaced. */
export function assertCurrentSession(baseline: SessionBaseline | null): void {
  if (!baseline) return;
  const replaced =
    baseline.registration !== registration ||
    (baseline.version !== undefined && baseline.version !== callbacks.version?.());
  if (replaced) {
    throw new UnknownError('Session operation superseded', { code: 'SESSION_SUPERSEDED' });
  }
}

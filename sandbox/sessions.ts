import { randomBytes } from 'node:crypto';
import type { TokenPair } from '../src/startup/identity/schemas';
import { Failure } from './answers';

const DAY = 86_400_000;

export interface Session {
  accountId: string;
  installationId: string | null;
  startedAt: number;
  expiresAt: number;
  revoked: string | null;
  /** Those that are good, the newest last, each with the one that it replaced. */
  readonly refreshTokens: Map<string, string | null>;
}

interface AccessToken {
  session: Session;
  /** Came in the same answer. */
  refreshToken: string;
  expiresAt: number;
}

const secret = () => randomBytes(24).toString('base64url');

/** Signed-in phones. Access tokens run out, refresh tokens are replaced with each use. */
export class Sessions {
  accessSeconds = 900;
  private readonly sessions = new Set<Session>();
  private readonly access = new Map<string, AccessToken>();

  constructor(private readonly now: () => number) {}

  open(accountId: string, installationId: string | null): TokenPair {
    const session: Session = {
      accountId,
      installationId,
      startedAt: this.now(),
      expiresAt: this.now() + 60 * DAY,
      revoked: null,
      refreshTokens: new Map(),
    };
    this.sessions.add(session);
    return this.issue(session, null);
  }

  refresh(token: string): TokenPair {
    const session = [...this.sessions].find(({ refreshTokens }) => refreshTokens.has(token));
    if (!session) throw new Failure('SESSION_REVOKED', 'This sign-in has ended.');
    this.assertOpen(session);
    // An answer that got lost must not sign anybody out, so the token it replaced stays good.
    return this.issue(session, token);
  }

  /** The session behind a bearer token. */
  verify(authorization: string | undefined): Session {
    const token = authorization?.match(/^Bearer (.+)$/)?.[1];
    const found = token ? this.access.get(token) : undefined;
    if (!found) throw new Failure('UNAUTHENTICATED', 'Sign in first.');
    this.assertOpen(found.session);
    if (found.expiresAt <= this.now()) throw new Failure('TOKEN_EXPIRED', 'The token is too old.');
    this.keepArrived(found);
    return found.session;
  }

  /** Ends the session that holds exactly this refresh token; an unknown one is no failure. */
  signOut(refreshToken: string): void {
    this.close((session) => [...session.refreshTokens.keys()].at(-1) === refreshToken);
  }

  close(match: (session: Session) => boolean, code = 'SESSION_REVOKED'): void {
    for (const session of this.sessions) {
      if (!session.revoked && match(session)) session.revoked = code;
    }
  }

  /** Makes every access token old at once; refresh tokens stay good. */
  expireAccess(): void {
    for (const entry of this.access.values()) entry.expiresAt = 0;
  }

  private assertOpen(session: Session): void {
    if (session.revoked) throw new Failure(session.revoked, 'This sign-in has ended.');
    if (session.expiresAt <= this.now()) throw new Failure('SESSION_EXPIRED', 'Sign in again.');
  }

  /** Once a phone uses an answer, only the token that came in it and its successors are good. */
  private keepArrived({ session: { refreshTokens }, refreshToken }: AccessToken): void {
    if (!refreshTokens.has(refreshToken)) return;
    const good = new Set([refreshToken]);
    for (const [token, replaced] of refreshTokens) {
      if (replaced !== null && good.has(replaced)) good.add(token);
      if (!good.has(token)) refreshTokens.delete(token);
    }
  }

  private issue(session: Session, replaced: string | null): TokenPair {
    const refreshToken = secret();
    const token = secret();
    session.refreshTokens.set(refreshToken, replaced);
    const expiresAt = this.now() + this.accessSeconds * 1000;
    this.access.set(token, { session, refreshToken, expiresAt });
    return { access_token: token, refresh_token: refreshToken };
  }
}

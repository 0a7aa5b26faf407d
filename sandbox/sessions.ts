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
  refreshToken: string;
  /** Still good until the phone shows that its successor has arrived. */
  previousRefreshToken: string | null;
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
      refreshToken: '',
      previousRefreshToken: null,
    };
    this.sessions.add(session);
    return this.issue(session);
  }

  refresh(token: string): TokenPair {
    const session = [...this.sessions].find(
      (item) => item.refreshToken === token || item.previousRefreshToken === token,
    );
    if (!session) throw new Failure('SESSION_REVOKED', 'This sign-in has ended.');
    this.assertOpen(session);
    // An answer that got lost must not sign anybody out, so the token it replaced stays good.
    session.previousRefreshToken = token;
    return this.issue(session);
  }

  /** The session behind a bearer token. */
  verify(authorization: string | undefined): Session {
    const token = authorization?.match(/^Bearer (.+)$/)?.[1];
    const found = token ? this.access.get(token) : undefined;
    if (!found) throw new Failure('UNAUTHENTICATED', 'Sign in first.');
    this.assertOpen(found.session);
    if (found.expiresAt <= this.now()) throw new Failure('TOKEN_EXPIRED', 'The token is too old.');
    const { session } = found;
    if (found.refreshToken === session.refreshToken) session.previousRefreshToken = null;
    return session;
  }

  /** Ends the session that holds exactly this refresh token; an unknown one is no failure. */
  signOut(refreshToken: string): void {
    this.close((session) => session.refreshToken === refreshToken);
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

  private issue(session: Session): TokenPair {
    const refreshToken = secret();
    const token = secret();
    session.refreshToken = refreshToken;
    const expiresAt = this.now() + this.accessSeconds * 1000;
    this.access.set(token, { session, refreshToken, expiresAt });
    return {
      access_token: token,
      refresh_token: session.refreshToken,
      expires_in: this.accessSeconds,
      session_expires_at: new Date(session.expiresAt).toISOString(),
    };
  }
}

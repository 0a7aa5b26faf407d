const TERMINAL_CODES: readonly unknown[] = [
  'INVALID_CREDENTIAL',
  'UNAUTHENTICATED',
  'TOKEN_EXPIRED',
  'SESSION_REVOKED',
  'SESSION_EXPIRED',
  'DEVICE_REVOKED',
  'ACCOUNT_DISABLED',
  'ACCOUNT_CLOSED',
];

/** The phone does not keep, or does not give up, what belongs to a sign-in. */
export const CREDENTIAL_STORAGE_FAILED = 'CREDENTIAL_STORAGE_FAILED';

export function errorCode(error: unknown): string | undefined {
  const code = (error as { code?: unknown } | null | undefined)?.code;
  return typeof code === 'string' ? code : undefined;
}

/** The server has ended this session or will not serve its account: no retry can help. */
export function isTerminalSessionError(error: unknown): boolean {
  return TERMINAL_CODES.includes(errorCode(error));
}

/**
 * Said of an access token, this only asks for a renewal. Even one that was just given may be too
 * old: Android freezes apps that are out of sight, also between an answer and the next request.
 */
export const isTokenTooOld = (error: unknown): boolean => errorCode(error) === 'TOKEN_EXPIRED';

/** Without a stored refresh token there is no session to come back to either. */
export function endsSession(error: unknown): boolean {
  return isTerminalSessionError(error) || errorCode(error) === CREDENTIAL_STORAGE_FAILED;
}

export function sessionError(message: string, code: string): Error & { code: string } {
  return Object.assign(new Error(message), { code });
}

export const superseded = () => sessionError('Session operation superseded', 'SESSION_SUPERSEDED');

/** The sign-in itself was accepted, but the session could not be completed. */
export class SessionLoginFailure extends Error {
  override readonly name = 'SessionLoginFailure';

  constructor(
    readonly code: string | undefined,
    /** The session generation that the failure left behind. */
    readonly generation: number,
  ) {
    super('Session login failed');
  }
}

import { errorCode } from '../../startup/session/sessionErrors';

const CODES: readonly unknown[] = ['RATE_LIMITED', 'OTP_RATE_LIMITED'];

/**
 * Who asks for a code and is told so may have one: it was sent a moment ago, and the app has been
 * started anew since.
 */
export const isRateLimit = (error: unknown): boolean => CODES.includes(errorCode(error));

/** The seconds that a refusal asks to wait; 0 when it asks for none. */
export function requestedWait(error: unknown): number {
  if (!isRateLimit(error)) return 0;
  return Number((error as { retryAfterSeconds?: unknown }).retryAfterSeconds) || 0;
}

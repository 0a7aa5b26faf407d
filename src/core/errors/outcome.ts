import { isRecord } from '../http/envelope';
import { isAppError } from './appError';

/** The server may have applied the write that failed so: keep its key and its body for the retry. */
export function isOutcomeUnknown(failure: unknown): boolean {
  return !isAppError(failure) || failure.isRetryable || failure.kind === 'unknown';
}

/** Refused before the server looked at its key: that says nothing about the write it repeats. */
export const wasTurnedAway = (failure: unknown): boolean =>
  isAppError(failure) && (failure.kind === 'rate_limit' || failure.kind === 'unauthorized');

/** What was asked for is not there, or no longer. */
export const isNotFound = (failure: unknown): boolean =>
  isAppError(failure) && failure.kind === 'not_found';

/** What the server adds to a refusal. Some answers wrap it in an `error`, some do not. */
function failureDetails(failure: unknown): Readonly<Record<string, unknown>> {
  const body = isAppError(failure) ? failure.details : null;
  if (!isRecord(body)) return {};
  return isRecord(body.error) && isRecord(body.error.details) ? body.error.details : body;
}

/** The server's word for why it refused, such as "capability_disabled". */
export function failureReason(failure: unknown): string | null {
  const { reason } = failureDetails(failure);
  return typeof reason === 'string' ? reason : null;
}

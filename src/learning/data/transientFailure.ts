import { isAppError } from '../../core/errors/appError';
import { isRecoverableReadError } from '../../core/network/readErrors';

/** A failure that says nothing against what was read before, which therefore stays on screen. */
export function isTransientFailure(error: unknown): boolean {
  return isRecoverableReadError(error) || (isAppError(error) && error.kind === 'rate_limit');
}

/** A failure that takes the place of what was read before. */
export function isSettledFailure(error: unknown): boolean {
  return error !== null && error !== undefined && !isTransientFailure(error);
}

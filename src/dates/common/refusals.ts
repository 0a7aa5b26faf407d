import { isAppError } from '../../core/errors/appError';

const LASTING = new Set(['forbidden', 'not_found', 'validation', 'conflict']);

/** Sending the same request again cannot help, as it can after a lapsed token or a rate limit. */
export const isRefusedForGood = (failure: unknown): boolean =>
  isAppError(failure) && LASTING.has(failure.kind);

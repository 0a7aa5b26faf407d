// Whoever writes asks here what a failure means for the write: every such rule of the app is this one.
import { isEnvelope, isRecord } from '../http/envelope';
import { type AppError, type AppErrorKind, isAppError } from './appError';

/** What the server has made of a write that failed. */
type Verdict =
  /** It named its reason: asked again, it would say the same. */
  | 'refused'
  /** It did not look at the write: that says nothing about the one it repeats. */
  | 'turnedAway'
  /** It may have applied the write: key and body are kept for the retry. */
  | 'unknown';

const VERDICTS: Readonly<Record<Exclude<AppErrorKind, 'unknown'>, Verdict>> = {
  validation: 'refused',
  conflict: 'refused',
  forbidden: 'refused',
  not_found: 'refused',
  rate_limit: 'turnedAway',
  unauthorized: 'turnedAway',
  network: 'unknown',
  timeout: 'unknown',
  server: 'unknown',
};

const REQUEST_TIMEOUT = 408;

/** Codes and numbers that the app does not know are reasons too, also under a 200. */
function namesReason({ status, details }: AppError): boolean {
  if (status === null) return false;
  return isEnvelope(details) || (status >= 400 && status < 500 && status !== REQUEST_TIMEOUT);
}

function verdictOn(failure: unknown): Verdict {
  if (!isAppError(failure)) return 'unknown';
  if (failure.kind !== 'unknown') return VERDICTS[failure.kind];
  return namesReason(failure) ? 'refused' : 'unknown';
}

/** The server has decided against the write, for good. */
export const isRefusal = (failure: unknown): boolean => verdictOn(failure) === 'refused';

/** Too many requests, or a session that has to be renewed first. */
export const wasTurnedAway = (failure: unknown): boolean => verdictOn(failure) === 'turnedAway';

/** Nobody can say whether the write was applied. */
export const isOutcomeUnknown = (failure: unknown): boolean => verdictOn(failure) === 'unknown';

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

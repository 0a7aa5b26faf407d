/*
 * Turns a refused response, or a request that got none, into an AppError of a fitting kind. A
 * response goes through mapHttpFailure, which lowers the case of the header names first, because
 * the look-ups of request id and wait use lower-case names. A lost request has no body to read, so
 * the thrown error alone decides between cancelled, timed out and unreachable. The extract
 * functions take the body as unknown and fall back to another value where it has none.
 */
import {
  type AppError,
  type AppErrorKind,
  ConflictError,
  ForbiddenError,
  NetworkError,
  NotFoundError,
  RateLimitError,
  ServerError,
  TimeoutError,
  UnauthorizedError,
  UnknownError,
  ValidationError,
} from '../errors/appError';
import { BUSINESS_CODE_TO_KIND } from './businessCodes';
import { isRecord } from './envelope';
import { TransportError } from './transport';

/** A response that says no. */
export interface HttpFailure {
  readonly status: number;
  /**
   * Stands in when the body has no filled code of its own, as 'HTTP_502' does for a proxy page.
   */
  readonly code: string | null;
  readonly headers: Readonly<Record<string, unknown>>;
  readonly body: unknown;
  /** The id that was sent. */
  readonly requestId: string;
}

/** A request that got no response. */
interface LostRequest {
  readonly error: unknown;
  readonly requestId: string;
}

/**
 * The satisfies clause makes a kind without a class a compile error, while each entry keeps its
 * own constructor type.
 */
const ERROR_CLASSES = {
  network: NetworkError,
  timeout: TimeoutError,
  unauthorized: UnauthorizedError,
  forbidden: ForbiddenError,
  not_found: NotFoundError,
  validation: ValidationError,
  conflict: ConflictError,
  rate_limit: RateLimitError,
  server: ServerError,
  unknown: UnknownError,
} satisfies Record<AppErrorKind, unknown>;

const STATUS_TO_KIND: Readonly<Partial<Record<number, AppErrorKind>>> = {
  400: 'validation',
  401: 'unauthorized',
  403: 'forbidden',
  404: 'not_found',
  409: 'conflict',
  422: 'validation',
  429: 'rate_limit',
};

const ID_HEADERS = ['x-request-id', 'x-correlation-id', 'x-trace-id', 'request-id'];
const ID_FIELDS = ['requestId', 'traceId', 'trace_id'];

export function normalizeHttpError(failure: HttpFailure | LostRequest): AppError {
  if ('status' in failure) return mapHttpFailure(failure);
  const { error, requestId } = failure;
  // A cancelled request is a TimeoutError too; only the code ABORTED tells it from one that ran
  // out of time.
  if (error instanceof TransportError && error.reason === 'aborted') {
    return new TimeoutError('请求已取消。', { code: 'ABORTED', requestId });
  }
  const timedOut = error instanceof Error && /timeout/i.test(error.message);
  return new (timedOut ? TimeoutError : NetworkError)(undefined, { requestId });
}

/** The business code decides the kind of error; the status only where the code is unknown. */
export function mapHttpFailure(failure: HttpFailure): AppError {
  const { status, body } = failure;
  const headers = lowerCaseHeaders(failure.headers);
  const code = extractBusinessCode(body, failure.code);
  // A code without an entry leaves the choice to the status: 'toString' with 404 gives not_found.
  const kind = (code !== null && BUSINESS_CODE_TO_KIND.get(code)) || kindOfStatus(status);
  return new ERROR_CLASSES[kind](extractServerMessage(body), {
    requestId: extractRequestId(body, headers, failure.requestId),
    status,
    code,
    details: body,
    ...(kind === 'rate_limit' && { retryAfterSeconds: parseRetryAfter(headers['retry-after']) }),
  });
}

function kindOfStatus(status: number): AppErrorKind {
  return status >= 500 ? 'server' : (STATUS_TO_KIND[status] ?? 'unknown');
}

/** Names in lower case; only values that are text or numbers, as text. */
export function lowerCaseHeaders(
  headers: Readonly<Record<string, unknown>>,
): Record<string, string> {
  return Object.fromEntries(
    Object.entries(headers)
      .filter(([, value]) => typeof value === 'string' || typeof value === 'number')
      .map(([name, value]) => [name.toLowerCase(), String(value)]),
  );
}

export function extractRequestId(
  body: unknown,
  headers: Readonly<Record<string, string>>,
  sent: string,
): string {
  const envelope = isRecord(body) ? body : {};
  const error = isRecord(envelope.error) ? envelope.error : {};
  // The order is the priority: the body's request_id, then the headers, then other spellings in
  // the body and in its nested error.
  const candidates = [
    envelope.request_id,
    ...ID_HEADERS.map((name) => headers[name]),
    ...ID_FIELDS.map((name) => envelope[name]),
    ...ID_FIELDS.map((name) => error[name]),
  ];
  return candidates.find((id): id is string => typeof id === 'string' && id !== '') ?? sent;
}

export function extractServerMessage(body: unknown): string | undefined {
  if (!isRecord(body)) return undefined;
  const nested = isRecord(body.error) ? body.error.message : undefined;
  return [nested, body.message].find(isFilledText);
}

export function extractBusinessCode(body: unknown, given: string | null): string | null {
  const code = isRecord(body) ? body.code : undefined;
  // Trimmed before the look-up, so ' OTP_INVALID ' still finds its kind.
  return isFilledText(code) ? code.trim() : given;
}

/** Seconds to wait, or null when the header says nothing usable; dates are not read. */
export function parseRetryAfter(header: string | undefined): number | null {
  // Number('') is 0, which would read as "retry at once"; blank text therefore becomes NaN and
  // ends as null, while '0' stays 0.
  const seconds = isFilledText(header) ? Number(header) : Number.NaN;
  return Number.isFinite(seconds) && seconds >= 0 ? seconds : null;
}

function isFilledText(value: unknown): value is string {
  return typeof value === 'string' && value.trim() !== '';
}

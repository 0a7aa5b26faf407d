import { isEnvelope } from '../http/envelope';
import { type AppErrorKind, KIND_TEXTS } from './kindTexts';

export type { AppErrorKind } from './kindTexts';

export interface AppErrorOptions {
  readonly requestId?: string | null | undefined;
  readonly status?: number | null | undefined;
  readonly code?: string | null | undefined;
  readonly details?: unknown;
  readonly cause?: unknown;
}

interface RateLimitErrorOptions extends AppErrorOptions {
  readonly retryAfterSeconds?: number | null | undefined;
}

/** The one error type that crosses subsystem borders. */
export class AppError extends Error {
  // A text of its own in every class, because minified builds rename the classes.
  override readonly name: string = 'AppError';
  readonly kind: AppErrorKind;
  readonly requestId: string | null;
  /** The response's HTTP status; null when none arrived or the app itself made the error. */
  readonly status: number | null;
  /** The server's business code or one of the client's own. */
  readonly code: string | null;
  /** The whole response body of a server failure. */
  readonly details: unknown;
  override readonly cause: unknown;

  constructor(kind: AppErrorKind, message: string, options: AppErrorOptions = {}) {
    super(message);
    this.kind = kind;
    this.requestId = options.requestId ?? null;
    this.status = options.status ?? null;
    this.code = options.code ?? null;
    this.details = options.details ?? null;
    this.cause = options.cause ?? null;
  }

  get isRetryable(): boolean {
    return this.kind === 'network' || this.kind === 'timeout' || this.kind === 'server';
  }

  get isAuthFailure(): boolean {
    return this.kind === 'unauthorized';
  }
}

/** The class of one kind, whose message may be left out. */
function ofKind(kind: AppErrorKind, className: string) {
  return class extends AppError {
    override readonly name = className;

    constructor(message: string = KIND_TEXTS[kind].zh, options?: AppErrorOptions) {
      super(kind, message, options);
    }
  };
}

export class NetworkError extends ofKind('network', 'NetworkError') {}
export class TimeoutError extends ofKind('timeout', 'TimeoutError') {}
export class UnauthorizedError extends ofKind('unauthorized', 'UnauthorizedError') {}
export class ForbiddenError extends ofKind('forbidden', 'ForbiddenError') {}
export class NotFoundError extends ofKind('not_found', 'NotFoundError') {}
export class ValidationError extends ofKind('validation', 'ValidationError') {}
export class ConflictError extends ofKind('conflict', 'ConflictError') {}
export class ServerError extends ofKind('server', 'ServerError') {}
export class UnknownError extends ofKind('unknown', 'UnknownError') {}

export class RateLimitError extends ofKind('rate_limit', 'RateLimitError') {
  /** How long to wait before the next try, when the server said so. */
  readonly retryAfterSeconds: number | null;

  constructor(message?: string, options: RateLimitErrorOptions = {}) {
    super(message, options);
    this.retryAfterSeconds = options.retryAfterSeconds ?? null;
  }
}

export class ConfigurationError extends AppError {
  override readonly name = 'ConfigurationError';

  constructor(message: string, options?: AppErrorOptions) {
    super('unknown', message, options);
  }
}

export function isAppError(value: unknown): value is AppError {
  return value instanceof AppError;
}

/**
 * Whether a response came without the backend's envelope: a hotel's network, a proxy or a firewall has
 * answered in its place, with numbers that look like the backend's own.
 */
export const isForeignAnswer = ({ status, details }: AppError): boolean =>
  status !== null && !isEnvelope(details);

/** What only the backend can know: of the account, of its content, or of what was sent. */
const KNOWING: readonly AppErrorKind[] = [
  'unauthorized',
  'forbidden',
  'not_found',
  'validation',
  'conflict',
];

/** The kind whose words fit: behind a page that claims to know, it is the network that fails. */
export const toldKind = (error: AppError): AppErrorKind =>
  isForeignAnswer(error) && KNOWING.includes(error.kind) ? 'network' : error.kind;

const isSaid = (error: unknown, ...kinds: AppErrorKind[]): boolean =>
  isAppError(error) && kinds.includes(error.kind) && !isForeignAnswer(error);

/** Whether the server says that something is gone, or no longer for this account. */
export const isOutOfReach = (error: unknown): boolean => isSaid(error, 'forbidden', 'not_found');

/** The same, or that nobody is signed in: what was read before must not be shown any more. */
export const endsAccess = (error: unknown): boolean =>
  isOutOfReach(error) || isSaid(error, 'unauthorized');

export function toAppError(value: unknown): AppError {
  if (isAppError(value)) return value;
  return new UnknownError(value instanceof Error ? value.message : undefined, { cause: value });
}

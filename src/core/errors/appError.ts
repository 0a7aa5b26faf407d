import { type AppErrorKind, KIND_TEXTS } from './kindTexts';

export type { AppErrorKind } from './kindTexts';

export interface AppErrorOptions {
  readonly requestId?: string | null | undefined;
  readonly status?: number | null | undefined;
  readonly code?: string | null | undefined;
  readonly details?: unknown;
  readonly cause?: unknown;
}

export interface RateLimitErrorOptions extends AppErrorOptions {
  readonly retryAfterSeconds?: number | null | undefined;
}

/** The one error type that crosses subsystem borders. */
export class AppError extends Error {
  // Written out in every class, because minified builds rename the classes.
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

export class NetworkError extends AppError {
  override readonly name = 'NetworkError';

  constructor(message = KIND_TEXTS.network.zh, options?: AppErrorOptions) {
    super('network', message, options);
  }
}

export class TimeoutError extends AppError {
  override readonly name = 'TimeoutError';

  constructor(message = KIND_TEXTS.timeout.zh, options?: AppErrorOptions) {
    super('timeout', message, options);
  }
}

export class UnauthorizedError extends AppError {
  override readonly name = 'UnauthorizedError';

  constructor(message = KIND_TEXTS.unauthorized.zh, options?: AppErrorOptions) {
    super('unauthorized', message, options);
  }
}

export class ForbiddenError extends AppError {
  override readonly name = 'ForbiddenError';

  constructor(message = KIND_TEXTS.forbidden.zh, options?: AppErrorOptions) {
    super('forbidden', message, options);
  }
}

export class NotFoundError extends AppError {
  override readonly name = 'NotFoundError';

  constructor(message = KIND_TEXTS.not_found.zh, options?: AppErrorOptions) {
    super('not_found', message, options);
  }
}

export class ValidationError extends AppError {
  override readonly name = 'ValidationError';

  constructor(message = KIND_TEXTS.validation.zh, options?: AppErrorOptions) {
    super('validation', message, options);
  }
}

export class ConflictError extends AppError {
  override readonly name = 'ConflictError';

  constructor(message = KIND_TEXTS.conflict.zh, options?: AppErrorOptions) {
    super('conflict', message, options);
  }
}

export class RateLimitError extends AppError {
  override readonly name = 'RateLimitError';
  /** How long to wait before the next try, when the server said so. */
  readonly retryAfterSeconds: number | null;

  constructor(message = KIND_TEXTS.rate_limit.zh, options: RateLimitErrorOptions = {}) {
    super('rate_limit', message, options);
    this.retryAfterSeconds = options.retryAfterSeconds ?? null;
  }
}

export class ServerError extends AppError {
  override readonly name = 'ServerError';

  constructor(message = KIND_TEXTS.server.zh, options?: AppErrorOptions) {
    super('server', message, options);
  }
}

export class UnknownError extends AppError {
  override readonly name = 'UnknownError';

  constructor(message = KIND_TEXTS.unknown.zh, options?: AppErrorOptions) {
    super('unknown', message, options);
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

/** Whether an error says that the account may no longer see the data, or that it is gone. */
export function endsAccess(error: unknown): boolean {
  return isAppError(error) && ['unauthorized', 'forbidden', 'not_found'].includes(error.kind);
}

export function toAppError(value: unknown): AppError {
  if (isAppError(value)) return value;
  return new UnknownError(value instanceof Error ? value.message : undefined, { cause: value });
}

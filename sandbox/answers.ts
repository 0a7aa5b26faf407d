import type { Context } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import type { z } from 'zod';

export interface FailureOptions {
  status?: number;
  reason?: string;
  /** Further fields beside the reason. */
  details?: Record<string, unknown>;
  retryAfterSeconds?: number;
}

/** Codes without an entry are answered as 409: a 401 would make the phone renew its token. */
const STATUS: Record<string, number> = {
  INVALID_ARGUMENT: 400,
  UNAUTHENTICATED: 401,
  TOKEN_EXPIRED: 401,
  SESSION_REVOKED: 401,
  SESSION_EXPIRED: 401,
  DEVICE_REVOKED: 401,
  INVALID_CREDENTIAL: 401,
  FORBIDDEN: 403,
  ACCOUNT_DISABLED: 403,
  ACCOUNT_CLOSED: 403,
  NOT_FOUND: 404,
  DEVICE_NOT_FOUND: 404,
  VALIDATION_ERROR: 422,
  INVALID_PHONE: 422,
  LEARNING_DIRECTION_REQUIRED: 422,
  OTP_INVALID: 422,
  OTP_EXPIRED: 422,
  OTP_LOCKED: 422,
  RATE_LIMITED: 429,
  OTP_RATE_LIMITED: 429,
  INTERNAL_ERROR: 500,
  PROVIDER_UNAVAILABLE: 503,
};

/** Thrown by a handler; answered as an envelope with this business code. */
export class Failure extends Error {
  readonly status: number;

  constructor(
    readonly code: string,
    message: string = code,
    readonly options: FailureOptions = {},
  ) {
    super(message);
    this.status = options.status ?? STATUS[code] ?? 409;
  }
}

export function requestId(c: Context): string {
  return c.req.header('x-request-id') ?? 'sandbox';
}

export function ok(c: Context, data: unknown = null): Response {
  const id = requestId(c);
  return c.json({ code: 'OK', request_id: id, data: data ?? null }, 200, { 'x-request-id': id });
}

export function refuse(c: Context, failure: Failure): Response {
  const id = requestId(c);
  const { reason, details, retryAfterSeconds } = failure.options;
  const headers: Record<string, string> = { 'x-request-id': id };
  if (retryAfterSeconds !== undefined) headers['retry-after'] = String(retryAfterSeconds);
  return c.json(
    {
      code: failure.code,
      request_id: id,
      message: failure.message,
      error: { message: failure.message, details: { ...details, ...(reason && { reason }) } },
    },
    failure.status as ContentfulStatusCode,
    headers,
  );
}

export const invalid = (message: string) => new Failure('VALIDATION_ERROR', message);

/** The value if it fits; what does not is refused as the backend would. */
export function checked<T>(schema: z.ZodType<T>, value: unknown): T {
  const parsed = schema.safeParse(value);
  if (parsed.success) return parsed.data;
  const [issue] = parsed.error.issues;
  throw new Failure('VALIDATION_ERROR', `${issue?.path.join('.') || 'body'}: ${issue?.message}`);
}

/** The JSON body of a request, checked. */
export async function bodyOf<T>(c: Context, schema: z.ZodType<T>): Promise<T> {
  return checked(schema, await c.req.json().catch(() => null));
}

/** One page of a list that is read by `page` and `page_size`. */
export function pageOf<T>(c: Context, all: T[]): { items: T[]; total: number } {
  const page = Math.max(1, Number(c.req.query('page')) || 1);
  const size = Math.min(100, Math.max(1, Number(c.req.query('page_size')) || 20));
  return { items: all.slice((page - 1) * size, page * size), total: all.length };
}

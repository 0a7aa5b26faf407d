import { z } from 'zod';

/** What a test or a curious person can make the next calls of a path do. */
export const callRule = z.strictObject({
  /** A path, or its beginning followed by "*". */
  path: z.string().startsWith('/api/'),
  method: z.enum(['GET', 'POST']).optional(),
  /** How many calls the rule serves; without it, every call until `reset`. */
  times: z.int().positive().optional(),
  delayMs: z.number().nonnegative().optional(),
  /** "before": the call never reaches the backend. "after": it is applied, but its answer is lost. */
  drop: z.enum(['before', 'after']).optional(),
  /** Said in place of the backend's own answer; the call is not applied. */
  answer: z
    .strictObject({
      status: z.int().min(200).max(599).optional(),
      code: z.string().optional(),
      message: z.string().optional(),
      reason: z.string().optional(),
      retryAfterSeconds: z.number().optional(),
      data: z.unknown().optional(),
    })
    .optional(),
});

export type CallRule = z.infer<typeof callRule>;

export interface LoggedCall {
  method: string;
  path: string;
  query: string;
  /** Null while the call is being answered, 0 when it never reached the backend. */
  status: number | null;
  at: number;
  idempotencyKey: string | null;
  body: unknown;
}

const SECRET = /password|token$|^(credential|otp_code)$/i;
const LONGEST_TEXT = 10_000;
const LONGEST_LOG = 5_000;

/** Bodies are kept for tests to look at; what is secret in them is not. */
export function withoutSecrets(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(withoutSecrets);
  if (typeof value === 'string' && value.length > LONGEST_TEXT) return `[${value.length} long]`;
  if (value === null || typeof value !== 'object') return value;
  return Object.fromEntries(
    Object.entries(value).map(([key, inner]) => [
      key,
      SECRET.test(key) && typeof inner === 'string' ? '[hidden]' : withoutSecrets(inner),
    ]),
  );
}

function matches(rule: CallRule, method: string, path: string): boolean {
  if (rule.method && rule.method !== method) return false;
  return rule.path.endsWith('*') ? path.startsWith(rule.path.slice(0, -1)) : path === rule.path;
}

export class Switches {
  private rules: CallRule[] = [];
  /** Received calls in the order of their arrival. */
  readonly calls: LoggedCall[] = [];

  add(rule: CallRule): void {
    this.rules.push({ ...rule });
  }

  /** Takes the rule for this call, using up one of its times. */
  take(method: string, path: string): CallRule | null {
    const rule = this.rules.find((candidate) => matches(candidate, method, path));
    if (!rule) return null;
    if (rule.times !== undefined) {
      rule.times -= 1;
      if (rule.times <= 0) this.rules = this.rules.filter((other) => other !== rule);
    }
    return rule;
  }

  log(call: LoggedCall): LoggedCall {
    if (this.calls.length >= LONGEST_LOG) this.calls.splice(0, LONGEST_LOG / 5);
    this.calls.push(call);
    return call;
  }

  /** Received calls of one path, for example to count them. */
  callsOf(path: string): LoggedCall[] {
    return this.calls.filter((call) => call.path === path);
  }

  reset(): void {
    this.rules = [];
    this.calls.length = 0;
  }
}

/** The JSON body that every answer of the backend has. */
export interface ResponseEnvelope {
  /** "OK", or the business code of a failure. */
  readonly code: string;
  readonly request_id?: unknown;
  /** Some services spell it this way. */
  readonly requestId?: unknown;
  readonly data?: unknown;
  readonly message?: unknown;
  readonly error?: unknown;
}

const MAX_RAW_JSON_BYTES = 1024 * 1024;
const JSON_TYPE = /application\/(json|[a-z.+-]*\+json)/i;

export function isRecord(value: unknown): value is Readonly<Record<string, unknown>> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

export function isEnvelope(body: unknown): body is ResponseEnvelope {
  return isRecord(body) && typeof body.code === 'string';
}

export function isStrictEnvelope(body: unknown): body is ResponseEnvelope {
  return (
    isEnvelope(body) &&
    body.code.trim() !== '' &&
    typeof body.request_id === 'string' &&
    body.request_id.trim() !== '' &&
    (body.code !== 'OK' || Object.hasOwn(body, 'data'))
  );
}

export function isJsonType(contentType: string | undefined): boolean {
  return contentType !== undefined && JSON_TYPE.test(contentType);
}

/** The JSON in a body that was asked for as raw bytes. Throws when it is none, or too large. */
export function parseRawJson(body: unknown): unknown {
  if (typeof body === 'string') return JSON.parse(body);
  if (!(body instanceof ArrayBuffer) || body.byteLength > MAX_RAW_JSON_BYTES) {
    throw new RangeError('No JSON body of acceptable size');
  }
  return JSON.parse(new TextDecoder().decode(body));
}

// What all requests to the social, dates and location services have in common.
import { type HttpCallOptions, httpClient } from '../../core/http/httpClient';

export const SOCIAL_PATH = '/api/v1/social';
export const PLATFORM_HEADER = { 'X-Client-Platform': 'android' } as const;
export const PAGE_LIMIT = 20;

export type Signal = AbortSignal | undefined;
export type Check = HttpCallOptions['validate'];
/** None for the first page. */
export type Cursor = string | null | undefined;

/** The `data` of a GET below the social path. */
export async function socialRead<Answer>(
  path: string,
  signal?: Signal,
  query?: HttpCallOptions['query'],
  validate?: Check,
): Promise<Answer> {
  const options = { headers: PLATFORM_HEADER, signal, query, validate };
  return (await httpClient.get<Answer>(SOCIAL_PATH + path, options)).data;
}

/** `socialRead` of a single record, which takes no query. */
export const socialRecord = <Answer>(path: string, validate: Check, signal?: Signal) =>
  socialRead<Answer>(path, signal, undefined, validate);

/** The `data` of a POST below the social path. Every retry of one write passes the same key. */
export async function socialWrite<Answer = unknown>(
  path: string,
  body: object,
  key: string | null,
  options?: Pick<HttpCallOptions, 'signal' | 'background' | 'timeoutMs' | 'validate'>,
): Promise<Answer> {
  const headers = key === null ? PLATFORM_HEADER : { ...PLATFORM_HEADER, 'Idempotency-Key': key };
  return (await httpClient.post<Answer>(SOCIAL_PATH + path, body, { ...options, headers })).data;
}

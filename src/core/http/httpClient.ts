// The app's one way to its backend. Each attempt takes note of the session it began under and
// checks after every wait that it still is the current one, so that no result of a former session
// reaches a caller.
import { API_URL_VARIABLE, readAppConfig } from '../config/appConfig';
import { type AppError, ConfigurationError, NetworkError, UnknownError } from '../errors/appError';
import { createLogger } from '../logging/logger';
import {
  assertCurrentSession,
  authCallbacks,
  type SessionBaseline,
  sessionBaseline,
} from './authCallbacks';
import {
  isEnvelope,
  isJsonType,
  isStrictEnvelope,
  parseRawJson,
  type ResponseEnvelope,
} from './envelope';
import { lowerCaseHeaders, normalizeHttpError } from './failures';
import { holdsLongText, jsonPieces } from './jsonPieces';
import { beginTransfer, jsonBytes } from './preloadRuntime';
import { buildQueryString, type QueryValue } from './queryString';
import { createRequestId, REQUEST_ID_HEADER } from './requestId';
import { noteServerTime } from './serverClock';
import {
  sendRequest,
  TransportError,
  type TransportRequest,
  type TransportResponse,
} from './transport';

export const DEFAULT_TIMEOUT_MS = 15000;

export interface HttpRequestOptions {
  /** Appended to the base URL as it is: callers encode its segments. */
  readonly path: string;
  readonly method?: 'GET' | 'POST' | undefined;
  readonly query?: Readonly<Record<string, QueryValue>> | undefined;
  readonly body?: unknown;
  readonly headers?: Readonly<Record<string, string>> | undefined;
  readonly requestId?: string | undefined;
  /** For requests outside a session, or with an Authorization header of their own. */
  readonly skipAuth?: boolean | undefined;
  readonly signal?: AbortSignal | null | undefined;
  /** The limit of one attempt. */
  readonly timeoutMs?: number | undefined;
  readonly responseType?: 'arraybuffer' | undefined;
  /** A POST that no user waits for. */
  readonly background?: boolean | undefined;
  /** Refuses every body that is not a well-formed envelope. */
  readonly strictEnvelope?: boolean | undefined;
  readonly validate?: ((data: unknown) => boolean) | undefined;
  /** A refused credential belongs to the submitted form and says nothing about the session. */
  readonly credentialErrorsAreLocal?: boolean | undefined;
}

export type HttpCallOptions = Omit<HttpRequestOptions, 'path' | 'method' | 'body'>;

export interface HttpResponse<T = unknown> {
  readonly data: T;
  readonly status: number;
  readonly requestId: string;
  readonly headers: Readonly<Record<string, string>>;
}

const logger = createLogger('http');

const UNREADABLE = '服务端返回的数据格式不正确。';
/** The server ended these sessions on purpose; a new token would be refused as well. */
const LOST_SESSION_CODES = ['DEVICE_REVOKED', 'SESSION_REVOKED', 'SESSION_EXPIRED'];
const LOST_ACCOUNT_CODES = ['ACCOUNT_DISABLED', 'ACCOUNT_CLOSED'];

export const httpClient = {
  /** The configured base URL, or the empty text. */
  get baseUrl(): string {
    return readAppConfig().apiBaseUrl;
  },

  get<T = unknown>(path: string, options?: HttpCallOptions): Promise<HttpResponse<T>> {
    return httpClient.request<T>({ ...options, path, method: 'GET' });
  },

  post<T = unknown>(
    path: string,
    body?: unknown,
    options?: HttpCallOptions,
  ): Promise<HttpResponse<T>> {
    return httpClient.request<T>({ ...options, path, method: 'POST', body });
  },

  async request<T = unknown>(options: HttpRequestOptions): Promise<HttpResponse<T>> {
    // Callers say what they expect; those who need certainty check it with a schema.
    return (await send(options, true)) as HttpResponse<T>;
  },
};

/** One attempt, as it was sent. */
interface Attempt {
  readonly method: 'GET' | 'POST';
  readonly path: string;
  readonly requestId: string;
  readonly session: SessionBaseline | null;
  readonly token: string | null;
}

async function send(options: HttpRequestOptions, mayRecover: boolean): Promise<HttpResponse> {
  const startedAt = Date.now();
  const { method = 'GET', path } = options;
  if (method !== 'GET' && method !== 'POST') {
    throw new TypeError('Business HTTP requests allow only GET and POST');
  }
  const requestId = options.requestId ?? createRequestId();
  const url = requestUrl(options);
  const session = options.skipAuth ? null : sessionBaseline();
  const token = session && (await currentToken(session));
  const attempt: Attempt = { method, path, requestId, session, token };

  const response = await exchange(attempt, url, options);
  const { status } = response;
  const headers = lowerCaseHeaders(response.headers);
  assertCurrentSession(session);

  const body = readBody(response.body, headers, requestId, options);
  if (options.strictEnvelope && !isStrictEnvelope(body)) {
    throw invalidShape('Invalid response envelope', requestId, status);
  }
  // An answer that was cut off, or the page of a Wi-Fi that wants a sign-in: the backend's own did
  // not arrive, and a write may have happened or not.
  if (status === 200 && !options.responseType && (body === null || typeof body === 'string')) {
    throw new NetworkError(undefined, { requestId });
  }
  const envelope = isEnvelope(body) ? body : null;

  if (status < 400 && (!envelope || envelope.code === 'OK')) {
    const answerId = envelopeRequestId(envelope) ?? (headers['x-request-id'] || requestId);
    const data = envelope && Object.hasOwn(envelope, 'data') ? envelope.data : body;
    if (options.validate && !options.validate(data)) {
      throw invalidShape(UNREADABLE, answerId, status);
    }
    logger.debug(`response ${method} ${path} ${Date.now() - startedAt}ms`, {
      method,
      path,
      requestId,
      status,
    });
    return { data, status, requestId: answerId, headers };
  }

  const code = envelope ? envelope.code : `HTTP_${status}`;
  const error = normalizeHttpError({ status, code, headers, body, requestId });
  if (session && !(options.credentialErrorsAreLocal && error.code === 'INVALID_CREDENTIAL')) {
    const { recovery } = authCallbacks();
    if (mayRecover && recovery && token && isRenewable(error)) {
      const renewed = await recovery(token);
      assertCurrentSession(session);
      if (renewed) return send(options, false);
    }
    // No wait may stand between the last check and this report: it would reach the next session.
    if (error.isAuthFailure || LOST_ACCOUNT_CODES.includes(error.code ?? '')) {
      authCallbacks().unauthorized?.(error, token);
    }
  }
  logger.warn(`request rejected ${method} ${path} ${error.code ?? status}`, {
    method,
    path,
    requestId,
    status,
    kind: error.kind,
    businessCode: envelope?.code,
  });
  throw error;
}

function requestUrl({ path, query }: HttpRequestOptions): string {
  const { baseUrl } = httpClient;
  if (baseUrl === '') {
    throw new ConfigurationError(
      `API base URL is not configured. Set ${API_URL_VARIABLE} before making requests.`,
    );
  }
  return baseUrl + path + buildQueryString(query);
}

async function currentToken(session: SessionBaseline): Promise<string | null> {
  const { accessTokenProvider } = authCallbacks();
  if (!accessTokenProvider) return null;
  const token = await accessTokenProvider();
  assertCurrentSession(session);
  return token || null;
}

/** Hands the request to the transport and counts it while it is under way. */
async function exchange(
  { method, path, requestId, session, token }: Attempt,
  url: string,
  options: HttpRequestOptions,
): Promise<TransportResponse> {
  const { body, signal = null } = options;
  let content: TransportRequest['body'] = null;
  if (holdsLongText(body)) {
    content = await jsonPieces(body);
    assertCurrentSession(session);
  } else if (body !== undefined && body !== null) content = JSON.stringify(body);
  const headers = {
    Accept: 'application/json',
    'Content-Type': 'application/json',
    // Android would keep answers on disk in the clear, and tell accounts apart by nothing: the next
    // one could be given what belongs to the last.
    'Cache-Control': 'no-store',
    ...options.headers,
    [REQUEST_ID_HEADER]: requestId,
    ...(token && { Authorization: `Bearer ${token}` }),
  };
  logger.debug(`request ${method} ${path}`, {
    method,
    path,
    requestId,
    hasAuthorization: 'Authorization' in headers,
  });

  const transfer = beginTransfer(signal, method === 'POST' && !options.background);
  const sentAt = Date.now();
  try {
    const response = await sendRequest({
      method,
      url,
      headers,
      body: content,
      timeoutMs: options.timeoutMs ?? DEFAULT_TIMEOUT_MS,
      signal,
      rawBytes: options.responseType === 'arraybuffer',
      onProgress: transfer.owned ? (loaded) => transfer.progress(loaded) : null,
    });
    noteServerTime(response.headers.date, sentAt);
    const length = Number(response.headers['content-length']);
    if (length > 0) transfer.fallback(length, false);
    else transfer.fallback(() => bodyBytes(response.body), true);
    return response;
  } catch (failure) {
    assertCurrentSession(session);
    const error = normalizeHttpError({ error: failure, requestId });
    logger.warn('request failed', {
      method,
      path,
      requestId,
      kind: error.kind,
      isTransportError: failure instanceof TransportError,
    });
    throw error;
  } finally {
    transfer.finish();
  }
}

function bodyBytes(body: unknown): number {
  return body instanceof ArrayBuffer ? body.byteLength : jsonBytes(body);
}

function readBody(
  body: unknown,
  headers: Readonly<Record<string, string>>,
  requestId: string,
  { responseType }: HttpRequestOptions,
): unknown {
  if (responseType !== 'arraybuffer' || !isJsonType(headers['content-type'])) return body;
  try {
    return parseRawJson(body);
  } catch {
    throw invalidShape(UNREADABLE, requestId);
  }
}

function envelopeRequestId(envelope: ResponseEnvelope | null): string | undefined {
  return [envelope?.request_id, envelope?.requestId].find((id) => typeof id === 'string');
}

function invalidShape(message: string, requestId: string, status?: number): UnknownError {
  return new UnknownError(message, { code: 'INVALID_RESPONSE_SHAPE', requestId, status });
}

/** A token was refused that a new one may replace. */
function isRenewable(error: AppError): boolean {
  return error.isAuthFailure && !LOST_SESSION_CODES.includes(error.code ?? '');
}

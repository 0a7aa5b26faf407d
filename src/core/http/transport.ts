// Carries one request to the network. XMLHttpRequest is the one interface that the phone and the
// browser share and that offers a time limit, cancelling, progress and raw bytes.

import { joinBody } from '../../platform/requestBody';

export interface TransportRequest {
  readonly method: 'GET' | 'POST';
  readonly url: string;
  readonly headers: Readonly<Record<string, string>>;
  /** A long body comes in pieces. */
  readonly body: string | readonly string[] | null;
  readonly timeoutMs: number;
  readonly signal: AbortSignal | null;
  readonly rawBytes: boolean;
  /** Told the bytes loaded so far. Asked for only where somebody listens: see below. */
  readonly onProgress: ((loaded: number) => void) | null;
}

export interface TransportResponse {
  readonly status: number;
  readonly headers: Readonly<Record<string, string>>;
  /** Parsed JSON, other text, or raw bytes where they were asked for; null when empty. */
  readonly body: unknown;
}

/** For a call that carries a photo: five megabytes take this long on a slow line. */
export const UPLOAD_TIMEOUT_MS = 120_000;

type Transport = (request: TransportRequest) => Promise<TransportResponse>;

/** No response came. Every status that did arrive is a response, whatever it says. */
export class TransportError extends Error {
  override readonly name = 'TransportError';

  constructor(readonly reason: 'aborted' | 'timeout' | 'unreachable') {
    super(reason);
  }
}

let transport: Transport = sendByXhr;

export function sendRequest(request: TransportRequest): Promise<TransportResponse> {
  return transport(request);
}

/** Lets tests answer requests themselves; the returned function puts the former transport back. */
export function replaceTransport(next: Transport): () => void {
  const former = transport;
  transport = next;
  return () => {
    transport = former;
  };
}

export function parseBody(text: string): unknown {
  if (text === '') return null;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

function sendByXhr(request: TransportRequest): Promise<TransportResponse> {
  return new Promise((resolve, reject) => {
    const { signal, timeoutMs, onProgress } = request;
    if (signal?.aborted) {
      reject(new TransportError('aborted'));
      return;
    }
    const xhr = new XMLHttpRequest();
    const startedAt = Date.now();

    const fail = (reason: TransportError['reason']) => {
      signal?.removeEventListener('abort', cancel);
      reject(new TransportError(reason));
    };
    const cancel = () => {
      fail('aborted');
      xhr.abort();
    };

    xhr.open(request.method, request.url);
    for (const [name, value] of Object.entries(request.headers)) xhr.setRequestHeader(name, value);
    xhr.timeout = timeoutMs;
    // Android sends and stores cookies unless told not to. They would outlive the session, and the
    // first request would wait until the system's browser is loaded, which keeps them.
    xhr.withCredentials = false;
    if (request.rawBytes) xhr.responseType = 'arraybuffer';
    // With a progress listener, Android hands the body over in many small pieces.
    if (onProgress) xhr.onprogress = (event) => onProgress(event.loaded);
    xhr.onload = () => {
      signal?.removeEventListener('abort', cancel);
      resolve({
        status: xhr.status,
        headers: parseHeaders(xhr.getAllResponseHeaders()),
        body: request.rawBytes ? xhr.response : parseBody(xhr.responseText),
      });
    };
    xhr.onabort = () => fail('aborted');
    xhr.ontimeout = () => fail('timeout');
    // Android reports a request that ran out of time as an ordinary error.
    xhr.onerror = () =>
      fail(timeoutMs > 0 && Date.now() - startedAt >= timeoutMs ? 'timeout' : 'unreachable');
    signal?.addEventListener('abort', cancel);
    const { body } = request;
    if (body === null || typeof body === 'string') xhr.send(body);
    else {
      joinBody(body)
        .then((whole) => signal?.aborted || xhr.send(whole))
        .catch(() => fail('unreachable'));
    }
  });
}

function parseHeaders(lines: string | null): Record<string, string> {
  const headers: Record<string, string> = {};
  for (const line of (lines ?? '').split('\r\n')) {
    const colon = line.indexOf(':');
    if (colon > 0) headers[line.slice(0, colon).toLowerCase()] = line.slice(colon + 1).trim();
  }
  return headers;
}

import { parseBody, replaceTransport, TransportError, type TransportRequest } from './transport';

export type TestBackend = (request: Request) => Response | Promise<Response>;

/**
 * Lets a function answer all requests of `httpClient`, in place of the network. The returned
 * function undoes it.
 */
export function connectTestBackend(
  backend: TestBackend,
  baseUrl = 'http://backend.test',
): () => void {
  const formerUrl = process.env.EXPO_PUBLIC_API_URL;
  process.env.EXPO_PUBLIC_API_URL = baseUrl;
  const restoreTransport = replaceTransport(async (request) => {
    const response = await withinLimits(request, async () => {
      const { method, url, headers } = request;
      const body = request.body === null ? null : [request.body].flat().join('');
      return backend(new Request(url, { method, headers: { ...headers }, body }));
    });
    return {
      status: response.status,
      headers: Object.fromEntries(response.headers),
      body: request.rawBytes ? await response.arrayBuffer() : parseBody(await response.text()),
    };
  });
  return () => {
    restoreTransport();
    if (formerUrl === undefined) delete process.env.EXPO_PUBLIC_API_URL;
    else process.env.EXPO_PUBLIC_API_URL = formerUrl;
  };
}

/** Fails as the network would when the request is cancelled or takes too long. */
async function withinLimits<T>(
  { signal, timeoutMs }: TransportRequest,
  work: () => Promise<T>,
): Promise<T> {
  if (signal?.aborted) throw new TransportError('aborted');
  const ended = new AbortController();
  const limit = new Promise<never>((_resolve, reject) => {
    const timer = setTimeout(() => reject(new TransportError('timeout')), timeoutMs);
    const cancel = () => reject(new TransportError('aborted'));
    signal?.addEventListener('abort', cancel);
    ended.signal.addEventListener('abort', () => {
      clearTimeout(timer);
      signal?.removeEventListener('abort', cancel);
    });
  });
  try {
    return await Promise.race([work(), limit]);
  } finally {
    ended.abort();
  }
}

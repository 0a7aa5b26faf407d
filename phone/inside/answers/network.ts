import { emit } from '../events';
import { device, outside, type SentRequest } from '../outside';

interface FormPart {
  readonly headers: Record<string, string> | readonly (readonly [string, string])[];
  readonly string?: string;
  readonly uri?: string;
}

interface RequestData {
  readonly string?: string;
  readonly base64?: string;
  readonly uri?: string;
  readonly formData?: readonly FormPart[];
}

const BOUNDARY = 'phone-form-boundary';
const HOST_MISSING = 'Unable to resolve host: No address associated with hostname';

const headersOf = (part: FormPart) =>
  Array.isArray(part.headers) ? part.headers : Object.entries(part.headers);

function joined(parts: readonly Uint8Array[]): Uint8Array {
  const all = new Uint8Array(parts.reduce((size, { length }) => size + length, 0));
  let at = 0;
  for (const part of parts) {
    all.set(part, at);
    at += part.length;
  }
  return all;
}

const utf8 = (text: string) => outside.toBytes(text, 'utf8');

/** Throws for a file that is not there, as Android refuses to send it. */
function fileBytes(uri: string): Uint8Array {
  const bytes = device.files.get(uri);
  if (!bytes) throw new Error(`Could not retrieve file for uri ${uri}`);
  return bytes;
}

function formBytes(parts: readonly FormPart[]): Uint8Array {
  const written = parts.flatMap((part) => {
    const head = headersOf(part).map(([name, value]) => `${name}: ${value}\r\n`);
    const content = part.uri === undefined ? utf8(part.string ?? '') : fileBytes(part.uri);
    return [utf8(`--${BOUNDARY}\r\n${head.join('')}\r\n`), content, utf8('\r\n')];
  });
  return joined([...written, utf8(`--${BOUNDARY}--\r\n`)]);
}

function bodyOf(data: RequestData): SentRequest['body'] {
  if (data.formData) return formBytes(data.formData);
  if (data.uri !== undefined) return fileBytes(data.uri);
  if (data.base64 !== undefined) return outside.toBytes(data.base64, 'base64');
  return data.string ?? null;
}

const underWay = new Map<number, () => void>();

export const networking = {
  sendRequest(
    method: string,
    url: string,
    id: number,
    headerList: readonly (readonly [string, string])[],
    data: RequestData,
    responseType: string,
  ) {
    const fail = (reason: string) => emit('didCompleteNetworkResponse', [id, reason, false]);
    const headers = Object.fromEntries(
      headerList.map(([name, value]) => [name.toLowerCase(), value]),
    );
    if (data.formData) headers['content-type'] = `multipart/form-data; boundary=${BOUNDARY}`;
    let body: SentRequest['body'];
    try {
      body = bodyOf(data);
    } catch (error) {
      fail((error as Error).message);
      return;
    }
    const cancel = outside.send({ method, url, headers, body }, (answer) => {
      underWay.delete(id);
      if (!answer) return fail(HOST_MISSING);
      emit('didReceiveNetworkResponse', [id, answer.status, { ...answer.headers }, url]);
      const text = responseType === 'text' ? outside.toText : outside.toBase64;
      if (answer.body.length > 0) emit('didReceiveNetworkData', [id, text(answer.body)]);
      emit('didCompleteNetworkResponse', [id, null, false]);
    });
    underWay.set(id, cancel);
  },
  abortRequest(id: number) {
    underWay.get(id)?.();
    underWay.delete(id);
  },
  clearCookies: (tell: (cleared: boolean) => void) => tell(false),
};

const sockets = new Map<number, ReturnType<typeof outside.connect>>();

export const webSockets = {
  connect(url: string, _protocols: unknown, _options: unknown, id: number) {
    const socket = outside.connect(url, {
      opened: (protocol) => emit('websocketOpen', { id, protocol }),
      received: (data) => emit('websocketMessage', { id, type: 'text', data }),
      closed: (code, reason) => emit('websocketClosed', { id, code, reason }),
      failed: () => emit('websocketFailed', { id, message: HOST_MISSING }),
    });
    sockets.set(id, socket);
  },
  send: (text: string, id: number) => sockets.get(id)?.send(text),
  close: (_code: number, _reason: string, id: number) => sockets.get(id)?.close(),
};

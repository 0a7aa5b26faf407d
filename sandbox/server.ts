import { readFileSync, statSync } from 'node:fs';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import { type AddressInfo, isIP } from 'node:net';
import { extname, join, normalize } from 'node:path';
import { createChatSockets } from './chatSocket';
import { createSandbox, type Sandbox } from './createSandbox';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.css': 'text/css; charset=utf-8',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ico': 'image/x-icon',
  '.ttf': 'font/ttf',
  '.woff2': 'font/woff2',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.woff': 'font/woff',
  '.mp3': 'audio/mpeg',
  '.wav': 'audio/wav',
};

/** Metro takes the next port when its own is in use. */
const LOCAL_PAGE = /^http:\/\/localhost:\d+$/;

const CROSS_ORIGIN = {
  'access-control-allow-headers':
    'authorization, content-type, x-request-id, idempotency-key, x-client-platform, x-installation-id, x-learning-attempt-token, cache-control',
  'access-control-expose-headers': 'x-request-id, retry-after, date',
  // Or a picture that was only shown would answer a script's request from the cache, without leave.
  vary: 'origin',
};

const BROKEN_ANSWER = 'HTTP/1.1 200 OK\r\nContent-Length: 1\r\nContent-Length: 2\r\n\r\n';

/** Where the browser build looks for the invitation that came with its installation. */
const INSTALL_SOURCE_KEY = 'quorvelin.install-source';

export interface RunningSandbox {
  url: string;
  sandbox: Sandbox;
  close(): Promise<void>;
}

export interface ServerOptions {
  /** The port to prefer; a free one takes its place when it is in use. */
  port?: number;
  /** Folder of the browser build, and the address compiled into it that stands for this server. */
  web?: { folder: string; placeholder: string };
  sandbox?: Sandbox;
  /** Lets pages of another local address call the API, as the development server needs. */
  openToOrigins?: boolean;
}

/** Serves the sandbox, and the browser build beside it, to this machine only. */
export async function startServer(options: ServerOptions = {}): Promise<RunningSandbox> {
  const sandbox = options.sandbox ?? createSandbox();
  let url = '';
  const server = createServer((incoming, outgoing) => {
    serve(incoming, outgoing).catch((error) => {
      console.error(error);
      outgoing.destroy();
    });
  });

  const sockets = createChatSockets(sandbox);
  server.on('upgrade', (incoming, line, head) =>
    sockets.upgrade(incoming, line, head, isTrusted(incoming)),
  );

  /**
   * Pages of other sites have no business with a server on this machine. The browser names their
   * origin with each socket and each request that could change anything; with one that only reads,
   * it keeps the answer from them.
   */
  function isTrusted({ headers }: IncomingMessage): boolean {
    const { host, origin = `http://${host}` } = headers;
    const isOwnPage =
      origin === `http://${host}` || (options.openToOrigins === true && LOCAL_PAGE.test(origin));
    return isOwnName(host) && isOwnPage && headers['sec-fetch-site'] !== 'cross-site';
  }

  async function serve(incoming: IncomingMessage, outgoing: ServerResponse): Promise<void> {
    // A stranger can have a name of theirs lead to this machine. To the browser, their page and this
    // server are then one site.
    if (!isOwnName(incoming.headers.host)) {
      outgoing.writeHead(403).end();
      return;
    }
    const address = new URL(`http://${incoming.headers.host}${incoming.url ?? '/'}`);
    if (options.web && !/^\/(api|__sandbox)\//.test(address.pathname)) {
      return sendFile(options.web, address.pathname, outgoing);
    }
    if (!isTrusted(incoming)) {
      outgoing.writeHead(403).end();
      return;
    }
    if (options.openToOrigins) {
      const { origin = '' } = incoming.headers;
      if (LOCAL_PAGE.test(origin)) outgoing.setHeader('access-control-allow-origin', origin);
      for (const [name, value] of Object.entries(CROSS_ORIGIN)) outgoing.setHeader(name, value);
      if (incoming.method === 'OPTIONS') {
        outgoing.writeHead(204).end();
        return;
      }
    }
    const response = await sandbox.handle(await toRequest(incoming, address));
    if (response.type === 'error') {
      // A browser quietly sends a request again when a used connection closes without an answer.
      // A broken answer reaches the app as what it is: a failure of the network.
      incoming.socket.end(BROKEN_ANSWER);
      return;
    }
    outgoing.writeHead(response.status, Object.fromEntries(response.headers));
    outgoing.end(Buffer.from(await response.arrayBuffer()));
  }

  function sendFile(
    web: { folder: string; placeholder: string },
    address: string,
    outgoing: ServerResponse,
  ): void {
    const path = decoded(address);
    const wanted = join(web.folder, normalize(`/${path}`));
    const exists = statSync(wanted, { throwIfNoEntry: false })?.isFile() ?? false;
    // Addresses of screens open the app; a missing file must not pretend to be it.
    if (!exists && extname(path) in TYPES) {
      outgoing.writeHead(404).end();
      return;
    }
    const file = exists ? wanted : join(web.folder, 'index.html');
    const extension = extname(file);
    let body: Buffer | string = readFileSync(file);
    if (extension === '.js') body = withAddress(body, web.placeholder);
    if (extension === '.html') body = withInstallReferral(body.toString('utf8'));
    const lasting = /^\/(_expo|assets|fonts)\//.test(path);
    outgoing.writeHead(200, {
      'content-type': TYPES[extension] ?? 'application/octet-stream',
      'cache-control': lasting ? 'public, max-age=31536000, immutable' : 'no-store',
    });
    outgoing.end(body);
  }

  /** Cut and joined as bytes: to decode the whole script takes longer than to send it. */
  function withAddress(script: Buffer, placeholder: string): Buffer {
    const pieces: Buffer[] = [];
    let from = 0;
    for (let at = script.indexOf(placeholder); at >= 0; at = script.indexOf(placeholder, from)) {
      pieces.push(script.subarray(from, at), Buffer.from(url));
      from = at + placeholder.length;
    }
    return Buffer.concat([...pieces, script.subarray(from)]);
  }

  /** Hands a planted invitation to the app as the phone would: before it starts, and once. */
  function withInstallReferral(page: string): string {
    const { install } = sandbox.world.referrals;
    if (!install) return page;
    sandbox.world.referrals.install = null;
    const value = JSON.stringify(JSON.stringify(install));
    const script = `<script>localStorage.setItem('${INSTALL_SOURCE_KEY}', ${value})</script>`;
    return page.replace('<head>', `<head>${script}`);
  }

  await new Promise<void>((done, fail) => {
    server.once('error', (error: NodeJS.ErrnoException) => {
      if (error.code !== 'EADDRINUSE') return fail(error);
      server.listen(0, '127.0.0.1');
    });
    server.listen(options.port ?? 0, '127.0.0.1', done);
  });
  url = `http://localhost:${(server.address() as AddressInfo).port}`;
  sandbox.media.origin = url;
  return {
    url,
    sandbox,
    close: () =>
      new Promise((done) => {
        sockets.close();
        server.close(() => done());
        server.closeAllConnections();
      }),
  };
}

async function toRequest(incoming: IncomingMessage, address: URL): Promise<Request> {
  const chunks: Buffer[] = [];
  for await (const chunk of incoming) chunks.push(chunk as Buffer);
  const method = incoming.method ?? 'GET';
  const headers = new Headers();
  for (const [name, value] of Object.entries(incoming.headers)) {
    if (value !== undefined) headers.set(name, Array.isArray(value) ? value.join(', ') : value);
  }
  const hasBody = method !== 'GET' && method !== 'HEAD';
  return new Request(address, {
    method,
    headers,
    ...(hasBody ? { body: Buffer.concat(chunks) } : {}),
  });
}

/** Only names can be made to lead here; the emulator knows this machine by a number of its own. */
function isOwnName(host = ''): boolean {
  const name = host.replace(/:\d+$/, '');
  return name === 'localhost' || isIP(name.replace(/^\[|\]$/g, '')) !== 0;
}

/** A path that is no proper text opens the start page. */
function decoded(path: string): string {
  try {
    const text = decodeURIComponent(path);
    return text.includes('\0') ? '/' : text;
  } catch {
    return '/';
  }
}

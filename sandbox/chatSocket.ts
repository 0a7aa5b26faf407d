// The realtime service: as much of its JSON protocol as the app's client speaks. A socket is put on
// its account's channel when it connects, and lasts as long as the token that it showed.
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import { z } from 'zod';
import { Failure } from './answers';
import type { Backend } from './backend';
import { channelOf, SOCKET_PATH } from './world/chat/Realtime';

const PING_SECONDS = 25;

/** After the first the client comes back with fresh data; after the others it stays away. */
const CLOSE = { expired: 3005, badToken: 3500, badRequest: 3501 };

const connectCommand = z.object({
  id: z.int(),
  connect: z.object({ data: z.object({ access_token: z.string() }) }),
});

export function createChatSockets(backend: Backend) {
  const { clock, sessions, world } = backend;
  const { realtime } = world;
  const server = new WebSocketServer({ noServer: true, maxPayload: 64 * 1024 });
  let clients = 0;
  realtime.served = true;

  /** The token's account; the socket is closed if the token is no longer good. */
  function verify(socket: WebSocket, token: string): string | null {
    try {
      const { accountId } = sessions.verify(`Bearer ${token}`);
      if (world.accounts.byId(accountId)?.status === 'active') return accountId;
      socket.close(CLOSE.badToken);
    } catch (error) {
      const isExpired = error instanceof Failure && error.code === 'TOKEN_EXPIRED';
      socket.close(isExpired ? CLOSE.expired : CLOSE.badToken);
    }
    return null;
  }

  function connect(socket: WebSocket, frame: string): void {
    const command = connectCommand.safeParse(firstCommand(frame)).data;
    if (!command) {
      socket.close(CLOSE.badRequest);
      return;
    }
    const token = command.connect.data.access_token;
    const accountId = verify(socket, token);
    if (!accountId) return;

    const channel = channelOf(accountId);
    const send = (reply: object) => socket.send(JSON.stringify(reply));
    clients += 1;
    send({
      id: command.id,
      connect: { client: `c${clients}`, subs: { [channel]: {} }, ping: PING_SECONDS, pong: true },
    });
    const pings = setInterval(() => send({}), PING_SECONDS * 1000);
    const stops = [
      () => clearInterval(pings),
      clock.keepTicking(),
      clock.onDue(() => verify(socket, token)),
      realtime.closings.subscribe((code) => socket.close(code)),
      realtime.publications.subscribe((id, data) => {
        if (id === accountId && verify(socket, token)) send({ push: { channel, pub: { data } } });
      }),
    ];
    socket.once('close', () => {
      for (const stop of stops) stop();
    });
  }

  return {
    /** `trusted` says that the request comes from where the API would be open to. */
    upgrade(request: IncomingMessage, line: Duplex, head: Buffer, trusted: boolean): void {
      const refusal = !trusted
        ? '403 Forbidden'
        : request.url !== SOCKET_PATH
          ? '404 Not Found'
          : realtime.refusing
            ? '503 Service Unavailable'
            : null;
      if (refusal) {
        line.on('error', () => line.destroy());
        line.end(`HTTP/1.1 ${refusal}\r\nConnection: close\r\n\r\n`, () => line.destroy());
        return;
      }
      server.handleUpgrade(request, line, head, (socket) => {
        socket.on('error', () => socket.terminate());
        // All that a client says after its first frame is the answer to a ping.
        socket.once('message', (frame) => connect(socket, String(frame)));
      });
    },

    close(): void {
      realtime.served = false;
      for (const socket of server.clients) socket.terminate();
      server.close();
    },
  };
}

function firstCommand(frame: string): unknown {
  try {
    return JSON.parse(frame.split('\n', 1).join());
  } catch {
    return null;
  }
}

/*
 * Tests the realtime socket with a running server and a `ws` client: who may open one, what it
 * hears and when it is closed. Each test has its own server. `connect` shows a token, and
 * `connectAs` takes one from a new session and also reads the reply.
 */
import { once } from 'node:events';
import { WebSocket } from 'ws';
import { accountOf } from './backend';
import { type RunningSandbox, startServer } from './server';

let server: RunningSandbox;
beforeEach(async () => {
  server = await startServer();
});
afterEach(() => server.close());

function open(headers: Record<string, string> = {}): WebSocket {
  return new WebSocket(server.sandbox.world.realtime.runtime('').url, { headers });
}

const frame = async (socket: WebSocket) => JSON.parse(String((await once(socket, 'message'))[0]));
const closeCode = async (socket: WebSocket) => (await once(socket, 'close'))[0];

async function connect(access_token: string): Promise<WebSocket> {
  const socket = open();
  await once(socket, 'open');
  socket.send(JSON.stringify({ id: 1, connect: { data: { access_token } } }));
  return socket;
}

async function connectAs(who: string): Promise<WebSocket> {
  const { sandbox } = server;
  const socket = await connect(
    sandbox.sessions.open(accountOf(sandbox, who).id, null).access_token,
  );
  // Takes the reply to the connect command, so that the next frame is a push.
  await frame(socket);
  return socket;
}

test.each([
  { origin: 'https://evil.example' },
  { origin: 'http://localhost:1' },
  { host: 'evil.example' },
])('a socket with %j is turned away', async (headers) => {
  // A refused handshake arrives as an `error` event with the status in its message.
  const [error] = await once(open(headers), 'error');
  expect(error.message).toContain('403');
});

test('a socket hears its own account alone, for as long as its token is good', async () => {
  const { clock, sessions, world } = server.sandbox;
  expect(await closeCode(await connect('made up'))).toBe(3500);

  const socket = await connectAs('xiaoyu');
  // This message does not concern xiaoyu. If it leaked, its frame would come first and carry
  // another version.
  world.chat.act.say('yuhang', 'manivanh', '你好');
  world.chat.act.say('manivanh', 'xiaoyu', '你好');
  const { id } = accountOf(server.sandbox, 'xiaoyu');
  expect((await frame(socket)).push).toEqual({
    channel: world.realtime.runtime(id).channel,
    pub: { data: { sync_version: world.realtime.versionOf(id), reason: 'message' } },
  });
  // Exactly the token's lifetime, so it expires now.
  clock.advance(sessions.accessSeconds * 1000);
  expect(await closeCode(socket)).toBe(3005);

  const revoked = await connectAs('xiaoyu');
  sessions.close(() => true);
  expect(await closeCode(revoked)).toBe(3500);
});

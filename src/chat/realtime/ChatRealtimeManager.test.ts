import { ForbiddenError, NetworkError, UnauthorizedError } from '../../core/errors/appError';
import { createListeners } from '../../core/state/store';
import { type RealtimeHandlers, RealtimeRefusal } from '../../platform/realtimeClient';
import { type ChatRealtimeEvent, ChatRealtimeManager } from './ChatRealtimeManager';

const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);

function setUp(mode = 'websocket') {
  const phases = createListeners();
  const client = { connect: jest.fn(), disconnect: jest.fn() };
  const onTerminal = jest.fn(async () => {});
  const events: ChatRealtimeEvent[] = [];
  let active = true;
  const ports = {
    runtime: jest.fn(async () => ({ mode, url: 'ws://chat', channel: 'mine' })),
    data: jest.fn(async () => ({ access_token: 'token', server_managed_expiry: true as const })),
    create: jest.fn((_url: string, _handlers: RealtimeHandlers) => client),
    isActive: () => active,
    onActiveChange: phases.subscribe,
  };
  const manager = new ChatRealtimeManager(onTerminal, ports);
  manager.subscribe((event) => events.push(event));
  return {
    ...ports,
    manager,
    client,
    onTerminal,
    /** The events since the last look. */
    heard: () => events.splice(0),
    async start(): Promise<RealtimeHandlers> {
      manager.start();
      await pass();
      events.length = 0;
      return ports.create.mock.lastCall?.[1] as RealtimeHandlers;
    },
    setActive(next: boolean) {
      active = next;
      phases.notify();
    },
  };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['mine', { sync_version: '42', reason: 'recall' }, true],
  ['mine', { sync_version: '42', reason: 'edit' }, false],
  ['mine', { sync_version: '42' }, false],
  ['other', { sync_version: '42' }, null],
  ['mine', { sync_version: 42 }, null],
  ['mine', { sync_version: '4a2' }, null],
  ['mine', null, null],
])('a publication on %s of %j is hard: %s', async (channel, data, hard) => {
  const { start, heard } = setUp();
  (await start()).onPublication(channel, data);
  const event = { state: 'connecting', refresh: true, hard, version: '42' };
  expect(heard()).toEqual(hard === null ? [] : [event]);
});

test.each([
  [1, 2],
  [3000, 1],
  [3500, 2],
])('closed with %i, it has connected %i times a second later', async (code, count) => {
  const { start, heard, client } = setUp();
  (await start()).onDisconnected(code);
  await pass(1000);
  expect(heard()).toEqual([{ state: 'disconnected', refresh: true }]);
  expect(client.connect).toHaveBeenCalledTimes(count);
});

test('it rests in the background and catches up on return', async () => {
  const { start, heard, client, setActive } = setUp();
  const handlers = await start();
  setActive(false);
  handlers.onDisconnected(3500);
  await pass(90_000);
  expect(heard()).toEqual([{ state: 'disconnected' }]);
  expect(client.disconnect).toHaveBeenCalled();
  setActive(true);
  await pass(30_000);
  expect(client.connect).toHaveBeenCalledTimes(2);
  expect(heard().filter(({ refresh }) => refresh)).toHaveLength(2);
});

test('without a socket it asks for a refresh every second', async () => {
  const { start, heard, create } = setUp('simulated');
  await start();
  await pass(3000);
  expect(heard()).toEqual(Array(3).fill({ state: 'connected', refresh: true }));
  expect(create).not.toHaveBeenCalled();
});

test.each([
  [new NetworkError(), false],
  [new UnauthorizedError(), true],
  [new UnauthorizedError('Too old', { code: 'TOKEN_EXPIRED' }), false],
  [new UnauthorizedError('Firewall', { status: 401, details: '<html>' }), false],
  [new ForbiddenError('', { code: 'ACCOUNT_CLOSED' }), true],
])('%s ends the session: %s', async (error, ends) => {
  const { start, runtime, create, onTerminal } = setUp();
  runtime.mockRejectedValueOnce(error);
  await start();
  await pass(5000);
  expect(onTerminal).toHaveBeenCalledTimes(ends ? 1 : 0);
  expect(create).toHaveBeenCalledTimes(ends ? 0 : 1);
});

test('a stopped run says nothing, makes no client and hands out no token', async () => {
  const { manager, start, heard, data, create } = setUp();
  const handlers = await start();
  const asked = Promise.allSettled([handlers.connectionData(), handlers.connectionData()]);
  manager.start();
  manager.stop();
  heard();
  handlers.onConnected();
  await pass(60_000);
  expect(await asked).toEqual(
    Array(2).fill({ status: 'rejected', reason: expect.any(RealtimeRefusal) }),
  );
  expect([heard(), data.mock.calls.length, create.mock.calls.length]).toEqual([[], 1, 1]);
});

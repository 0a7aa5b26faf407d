import { createListeners } from '../../core/state/store';
import type { PushNotification } from '../../platform/pushTypes';
import { openTappedChats } from './openTappedChats';
import { type PushBinding, startChatNotifications } from './startChatNotifications';

const CONVERSATION = 'c4a70000-0000-4000-8000-000000000000';
const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);

function setUp() {
  const tokens = createListeners<[string]>();
  const returns = createListeners();
  const ports = {
    installation: async () => 'phone',
    permission: jest.fn(async () => true),
    token: jest.fn(async () => 'first'),
    bind: jest.fn(async (_binding: PushBinding, _signal: AbortSignal) => {}),
    onToken: tokens.subscribe,
    onForeground: returns.subscribe,
  };
  const sent = () => ports.bind.mock.calls.map(([{ token, enabled }]) => `${token} ${enabled}`);
  return {
    ...ports,
    tokens,
    returns,
    sent,
    start: () => startChatNotifications(ports),
  };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a refusal is bound, and so is the permission that is given later', async () => {
  const { start, permission, returns, sent } = setUp();
  permission.mockResolvedValueOnce(false);
  start();
  await pass();
  returns.notify();
  await pass();
  expect(sent()).toEqual(['permission-disabled false', 'first true']);
});

test('a failing binding backs off, gives way to a new token at once, and ends with the run', async () => {
  const { start, bind, tokens, sent } = setUp();
  bind.mockRejectedValue(new Error('offline'));
  const stop = start();
  for (const [tried, wait] of [1000, 2000, 4000, 8000, 16_000, 32_000, 60_000].entries()) {
    await pass(wait - 1);
    expect(bind).toHaveBeenCalledTimes(tried + 1);
    await pass(1);
  }
  tokens.notify('second');
  await pass();
  stop();
  await pass(120_000);
  expect(sent().slice(7)).toEqual(['first true', 'second true']);
  expect(bind.mock.lastCall?.[1].aborted).toBe(true);
});

test('a token that is refreshed during a check is the only one sent', async () => {
  const { start, token, tokens, sent } = setUp();
  token.mockImplementationOnce(async () => {
    tokens.notify('second');
    return 'first';
  });
  start();
  await pass();
  expect(sent()).toEqual(['second true']);
});

test('a check that fails while a binding waits is still repeated', async () => {
  const { start, bind, permission, returns, sent } = setUp();
  bind.mockRejectedValueOnce(new Error('offline'));
  start();
  await pass();
  permission.mockRejectedValueOnce(new Error('busy')).mockResolvedValue(false);
  returns.notify();
  await pass(1000);
  expect(sent().at(-1)).toBe('permission-disabled false');
});

test.each([
  [{ user_id: 'me', conversation_id: CONVERSATION }, 1],
  [{ user_id: 'other', conversation_id: CONVERSATION }, 0],
  [{ user_id: 'me', conversation_id: '../settings' }, 0],
  [{}, 0],
])('a tap on %j opens %i conversations', (data, count) => {
  const taps = createListeners<[PushNotification]>();
  const open = jest.fn();
  openTappedChats('me', open, { onOpen: taps.subscribe, initial: async () => null });
  taps.notify({ data });
  expect(open.mock.calls).toEqual(Array(count).fill([CONVERSATION]));
});

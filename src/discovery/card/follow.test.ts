import { QueryClient } from '@tanstack/react-query';
import { accountOf } from '../../../sandbox/backend';
import { connectSandbox } from '../../../sandbox/testing';
import { socialApi } from '../../social/api/socialApi';
import { socialKey } from '../../social/queries/socialKeys';
import { createFollow } from './follow';

function setUp() {
  const { sandbox, account } = connectSandbox();
  const id = sandbox.world.social.profiles.of(accountOf(sandbox, 'haoran').id)?.id ?? '';
  const cache = new QueryClient({
    defaultOptions: { queries: { gcTime: Number.POSITIVE_INFINITY } },
  });
  const key = socialKey(account.id, 'relationship', id);
  cache.setQueryData(key, { following: false });
  const follow = createFollow(id, {
    cache,
    scope: { account: account.id, isCurrent: () => true, canSend: () => true },
    send: (idempotencyKey) => socialApi.relationshipAction(id, 'follow', idempotencyKey),
    discardStored: () => {},
  });
  const action = {
    current: jest.fn(() => true),
    advance: jest.fn(async () => true),
    release: jest.fn(),
    drag: () => {},
    openConversation: () => false,
  };
  return { sandbox, account, follow, action, cached: () => cache.getQueryData(key) };
}

test('a refused follow keeps the card, and succeeds later with the same key', async () => {
  const { sandbox, account, follow, action, cached } = setUp();
  sandbox.world.social.restrict(account.id);
  await follow.run(action);
  expect(follow.getSnapshot().error).toMatchObject({ kind: 'forbidden' });
  expect(action.advance).not.toHaveBeenCalled();
  expect(action.release).toHaveBeenCalled();
  expect(cached()).toEqual({ following: false });

  sandbox.world.social.restrict(account.id, false);
  await follow.run(action);
  expect(action.advance).toHaveBeenCalledWith('right');
  expect(new Set(sandbox.switches.calls.map((call) => call.idempotencyKey)).size).toBe(1);
});

test('a follow that arrives after the card was left still reaches the cache', async () => {
  const { follow, action, cached } = setUp();
  const running = follow.run(action);
  action.current.mockReturnValue(false);
  await running;
  expect(cached()).toEqual({ following: true });
});

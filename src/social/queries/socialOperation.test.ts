import { QueryClient } from '@tanstack/react-query';
import { NetworkError, NotFoundError } from '../../core/errors/appError';
import { OperationKeys } from '../api/OperationKeys';
import { socialKey } from './socialKeys';
import { runSocialOperation } from './socialOperation';

const post = (id: string, author: string, visibility: string) => ({
  id,
  author: { id: author },
  visibility,
  media: [{ image_urls: { feed: `/${id}` } }],
});
const FEED = [
  post('open', 'p', 'public'),
  post('close', 'p', 'followers'),
  post('x', 'q', 'followers'),
];
const TAILS = {
  feed: ['feed'],
  reports: ['reports'],
  deck: ['discovery', 'single', {}],
  relationship: ['relationship', 'p'],
  image: ['image', '/close'],
};

function setUp() {
  const cache = new QueryClient();
  for (const tail of Object.values(TAILS)) {
    cache.setQueryData(socialKey('me', ...tail), { pages: [{ items: FEED }], pageParams: [null] });
  }
  const scope = { account: 'me', isCurrent: () => true, canSend: () => true };
  const ports = { cache, scope, keys: new OperationKeys(), discardStored: jest.fn() };
  const affected = () =>
    Object.entries(TAILS)
      .flatMap(([name, tail]) => {
        const state = cache.getQueryState(socialKey('me', ...tail));
        if (!state?.data) return `-${name}`;
        return state.isInvalidated ? `~${name}` : [];
      })
      .join(' ');
  return { ports, cache, scope, affected };
}

// "~" is invalidated, "-" is dropped.
const ALL_INVALID = '~feed ~reports ~deck ~relationship ~image';
const ALL_DROPPED = '-feed -reports -deck -relationship -image';

test.each([
  ['photo-delete', '', false, ALL_INVALID, false],
  ['delete-post:1', '', false, ALL_INVALID, true],
  ['partner-settings', '', false, ALL_INVALID, false],
  ['report:social_post:1', '', false, '~reports', false],
  ['unblock-list', '', false, ALL_DROPPED, false],
  ['profile-state', '', false, ALL_DROPPED, true],
  ['relation:p', 'unfollow', false, ALL_DROPPED, true],
  ['relation:p', 'block', true, ALL_DROPPED, true],
  ['relation:p', 'follow', true, '-reports -deck ~relationship', true],
  ['relation:p', 'unfollow', true, '~feed -reports -deck ~relationship -image', true],
])('%s %s (in the feed: %s)', async (name, input, preserveCommunityFeed, effect, discards) => {
  const { ports, affected } = setUp();
  await runSocialOperation({ name, write: async () => 1, preserveCommunityFeed }, input, ports);
  expect(affected()).toBe(effect);
  expect(ports.discardStored).toHaveBeenCalledTimes(discards ? 1 : 0);
});

test("an unfollow in the feed takes out that author's posts for followers and no others", async () => {
  const { ports, cache } = setUp();
  const operation = { name: 'relation:p', write: async () => 1, preserveCommunityFeed: true };
  await runSocialOperation(operation, 'unfollow', ports);
  expect(cache.getQueryData(socialKey('me', 'feed'))).toMatchObject({
    pages: [{ items: [{ id: 'open' }, { id: 'x' }] }],
  });
});

test.each([
  [new NetworkError(), ''],
  [new NotFoundError(), ALL_DROPPED],
])('a write that fails with %s', async (failure, effect) => {
  const { ports, affected } = setUp();
  const operation = { name: 'like:1', write: () => Promise.reject(failure) };
  await expect(runSocialOperation(operation, true, ports)).rejects.toBe(failure);
  expect(affected()).toBe(effect);
});

test('a write that outlives its account touches nothing', async () => {
  const { ports, scope, affected } = setUp();
  const write = async () => Object.assign(scope, { isCurrent: () => false });
  await expect(runSocialOperation({ name: 'profile-state', write }, 1, ports)).rejects.toThrow(
    'Session superseded',
  );
  expect(affected()).toBe('');
  expect(ports.discardStored).not.toHaveBeenCalled();
});

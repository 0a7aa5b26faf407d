import { act, waitFor } from '@testing-library/react-native';
import { memo } from 'react';
import { accountOf } from '../../../sandbox/backend';
import { connectSandbox } from '../../../sandbox/testing';
import { networkState } from '../../core/network/networkState';
import { createStore } from '../../core/state/store';
import { useStore } from '../../core/state/useController';
import type { RelationshipAction } from '../api/profileRecords';
import { socialApi } from '../api/socialApi';
import { renderSocial } from '../testing';
import { SocialLoadScope } from './SocialLoadScope';
import { useSocialOperation } from './useSocialOperation';
import { useSocialPages } from './useSocialPages';
import { useSocialData, useSocialQuery } from './useSocialQuery';

jest.mock('../../startup/startupCacheInstance', () => ({
  startupCache: { discardSocial: () => {} },
}));

const PATH = '/api/v1/social';

function open<Result>(useHook: () => Result, options?: Parameters<typeof renderSocial>[1]) {
  const hook = {} as { current: Result };
  const app = renderSocial(() => {
    hook.current = useHook();
    return null;
  }, options);
  const calls = (path: string) => app.sandbox.switches.callsOf(PATH + path);
  /** The cache tells its screens a moment after the answer. */
  async function atRest(): Promise<void> {
    await waitFor(() => expect(app.cache.isFetching()).toBe(0));
    await act(() => new Promise((done) => setTimeout(done, 5)));
  }
  return { ...app, hook, calls, atRest };
}

const useReads = () => ({
  me: useSocialQuery(['me'], socialApi.me),
  catalog: useSocialData(['catalog'], socialApi.catalog),
  followers: useSocialPages(['relationships', 'followers'], (cursor, signal) =>
    socialApi.relationships('followers', cursor, signal),
  ),
});

test('a return to the screen reads the fresh kinds once, a return to the app all of them', async () => {
  const { navigation, calls, atRest } = open(useReads);
  const counts = () => ['/me', '/catalog', '/relationships'].map((path) => calls(path).length);
  await atRest();
  expect(counts()).toEqual([1, 1, 1]);

  await act(async () => navigation.navigate('SocialMe'));
  await act(async () => networkState.update({ foreground: false }));
  await act(async () => networkState.update({ foreground: true }));
  await atRest();
  expect(counts()).toEqual([1, 1, 1]);

  await act(async () => navigation.goBack());
  await atRest();
  expect(counts()).toEqual([1, 2, 2]);

  await act(async () => networkState.update({ foreground: false }));
  await act(async () => networkState.update({ foreground: true }));
  await atRest();
  expect(counts()).toEqual([2, 3, 3]);
});

test('a failure that passes keeps the content, a refusal hides it', async () => {
  const { hook, sandbox, atRest } = open(useReads);
  await atRest();
  await act(() => hook.current.followers.fetchNextPage());
  await atRest();
  const shown = () => [Boolean(hook.current.me.data), hook.current.followers.items.length > 20];
  for (const [status, code, isShown] of [
    [429, 'RATE_LIMITED', true],
    [409, 'CONFLICT', false],
  ] as const) {
    sandbox.switches.add({ path: `${PATH}/*`, times: 2, answer: { status, code } });
    await act(() => Promise.all([hook.current.me.refetch(), hook.current.followers.refetch()]));
    await atRest();
    expect(shown()).toEqual([isShown, isShown]);
  }
});

test('a load scope that is switched off gives up its read and takes it up again later', async () => {
  const load = createStore({ enabled: true, priority: 'visible' as const });
  const signals: AbortSignal[] = [];
  const never = (signal: AbortSignal) => new Promise(() => signals.push(signal));
  open(() => useSocialData(['post', 'p'], never), {
    around: ({ children }) => <SocialLoadScope value={useStore(load)}>{children}</SocialLoadScope>,
  });
  await act(async () => load.update({ enabled: false }));
  await act(async () => load.update({ enabled: true }));
  expect(signals.map(({ aborted }) => aborted)).toEqual([true, false]);
});

const shownPost = createStore('first');
const postReads: AbortSignal[] = [];
const Post = memo(function Post() {
  const never = (signal: AbortSignal) => new Promise(() => postReads.push(signal));
  useSocialData(['post', useStore(shownPost)], never);
  return null;
});

test('a memoised component, too, gives up the read of its present key in the background', async () => {
  renderSocial(Post);
  await act(async () => shownPost.set('second'));
  await act(async () => networkState.update({ foreground: false }));
  expect(postReads.map(({ aborted }) => aborted)).toEqual([true, true]);
  await act(async () => networkState.update({ foreground: true }));
});

function openFollowing(key: string) {
  const connection = connectSandbox();
  const { social } = connection.sandbox.world;
  const other = accountOf(connection.sandbox, key).id;
  const id = social.profiles.of(other)?.id ?? '';
  const app = open(
    () => ({
      relationship: useSocialData(['relationship', id], () => socialApi.relationship(id)),
      write: useSocialOperation(`relation:${id}`, (action: RelationshipAction, idempotencyKey) =>
        socialApi.relationshipAction(id, action, idempotencyKey),
      ),
    }),
    { connection },
  );
  async function follow(): Promise<string> {
    const outcome = await act(() =>
      app.hook.current.write.mutateAsync('follow').then(
        () => 'done',
        (error) => error.kind ?? error.message,
      ),
    );
    await app.atRest();
    return outcome;
  }
  const path = `/profiles/${id}/follow`;
  const keys = () => new Set(app.calls(path).map((call) => call.idempotencyKey));
  return { ...app, social, other, follow, keys, path: PATH + path };
}

test('a follow that is refused, then lost, then repeated keeps one key and counts once', async () => {
  const { hook, sandbox, social, account, other, follow, keys, path } = openFollowing('haoran');
  const followers = () => social.relationships.list(other, 'followers').length;
  const before = followers();
  social.restrict(account.id);
  expect(await follow()).toBe('forbidden');
  social.restrict(account.id, false);
  sandbox.switches.add({ path, times: 1, drop: 'after' });
  expect(await follow()).toBe('network');
  expect(await follow()).toBe('done');
  expect(keys().size).toBe(1);
  expect(followers()).toBe(before + 1);
  expect(hook.current.relationship?.following).toBe(true);

  await follow();
  expect(keys().size).toBe(2);
});

test('a session that is being restored keeps data and key; another account gets neither', async () => {
  const app = openFollowing('yuhang');
  app.sandbox.switches.add({ path: app.path, times: 3, drop: 'before' });
  await app.follow();

  await app.interrupt();
  expect(await app.follow()).toBe('Login required');
  expect(app.hook.current.relationship?.matched).toBe(true);
  await app.restore();
  await app.follow();
  expect(app.keys().size).toBe(1);

  await app.changeAccount();
  expect(app.hook.current.relationship).toBeUndefined();
  await app.changeAccount('xiaoyu');
  await app.follow();
  expect(app.keys().size).toBe(2);
  expect(app.hook.current.relationship?.matched).toBe(false);
});

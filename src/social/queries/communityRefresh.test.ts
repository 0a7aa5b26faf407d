import {
  type InfiniteData,
  InfiniteQueryObserver,
  QueryClient,
  QueryObserver,
} from '@tanstack/react-query';
import { NetworkError } from '../../core/errors/appError';
import { createQueryClient } from '../../core/query/queryClient';
import type { SocialPostRecord } from '../api/postRecords';
import type { SocialPage } from '../api/profileRecords';
import { socialApi } from '../api/socialApi';
import { refreshCommunityRelationship, refreshPost } from './communityRefresh';
import { prependListed } from './listedEntries';
import { socialKey } from './socialKeys';

const FEED = socialKey('me', 'feed');
const PAGES = 4;

const readPost = jest.spyOn(socialApi, 'post');
afterEach(() => readPost.mockReset());

const post = (id: number, liked = false) => ({ id: `${id}`, liked_by_me: liked });

/** A feed of one post a page, read down to its third. */
async function openFeed() {
  const cache = new QueryClient();
  const reads: number[] = [];
  let arrival = Promise.resolve();
  const feed = new InfiniteQueryObserver(cache, {
    queryKey: FEED,
    initialPageParam: 0,
    getNextPageParam: (_, pages) => (pages.length < PAGES ? pages.length : undefined),
    queryFn: async ({ pageParam }): Promise<SocialPage<SocialPostRecord>> => {
      reads.push(pageParam);
      await arrival;
      return { items: [post(pageParam)], pagination: { has_more: false } };
    },
    staleTime: Number.POSITIVE_INFINITY,
  });
  feed.subscribe(() => {});
  while ((feed.getCurrentResult().data?.pages.length ?? 0) < 3) await feed.fetchNextPage();
  reads.length = 0;
  return {
    cache,
    feed,
    reads,
    liked: () =>
      cache
        .getQueryData<InfiniteData<SocialPage<SocialPostRecord>>>(FEED)
        ?.pages.flatMap(({ items }) => items.filter((item) => item.liked_by_me))
        .map(({ id }) => id),
    /** What is read from now on arrives when it is let go. */
    hold(): () => void {
      let letGo = () => {};
      arrival = new Promise((resolve) => {
        letGo = resolve;
      });
      return letGo;
    },
  };
}

type Feed = Awaited<ReturnType<typeof openFeed>>;

test('a like reads its post, and no page of the feed', async () => {
  const { cache, reads, liked } = await openFeed();
  readPost.mockResolvedValue(post(2, true));
  await refreshPost(cache, 'me', '2');
  expect(liked()).toEqual(['2']);
  expect(reads).toEqual([]);
});

test.each<[string, (feed: Feed) => Promise<unknown>, (feed: Feed) => void]>([
  ['arrives', ({ feed }) => feed.refetch(), () => {}],
  ['brings the next page', ({ feed }) => feed.fetchNextPage(), () => {}],
  [
    'is given up',
    ({ feed }) => feed.refetch(),
    ({ cache }) => void cache.cancelQueries({ queryKey: FEED }),
  ],
])('a like stays when a read from before it %s', async (_, read, meanwhile) => {
  const feed = await openFeed();
  const letGo = feed.hold();
  const reading = read(feed);
  readPost.mockResolvedValue(post(2, true));
  await refreshPost(feed.cache, 'me', '2');
  meanwhile(feed);
  letGo();
  await reading;
  expect(feed.liked()).toEqual(['2']);
});

test.each<[string, (leave: () => void, feed: Feed) => unknown]>([
  ['somebody leaves the post', (leave) => leave()],
  [
    'its author is followed',
    (_leave, { cache }) => refreshCommunityRelationship(cache, 'me', 'ann', false),
  ],
])('a like shows in the feed also when %s before it was read', async (_, happens) => {
  const feed = await openFeed();
  const queryKey = socialKey('me', 'post', '2');
  feed.cache.setQueryData(queryKey, post(2));
  const page = new QueryObserver(feed.cache, {
    queryKey,
    queryFn: () => post(2),
    staleTime: Infinity,
  });
  const leave = page.subscribe(() => {});
  let answer = (_: SocialPostRecord) => {};
  readPost.mockReturnValueOnce(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  const refreshed = refreshPost(feed.cache, 'me', '2');
  await happens(leave, feed);
  answer(post(2, true));
  await refreshed;
  expect(feed.liked()).toEqual(['2']);
  expect(feed.reads).toEqual([]);
});

test('of two answers about one post the later question counts', async () => {
  const { cache, liked } = await openFeed();
  let answerFirst = (_: SocialPostRecord) => {};
  readPost.mockReturnValueOnce(
    new Promise((resolve) => {
      answerFirst = resolve;
    }),
  );
  const first = refreshPost(cache, 'me', '2');
  readPost.mockResolvedValueOnce(post(2, true));
  await refreshPost(cache, 'me', '2');
  answerFirst(post(2));
  await first;
  expect(liked()).toEqual(['2']);
});

test('a post that cannot be read comes with its lists, and a list that is due stays so', async () => {
  const { cache, reads } = await openFeed();
  const own = socialKey('me', 'my-posts');
  cache.setQueryData(own, { pages: [{ items: [post(2)] }], pageParams: [0] });
  await cache.invalidateQueries({ queryKey: own });
  readPost.mockResolvedValueOnce(post(2, true));
  await refreshPost(cache, 'me', '2');
  expect(cache.getQueryState(own)).toMatchObject({
    isInvalidated: true,
    data: { pages: [{ items: [{ liked_by_me: true }] }] },
  });
  readPost.mockRejectedValueOnce(new NetworkError());
  await refreshPost(cache, 'me', '2');
  expect(reads).toEqual([0]);
});

test('lists of people show an unfollow at once, and are read when somebody comes to them', async () => {
  const cache = new QueryClient();
  const lists = ['following', 'followers'].map((kind) => socialKey('me', 'relationships', kind));
  for (const key of lists) {
    cache.setQueryData(key, { pages: [{ items: [{ id: 'ann' }, { id: 'ben' }] }], pageParams: [] });
  }
  const relationship = { following: false, followed_by: true, matched: false };
  jest
    .spyOn(socialApi, 'relationship')
    .mockResolvedValue({ ...relationship, blocked_by_me: false, can_message: false });
  await refreshCommunityRelationship(cache, 'me', 'ann', true);
  expect(lists.map((key) => cache.getQueryState(key))).toMatchObject([
    { isInvalidated: true, data: { pages: [{ items: [{ id: 'ben' }] }] } },
    { isInvalidated: true, data: { pages: [{ items: [{ id: 'ann', relationship }, {}] }] } },
  ]);
});

test('a list that was being read for the first time when its person was followed has the person', async () => {
  const page = (...ids: string[]) => ({ items: ids.map((id) => ({ id })) });
  let answer = (_: unknown) => {};
  const before = new Promise((resolve) => {
    answer = resolve;
  });
  const queryFn = jest.fn().mockReturnValueOnce(before).mockResolvedValue(page('ann', 'ben'));
  const cache = createQueryClient();
  const following = new InfiniteQueryObserver(cache, {
    queryKey: socialKey('me', 'relationships', 'following'),
    initialPageParam: 0,
    getNextPageParam: () => undefined,
    queryFn,
    staleTime: Number.POSITIVE_INFINITY,
  });
  following.subscribe(() => {});
  const relationship = { following: true, followed_by: true, matched: true };
  jest
    .spyOn(socialApi, 'relationship')
    .mockResolvedValue({ ...relationship, blocked_by_me: false, can_message: true });
  await refreshCommunityRelationship(cache, 'me', 'ann', false);
  answer(page('ben'));
  await new Promise((resolve) => setTimeout(resolve));
  const { data } = following.getCurrentResult();
  // Its timers would keep the test run waiting for minutes.
  cache.clear();
  expect(data?.pages).toEqual([page('ann', 'ben')]);
});

test('a new post stands among the own ones at once, unless the answer holds only its id', () => {
  const cache = new QueryClient();
  const own = socialKey('me', 'my-posts');
  cache.setQueryData(own, { pages: [{ items: [post(1)] }], pageParams: [0] });
  prependListed(cache, own, { id: '2' });
  prependListed(cache, own, { id: '3', author: { id: 'me' } });
  expect(cache.getQueryData(own)).toMatchObject({ pages: [{ items: [{ id: '3' }, { id: '1' }] }] });
});

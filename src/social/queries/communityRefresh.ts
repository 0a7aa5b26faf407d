import type { InfiniteData, Query, QueryClient } from '@tanstack/react-query';
import type { SocialPostRecord } from '../api/postRecords';
import type { SocialPage } from '../api/profileRecords';
import { socialKey } from './socialKeys';

type PostPages = InfiniteData<SocialPage<SocialPostRecord>>;

/** A tie to one person changes none of them. */
const KEPT_KINDS: readonly unknown[] = ['me', 'capabilities', 'feed', 'image', 'discovery'];

const isNotKept = ({ queryKey }: Query) => !KEPT_KINDS.includes(queryKey[2]);

function cachedPosts(cache: QueryClient, account: string): SocialPostRecord[] {
  const dataOf = <Data>(kind: string) =>
    cache
      .getQueriesData<Data>({ queryKey: socialKey(account, kind) })
      .flatMap(([, data]) => (data === undefined ? [] : [data]));
  const lists = [...dataOf<PostPages>('feed'), ...dataOf<PostPages>('profile-posts')];
  return [
    ...dataOf<SocialPostRecord>('post'),
    ...lists.flatMap(({ pages }) => pages.flatMap(({ items }) => items)),
  ];
}

/** What the author shows to followers only leaves the feed in place, and its pictures the cache. */
function dropFollowersPosts(cache: QueryClient, account: string, profileId: string) {
  const isLost = ({ author, visibility }: SocialPostRecord) =>
    author?.id === profileId && visibility === 'followers';
  const addresses = new Set<unknown>(
    cachedPosts(cache, account)
      .filter(isLost)
      .flatMap(({ media }) => media ?? [])
      .flatMap(({ image_urls }) => Object.values(image_urls ?? {})),
  );
  const feed = socialKey(account, 'feed');
  cache.setQueryData<PostPages>(
    feed,
    (data) =>
      data && {
        ...data,
        pages: data.pages.map((page) => ({
          ...page,
          items: page.items.filter((post) => !isLost(post)),
        })),
      },
  );
  return Promise.all([
    cache.resetQueries({
      queryKey: socialKey(account, 'image'),
      predicate: ({ queryKey }) => addresses.has(queryKey[3]),
    }),
    cache.invalidateQueries({ queryKey: feed, exact: true }),
  ]);
}

/**
 * After following or unfollowing. Every list keeps its entries while it is read again, and with them
 * the place where it was left; the person's own page starts anew.
 */
export async function refreshCommunityRelationship(
  cache: QueryClient,
  account: string,
  profileId: string,
  unfollow: boolean,
): Promise<void> {
  const others = { queryKey: socialKey(account), predicate: isNotKept };
  await Promise.all([
    cache.cancelQueries(others),
    unfollow && cache.cancelQueries({ queryKey: socialKey(account, 'feed') }),
  ]);
  const dropping = unfollow && dropFollowersPosts(cache, account, profileId);
  await Promise.all([
    dropping,
    cache.resetQueries({ queryKey: socialKey(account, 'profile', profileId) }),
    cache.resetQueries({ queryKey: socialKey(account, 'profile-posts', profileId) }),
    cache.invalidateQueries(others),
  ]);
}

import { postPictures } from '../../discovery/posts/postRules';
import type { PostVisibility, SocialPostRecord } from '../../social/api/postRecords';

export type ContentTab = 'all' | 'photos' | 'videos';
export type PostFilter = 'all' | PostVisibility;

export interface Totals {
  readonly posts: string;
  readonly photos: string;
}

export function shownContent(items: readonly SocialPostRecord[], filter: PostFilter) {
  const posts = items.filter(
    (post) => !post.deleted && (filter === 'all' || post.visibility === filter),
  );
  const photos = posts.flatMap((post) =>
    postPictures(post).map((media, index) => ({ post, media, isFirst: index === 0 })),
  );
  return { posts, photos };
}

/** "12", or "20+" while there is more than was read. */
export const countText = (count: number, hasMore: boolean) => `${count}${hasMore ? '+' : ''}`;

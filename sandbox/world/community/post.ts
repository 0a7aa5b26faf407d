import type { PostVisibility } from '../../../src/social/api/postRecords';
import type { Place } from '../../paging';

export const MODERATIONS = ['approved', 'pending', 'rejected', 'restricted'] as const;

export type Moderation = (typeof MODERATIONS)[number];

/** What posts and comments have in common. People are named by their account's id. */
export interface Entry {
  id: string;
  author: string;
  at: number;
  /** Orders entries of the same millisecond. */
  serial: number;
  content: string | null;
  moderation: Moderation;
  deleted: boolean;
}

export interface PostPicture {
  assetId: string;
  /** Its name for `imageUrls`. */
  picture: string;
  caption: string | null;
  altText: string | null;
}

export interface Post extends Entry {
  visibility: PostVisibility;
  layout: 'grid' | 'list';
  place: string | null;
  pictures: PostPicture[];
  likes: Set<string>;
  /** Replies too. */
  comments: Comment[];
}

export interface Comment extends Entry {
  post: Post;
  /** The comment under which a reply is listed. */
  top: Comment | null;
}

export const newestFirst = ({ at, serial }: Entry): Place => [-at, -serial];
export const oldestFirst = ({ at, serial }: Entry): Place => [at, serial];

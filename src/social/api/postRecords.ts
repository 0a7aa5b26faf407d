// Posts and comments as the social service sends them, and the body of a new post.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { drawables, maybeText, maybeTexts, text } from '../../core/http/shapeParts';
import { photoList, type Removable, type SocialImageUrls } from './profileRecords';

/**
 * Checks what is drawn of an author. The `id` that the interface adds is declared for the compiler
 * and not verified on arrival.
 */
const author = z.object({ display_name: maybeText, photos: photoList });

export interface SocialAuthor extends z.infer<typeof author> {
  readonly id: string;
}

/**
 * A missing or null author passes. The custom schema hands the checked object on as it came, with
 * its further members.
 */
const maybeAuthor = z.custom<SocialAuthor>(fits(author)).nullish();

export type PostVisibility = 'public' | 'followers';

const media = z.object(maybeTexts('caption', 'alt_text'));

/**
 * `asset_id` and `position` are taken on trust from the type; the check covers the two texts.
 */
export interface SocialPostMedia extends Removable, z.infer<typeof media> {
  readonly asset_id: string;
  readonly position: number;
  readonly image_urls?: SocialImageUrls;
}

/**
 * The id is the one member demanded outright. Media may be absent, but a single entry that fails
 * its check fails the whole post.
 */
export const postShape = z.object({
  id: text,
  author: maybeAuthor,
  ...maybeTexts('content', 'location_name'),
  ...drawables('like_count', 'comment_count'),
  media: z.array(z.custom<SocialPostMedia>(fits(media))).nullish(),
});

/**
 * The members added here are outside `postShape`, so a wrong value in them does not make the post
 * unreadable.
 */
export interface SocialPostRecord extends z.infer<typeof postShape> {
  readonly visibility?: PostVisibility;
  readonly media_layout?: 'grid' | 'list';
  readonly published_at?: string;
  readonly liked_by_me?: boolean;
  /** Absent means approved. */
  readonly moderation_status?: string;
  /** A removed post is kept as a placeholder. */
  readonly deleted?: boolean;
}

export const commentShape = z.object({ id: text, author: maybeAuthor, content: maybeText });

export interface SocialCommentRecord extends z.infer<typeof commentShape> {
  readonly created_at?: string;
  readonly deleted?: boolean;
  /** Absent means approved; in any other state only its author sees the comment. */
  readonly moderation_status?: string;
}

export interface NewPost {
  readonly content: string | null;
  readonly visibility: PostVisibility;
  readonly media_ids: readonly string[];
  readonly location_name?: string;
  /**
   * Sent for the list layout alone; a grid can be expressed only by leaving the member out.
   */
  readonly media_layout?: 'list';
  readonly media_details?: readonly {
    readonly asset_id: string;
    readonly caption: string | null;
    readonly alt_text: string | null;
  }[];
}

export type ReportSubjectType =
  | 'social_profile'
  | 'social_profile_photo'
  | 'social_profile_prompt'
  | 'social_post'
  | 'social_post_comment';

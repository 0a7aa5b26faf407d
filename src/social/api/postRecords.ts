import type { Removable, SocialImageUrls, SocialPhoto } from './profileRecords';

export interface SocialAuthor {
  readonly id: string;
  readonly display_name: string;
  readonly photos?: readonly SocialPhoto[];
}

export type PostVisibility = 'public' | 'followers';

export interface SocialPostMedia extends Removable {
  readonly asset_id: string;
  readonly position: number;
  readonly image_urls?: SocialImageUrls;
  readonly caption?: string | null;
  readonly alt_text?: string | null;
}

export interface SocialPostRecord {
  readonly id: string;
  readonly author?: SocialAuthor;
  readonly content?: string | null;
  readonly visibility?: PostVisibility;
  readonly media?: readonly SocialPostMedia[];
  readonly media_layout?: 'grid' | 'list';
  readonly location_name?: string | null;
  readonly published_at?: string;
  readonly like_count?: number;
  readonly comment_count?: number;
  readonly liked_by_me?: boolean;
  /** Absent means approved. */
  readonly moderation_status?: string;
  /** A removed post is kept as a placeholder. */
  readonly deleted?: boolean;
}

export interface SocialCommentRecord {
  readonly id: string;
  readonly author?: SocialAuthor;
  readonly content?: string | null;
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

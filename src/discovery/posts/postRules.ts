// What a post's record means for whoever draws it.
import type { TextChooser } from '../../core/i18n/useText';
import { activeItems } from '../../social/api/items';
import type { SocialAuthor, SocialPostMedia, SocialPostRecord } from '../../social/api/postRecords';
import { stateLabel } from '../../social/kit/options';

export type PostPresentation = 'community' | 'partner' | 'profile' | 'settings';

export const isApproved = ({ moderation_status }: { readonly moderation_status?: string }) =>
  !moderation_status || moderation_status === 'approved';

export interface PostStatus {
  readonly label: string;
  readonly tone: 'error' | 'warning' | 'success';
}

/** None for a record that says nothing about moderation. */
export function postStatus(post: SocialPostRecord, t: TextChooser): PostStatus | undefined {
  const { moderation_status: status, deleted } = post;
  if (!status) return undefined;
  const label = stateLabel(deleted ? 'deleted' : status === 'approved' ? 'active' : status, t);
  if (deleted || status === 'rejected' || status === 'restricted') return { label, tone: 'error' };
  return { label, tone: status === 'pending' ? 'warning' : 'success' };
}

/** Parts a last line that holds nothing but tags from the text above it. */
export function splitTagLine(content: string): { text: string; tags: string | null } {
  const lastBreak = content.lastIndexOf('\n');
  const line = content.slice(lastBreak + 1);
  const holdsTags = lastBreak >= 0 && line.split(/\s+/).every((word) => /^#\S/.test(word));
  if (!holdsTags) return { text: content, tags: null };
  let end = lastBreak;
  while (end > 0 && '\r\n'.includes(content.charAt(end - 1))) end -= 1;
  return { text: content.slice(0, end), tags: line };
}

export function postPictures(post: SocialPostRecord): SocialPostMedia[] {
  if (post.deleted) return [];
  return activeItems(post.media).sort((one, other) => one.position - other.position);
}

export function pictureLabel(
  picture: SocialPostMedia,
  index: number,
  count: number,
  t: TextChooser,
): string {
  return picture.alt_text || t(`图片 ${index + 1}，共 ${count} 张`, `ຮູບ ${index + 1} / ${count}`);
}

export const avatarPhoto = (author: SocialAuthor | null | undefined) =>
  activeItems(author?.photos).find(isApproved);

export function postShareMessage({ id, author }: SocialPostRecord): string {
  return `${author?.display_name ?? ''}\npivra://social/posts/${encodeURIComponent(id)}`;
}

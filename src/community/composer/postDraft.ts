import type { NewPost, PostVisibility } from '../../social/api/postRecords';
import { characterCount } from '../../ui/fields/textField';
import type { PhotoLayout } from '../photos/PostDraftGrid';
import type { PostPhotoDraft } from '../photos/postPhotos';
import { MAX_POST_TEXT } from '../widgets/postLimits';

/** All of a post that is being written, but for its photos. */
export interface PostDraft {
  /** As it was typed. */
  readonly text: string;
  readonly visibility: PostVisibility;
  readonly layout: PhotoLayout;
  readonly place: string | null;
}

type Photos = readonly Pick<PostPhotoDraft, 'assetId' | 'caption' | 'altText'>[];

export const NEW_DRAFT: PostDraft = {
  text: '',
  visibility: 'followers',
  layout: 'grid',
  place: null,
};

export const isDraftEmpty = ({ text }: PostDraft, photos: Photos): boolean =>
  text.trim() === '' && photos.length === 0;

export const isDraftTooLong = ({ text }: PostDraft, photos: Photos): boolean =>
  [text, ...photos.flatMap(({ caption, altText }) => [caption, altText])].some(
    (each) => characterCount(each) > MAX_POST_TEXT,
  );

const trimmed = (text: string) => text.trim() || null;

/** For photos that are uploaded. */
export function postBody({ text, visibility, layout, place }: PostDraft, photos: Photos): NewPost {
  const media = photos.map(({ assetId = '', caption, altText }) => ({
    asset_id: assetId,
    caption: trimmed(caption),
    alt_text: trimmed(altText),
  }));
  const details = media.filter(({ caption, alt_text }) => caption || alt_text);
  return {
    content: trimmed(text),
    visibility,
    media_ids: media.map(({ asset_id }) => asset_id),
    ...(place && { location_name: place }),
    ...(layout === 'list' && { media_layout: 'list' }),
    ...(details.length > 0 && { media_details: details }),
  };
}

export const hasTextOf = (body: NewPost | undefined, { text }: PostDraft): boolean =>
  body?.content === trimmed(text);

// What a person's page and its viewer say, as plain functions of the records.
import { formatShortDate } from '../../core/i18n/formatDate';
import { parseIsoDateTime } from '../../core/i18n/isoDateTime';
import type { TextChooser } from '../../core/i18n/useText';
import { postPictures } from '../../discovery/posts/postRules';
import { ageText, byPosition, joined } from '../../profile/fields/profileFields';
import { activeItems } from '../../social/api/items';
import type { SocialPostRecord } from '../../social/api/postRecords';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { countries, genders, optionLabel } from '../../social/kit/options';

export type PartnerTab = 'all' | 'photos' | 'videos';

/**
 * A profile photo is found by id alone. For a post, the index is zero-based and counts within
 * postPictures of that post.
 */
export type MediaSelection =
  | { readonly kind: 'photo'; readonly id: string }
  | { readonly kind: 'post'; readonly id: string; readonly index: number };

/**
 * Ownership is read from the presence of user_id; nothing is compared with the signed-in account.
 */
export const isOwnProfile = (profile: SocialProfileRecord) => profile.user_id !== undefined;

export const activePhotos = (profile: SocialProfileRecord) =>
  byPosition(activeItems(profile.photos));

/**
 * The order is fixed: age, gender, place. A hidden or missing fact becomes an empty text that the
 * filter drops, so a profile with its age hidden starts at gender. Hiding the location removes
 * country, region and city together, as they form one chip.
 */
export function factTexts(profile: SocialProfileRecord, t: TextChooser): string[] {
  const { privacy, age, gender, country_code, region, city } = profile;
  const country = optionLabel(countries(t), country_code);
  return [
    privacy?.age_hidden ? '' : ageText(age, t),
    optionLabel(genders(t), gender),
    privacy?.location_hidden ? '' : joined([country, region, city], '，'),
  ].filter((text): text is string => Boolean(text));
}

/** The last line of the viewer; without a post it is about a profile photo. */
export function metaLine(
  post: SocialPostRecord | undefined,
  index: number,
  t: TextChooser,
): string {
  if (!post) return t('资料照片', 'ຮູບໂປຣໄຟລ໌');
  // A missing or unreadable date leaves the day out and the rest of the line stands: published_at
  // 'soon' with no visibility gives just the followers text.
  const day = parseIsoDateTime(post.published_at);
  // The counter appears from two pictures on. Index 2 of four reads "3/4".
  const count = postPictures(post).length;
  return joined([
    // The year comes first in both languages.
    day && formatShortDate(day, 'zh'),
    post.visibility === 'public' ? t('公开', 'ສາທາລະນະ') : t('关注者可见', 'ຜູ້ຕິດຕາມ'),
    count > 1 ? `${index + 1}/${count}` : '',
  ]);
}

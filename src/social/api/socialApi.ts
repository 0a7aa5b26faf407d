// Stateless: caching, gating and the keys of writes are the business of `queries/`. Every operation
// is asynchronous, so that an id which cannot stand in a path fails like any other request.
import type { z } from 'zod';
import { answerOf, names, pathSegment } from '../../core/http/checked';
import { isRecord } from '../../core/http/envelope';
import { pageAt } from '../../core/http/shapeParts';
import { UPLOAD_TIMEOUT_MS } from '../../core/http/transport';
import { publicSocialImageUrl } from '../../core/images/socialImages';
import type {
  DiscoveryBody,
  DiscoveryPage,
  DiscoveryPreferences,
  PartnerRegionPage,
  PartnerSettings,
  PartnerSettingsRecord,
  SocialPreferencesRecord,
} from './discoveryRecords';
import { placeReads } from './placeReads';
import type { NewPost, ReportSubjectType, SocialPostRecord } from './postRecords';
import type { SocialProfileInput } from './profileInput';
import type {
  GreetingResult,
  ProfileAction,
  RelationshipAction,
  RelationshipKind,
  SocialCapabilities,
  SocialCatalog,
  SocialImageUrls,
  SocialMeRecord,
  SocialProfileRecord,
  SocialRelationshipRecord,
  UploadPurpose,
  UploadSlot,
} from './profileRecords';
import {
  type Cursor,
  PAGE_LIMIT,
  type Signal,
  socialRead,
  socialRecord,
  socialWrite,
} from './socialRequests';
import {
  commentPage,
  discoveryPage,
  isCatalog,
  isOwnProfile,
  isPartnerSettings,
  isPost,
  isPreferences,
  isProfile,
  isRegionPage,
  postPage,
  profilePage,
} from './socialShapes';

const REGION_LIMIT = 100;

/**
 * Undoing an action is a POST to a `delete` path below the action itself.
 */
const RELATIONSHIP_PATHS: Readonly<Record<RelationshipAction, string>> = {
  follow: 'follow',
  unfollow: 'follow/delete',
  block: 'block',
  unblock: 'block/delete',
};

const places = placeReads('/partners/places');
/**
 * `pathSegment` encodes the id, `a/b c` becoming `a%2Fb%20c`, and throws for one such as `..`.
 * Callers of these three helpers are therefore async, which turns the throw into a rejection.
 */
const profilePath = (id: string) => `/profiles/${pathSegment(id)}`;
const postPath = (id: string) => `/posts/${pathSegment(id)}`;
const commentPath = (id: string) => `/comments/${pathSegment(id)}`;

/**
 * Shared by the lists read by cursor. A `kind` or cursor that is undefined does not appear in the
 * address.
 */
async function page<Page extends z.ZodObject<{ items: z.ZodType }>>(
  path: string,
  shape: Page,
  cursor: Cursor,
  signal: Signal,
  kind?: string,
): Promise<z.infer<Page>> {
  const data = await socialRead(path, signal, { kind, cursor, limit: PAGE_LIMIT });
  // The cursor also decides how strict the check is: a first page whose items are all unreadable
  // is an error, while a further one becomes an empty page, so what was already loaded can stay.
  return answerOf(pageAt(cursor, shape), { data });
}

/** A write to one of the account's own records, which names the version that it changes. */
const change = (path: string, fields: object, expectedVersion: number, key: string) =>
  socialWrite(`/me/${path}`, { ...fields, expected_version: expectedVersion }, key);

/**
 * The writes here carry the profile's version. In `saveProfile`, version 0 is a real version and
 * leads to a change; only null or undefined creates a profile.
 */
const ownProfile = {
  capabilities: (signal?: Signal) =>
    socialRecord<SocialCapabilities>('/capabilities', isRecord, signal),
  catalog: (signal?: Signal) => socialRecord<SocialCatalog>('/catalog', isCatalog, signal),
  me: (signal?: Signal) => socialRecord<SocialMeRecord>('/me', isOwnProfile, signal),

  /** Without a version it creates the profile. */
  saveProfile: (input: SocialProfileInput, version: number | null | undefined, key: string) =>
    version === undefined || version === null
      ? socialWrite('/profiles', input, key)
      : change('profile', input, version, key),
  // Sends just the fields given, beside the version, where `saveProfile` sends the whole input.
  patchProfile: (fields: Partial<SocialProfileInput>, version: number, key: string) =>
    change('profile', fields, version, key),
  // The action is part of the path, so the body holds nothing but `expected_version`.
  profileAction: (action: ProfileAction, version: number, key: string) =>
    change(`profile/${action}`, {}, version, key),

  addPhoto: (assetId: string, version: number, key: string) =>
    change('photos', { asset_id: assetId }, version, key),
  orderPhotos: (photoIds: readonly string[], version: number, key: string) =>
    change('photos/order', { photo_ids: photoIds }, version, key),
  // Async because of the id in its path; `addPhoto` and `orderPhotos` carry ids in the body, where
  // nothing has to be encoded.
  deletePhoto: async (photoId: string, version: number, key: string) =>
    change(`photos/${pathSegment(photoId)}/delete`, {}, version, key),
  setCover: (assetId: string, version: number, key: string) =>
    change('cover', { asset_id: assetId }, version, key),

  // Saving addresses a prompt by its template code, whereas `deletePrompt` takes the id of the
  // prompt itself.
  savePrompt: async (
    templateCode: string,
    answer: string,
    position: number,
    version: number,
    key: string,
  ) => change(`prompts/${pathSegment(templateCode)}`, { answer, position }, version, key),
  deletePrompt: async (promptId: string, version: number, key: string) =>
    change(`prompts/${pathSegment(promptId)}/delete`, {}, version, key),
};

const discovering = {
  preferences: (signal?: Signal) =>
    socialRecord<SocialPreferencesRecord>('/me/preferences', isPreferences, signal),
  savePreferences(values: DiscoveryPreferences, version: number, key: string) {
    // Picks the five members by name, so that a caller may pass a whole preferences record without
    // its own `version` going out in the body.
    const { min_age, max_age, genders, countries, goals } = values;
    return change('preferences', { min_age, max_age, genders, countries, goals }, version, key);
  },

  partnerSettings: (signal?: Signal) =>
    socialRecord<PartnerSettingsRecord>('/me/partner-settings', isPartnerSettings, signal),
  // Does not use `change`, which takes a number: this version is opaque, and the caller puts it
  // into the body as it was received.
  applyPartnerSettings: (body: PartnerSettings & { expected_version: unknown }, key: string) =>
    socialWrite('/me/partner-settings', body, key),
  // Regions are paged by offset instead of by cursor. The caller continues from the `next_offset`
  // of the page before.
  partnerRegions: (parent: string | null | undefined, q = '', offset = 0, signal?: Signal) =>
    socialRead<PartnerRegionPage>(
      '/partner-regions',
      signal,
      { parent, q, offset, limit: REGION_LIMIT },
      isRegionPage,
    ),
  partnerPlaces: places.search,
  partnerPlace: places.place,

  /** A read, although a POST: the same key asks for the same recommendation run. */
  async discovery(
    body: DiscoveryBody,
    recommendationKey: string,
    signal?: Signal,
  ): Promise<DiscoveryPage> {
    const options = { signal, background: true };
    const data = await socialWrite('/discovery', body, recommendationKey, options);
    // Follows the same rule as `page`: the cursor of the request tells a first page from a further
    // one.
    return answerOf(pageAt(body.cursor, discoveryPage), { data });
  },
  // The impression's id is also the idempotency key, so a repeated call must pass the same id to
  // count as the same view.
  impression: async (profileId: string, recommendationKey: string, impressionId: string) =>
    socialWrite(
      `${profilePath(profileId)}/impressions`,
      { recommendation_key: recommendationKey, impression_id: impressionId },
      impressionId,
      { background: true },
    ),
};

const others = {
  profile: async (profileId: string, signal?: Signal) =>
    socialRecord<SocialProfileRecord>(profilePath(profileId), isProfile, signal),
  relationship: async (profileId: string, signal?: Signal) =>
    socialRecord<SocialRelationshipRecord>(
      `${profilePath(profileId)}/relationship`,
      isRecord,
      signal,
    ),
  // The answer must name the peer, because a direct chat is opened with that id.
  greeting: async (profileId: string, key: string) =>
    socialWrite<GreetingResult>(`${profilePath(profileId)}/greeting`, {}, key, {
      validate: names('peer_user_id'),
    }),
  relationshipAction: async (profileId: string, action: RelationshipAction, key: string) =>
    socialWrite(`${profilePath(profileId)}/${RELATIONSHIP_PATHS[action]}`, {}, key),
  // Blocks have a path of their own and send no `kind`; the other three lists share one path and
  // are told apart by it.
  relationships: (kind: RelationshipKind, cursor?: Cursor, signal?: Signal) =>
    kind === 'blocks'
      ? page('/blocks', profilePage, cursor, signal)
      : page('/relationships', profilePage, cursor, signal, kind),

  report(
    subjectType: ReportSubjectType,
    subjectId: string,
    reasonCode: string,
    description: string,
    key: string,
  ) {
    // A description of blanks alone is left out of the body altogether, not sent as an empty text.
    const text = description.trim();
    const subject = { subject_type: subjectType, subject_id: subjectId, reason_code: reasonCode };
    return socialWrite('/reports', text ? { ...subject, description: text } : subject, key);
  },
};

const posts = {
  feed: (cursor?: Cursor, signal?: Signal) => page('/feed', postPage, cursor, signal),
  myPosts: (cursor?: Cursor, signal?: Signal) => page('/me/posts', postPage, cursor, signal),
  profilePosts: async (profileId: string, cursor?: Cursor, signal?: Signal) =>
    page(`${profilePath(profileId)}/posts`, postPage, cursor, signal),
  post: async (postId: string, signal?: Signal) =>
    socialRecord<SocialPostRecord>(postPath(postId), isPost, signal),
  createPost: (body: NewPost, key: string) => socialWrite('/posts', body, key),
  deletePost: async (postId: string, key: string) =>
    socialWrite(`${postPath(postId)}/delete`, {}, key),
  // Takes the state wanted, not a toggle, so repeating a call asks for the same result.
  like: async (postId: string, liked: boolean, key: string) =>
    socialWrite(`${postPath(postId)}/${liked ? 'like' : 'like/delete'}`, {}, key),

  comments: async (postId: string, cursor?: Cursor, signal?: Signal) =>
    page(`${postPath(postId)}/comments`, commentPage, cursor, signal),
  replies: async (commentId: string, cursor?: Cursor, signal?: Signal) =>
    page(`${commentPath(commentId)}/replies`, commentPage, cursor, signal),
  // A missing or empty reply id makes a top-level comment, and the member is then absent from the
  // body.
  comment: async (
    postId: string,
    content: string,
    replyToCommentId: string | null | undefined,
    key: string,
  ) =>
    socialWrite(
      `${postPath(postId)}/comments`,
      replyToCommentId ? { content, reply_to_comment_id: replyToCommentId } : { content },
      key,
    ),
  deleteComment: async (commentId: string, key: string) =>
    socialWrite(`${commentPath(commentId)}/delete`, {}, key),
};

const images = {
  // First of two steps. `upload` needs the `upload_id` from this slot, and the `asset_id` is what
  // `addPhoto`, `setCover` or a new post's `media_ids` refer to later; hence both are demanded.
  uploadRequest: (purpose: UploadPurpose, key: string) =>
    socialWrite<UploadSlot>('/uploads', { purpose }, key, {
      validate: names('upload_id', 'asset_id'),
    }),
  // Sends the content as base64 text within JSON, under the transport's separate timeout for
  // uploads. The returned image addresses are not checked here.
  upload: async (uploadId: string, contentBase64: string, key: string) =>
    socialWrite<{ readonly image_urls: SocialImageUrls }>(
      `/uploads/${pathSegment(uploadId)}`,
      { content_base64: contentBase64 },
      key,
      { timeoutMs: UPLOAD_TIMEOUT_MS },
    ),

  /** The address to load for a path. Nothing is sent. */
  async image(path: string, signal?: Signal): Promise<string> {
    // Checked before the address is worked out, so a cancelled request rejects even for a valid
    // path.
    if (signal?.aborted) throw new Error('Image request cancelled');
    const address = publicSocialImageUrl(path);
    if (!address) throw new Error('Public image URL is unavailable');
    return address;
  },
};

/**
 * One flat object: a name used in two groups would silently resolve to the later one, so operation
 * names must differ across all five.
 */
export const socialApi = { ...ownProfile, ...discovering, ...others, ...posts, ...images };

// A profile on the wire: whole for its owner, and as much as others may see.
import type {
  SocialPhoto,
  SocialProfileRecord,
  SocialPrompt,
} from '../../../src/social/api/profileRecords';
import { imageUrls } from '../../pictures/library';
import { interestOf, templateOf } from './catalog';
import { ageIn, completeness, type Entry, type Photo, type Profile, type Prompt } from './profile';
import type { Social } from './Social';

/**
 * Deletion is told by comparing with null, so a time of 0 would count as deleted too.
 */
const entryOf = ({ id, position, deletedAt }: Entry) => ({
  id,
  position,
  deleted: deletedAt !== null,
  deleted_at: deletedAt === null ? null : new Date(deletedAt).toISOString(),
});

const byPosition = (one: { position: number }, other: { position: number }) =>
  one.position - other.position;

const photoOf = (photo: Photo): SocialPhoto => ({
  ...entryOf(photo),
  image_urls: imageUrls(photo.picture),
  moderation_status: photo.moderation,
});

/**
 * A deleted prompt keeps its place and question, but its answer is blanked, for its owner as well.
 * An unknown template gives an empty Chinese question, and the Lao one is left out when there is
 * none.
 */
function promptOf(prompt: Prompt): SocialPrompt {
  const { question_zh = '', question_lo } = templateOf(prompt.templateCode) ?? {};
  return {
    ...entryOf(prompt),
    template_code: prompt.templateCode,
    question_zh,
    ...(question_lo && { question_lo }),
    answer: prompt.deletedAt === null ? prompt.answer : '',
  };
}

/** The photos that others are sent. */
export function publicPhotos({ photos }: Profile): SocialPhoto[] {
  // Filtering makes a new array, so sorting it leaves the profile's own order alone.
  return photos
    .filter(({ moderation }) => moderation === 'approved')
    .map(photoOf)
    .sort(byPosition);
}

function common(profile: Profile) {
  // The birth date is taken out here so that the fields spread into both views can't carry it;
  // ownView adds it back.
  const { birth_date: _, interest_codes, relationship_goals, ...fields } = profile.fields;
  // An older profile sends its first goal, or null, in place of the list. Interest codes that the
  // catalog does not know are dropped.
  return {
    id: profile.id,
    profile_status: profile.status,
    ...fields,
    ...(profile.isOlder
      ? { relationship_goal: relationship_goals[0] ?? null }
      : { relationship_goals }),
    interests: interest_codes.flatMap((code) => interestOf(code) ?? []),
    prompts: profile.prompts.map(promptOf).sort(byPosition),
    cover: profile.cover ? { image_urls: imageUrls(profile.cover) } : null,
    privacy: { age_hidden: profile.hideAge, location_hidden: profile.hideLocation },
  };
}

/**
 * Adds what othersView leaves out, such as the account id, version and birth date, and shows
 * photos whatever their moderation. One reading of the clock serves both age and completeness.
 */
export function ownView(social: Social, profile: Profile): SocialProfileRecord {
  const now = social.clock.now();
  return {
    ...common(profile),
    user_id: profile.accountId,
    version: profile.version,
    birth_date: profile.fields.birth_date,
    age: ageIn(profile, now),
    photos: profile.photos.map(photoOf).sort(byPosition),
    completeness_score: completeness(profile, social.policy, now).score,
    eligibility: social.eligibility(profile.accountId),
  };
}

export function othersView(social: Social, viewer: string, profile: Profile): SocialProfileRecord {
  // The nulls for a hidden region and city must come after the common fields, since a later spread
  // overrides an earlier one.
  return {
    ...common(profile),
    age: profile.hideAge ? null : ageIn(profile, social.clock.now()),
    ...(profile.hideLocation && { region: null, city: null }),
    photos: publicPhotos(profile),
    peer_online: social.isOnline(profile.accountId),
    relationship: social.relationships.record(viewer, profile.accountId),
  };
}

// A profile as the backend keeps it, and what follows from it alone.
import type { SocialProfileInput } from '../../../src/social/api/profileInput';
import type { ProfileStatus } from '../../../src/social/api/profileRecords';
import { ageOf } from '../people';
import { interestOf } from './catalog';

/** Removed entries stay in their list; the others hold the positions from 1. */
export interface Entry {
  id: string;
  position: number;
  /**
   * When it was removed; null while it is in use.
   */
  deletedAt: number | null;
}

export interface Photo extends Entry {
  /** Its name for `imageUrls`. */
  picture: string;
  moderation: 'approved' | 'pending' | 'rejected';
}

export interface Prompt extends Entry {
  templateCode: string;
  answer: string;
}

export interface Profile {
  id: string;
  accountId: string;
  createdAt: number;
  version: number;
  status: ProfileStatus;
  fields: SocialProfileInput;
  photos: Photo[];
  prompts: Prompt[];
  cover: string | null;
  hideAge: boolean;
  hideLocation: boolean;
  /** Sent with the single `relationship_goal` of older records. */
  isOlder: boolean;
}

export interface Policy {
  minimum_age: number;
  minimum_completeness: number;
}

/**
 * Every new profile holds this same object, arrays included. Fields must therefore be replaced and
 * not changed in place, or one person's edit would show in other new profiles.
 */
const EMPTY_FIELDS: SocialProfileInput = {
  display_name: '',
  gender: null,
  birth_date: null,
  country_code: null,
  region: null,
  city: null,
  occupation: null,
  education_level: null,
  bio: null,
  relationship_goals: [],
  languages: [],
  interest_codes: [],
};

/**
 * Starts as a draft, which `canSee` in `Social` shows to nobody but its owner.
 */
export function newProfile(id: string, accountId: string, createdAt: number): Profile {
  return {
    id,
    accountId,
    createdAt,
    version: 1,
    status: 'draft',
    fields: EMPTY_FIELDS,
    photos: [],
    prompts: [],
    cover: null,
    hideAge: false,
    hideLocation: false,
    isOlder: false,
  };
}

/** Those that are not removed, by position. */
export function live<Item extends Entry>(entries: readonly Item[]): Item[] {
  // `filter` makes a new array, so the sort leaves the stored order alone.
  return entries
    .filter(({ deletedAt }) => deletedAt === null)
    .sort((one, other) => one.position - other.position);
}

export function ageIn({ fields }: Profile, now: number): number | null {
  return fields.birth_date ? ageOf({ birthDate: fields.birth_date }, now) : null;
}

/**
 * Ten checks bring ten points each, eight basics and two extras, but the score alone does not make
 * a profile complete.
 */
export function completeness(profile: Profile, policy: Policy, now: number) {
  const { fields } = profile;
  const age = ageIn(profile, now);
  // Unknown and inactive codes do not count: five codes with 'pen_pals' among them make four.
  const interests = fields.interest_codes.filter((code) => interestOf(code)?.is_active).length;
  const basics = [
    fields.display_name.trim(),
    fields.gender,
    age !== null && age >= policy.minimum_age && age <= 100,
    fields.country_code,
    fields.relationship_goals.length,
    live(profile.photos).length,
    fields.languages.length,
    interests >= 3 && interests <= 10,
  ];
  const extras = [fields.bio?.trim(), live(profile.prompts).length >= 2];
  const score = [...basics, ...extras].filter(Boolean).length * 10;
  // All basics without extras score 80 and pass a minimum of 80. Seven basics with both extras
  // score 90 and still fail, because a basic is lacking.
  return { score, isComplete: basics.every(Boolean) && score >= policy.minimum_completeness };
}

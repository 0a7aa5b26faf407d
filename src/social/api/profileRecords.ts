// People as the social service sends them. Whatever a list entry or an older record may lack is
// optional: no check on arrival demands it, and readers tolerate its absence.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { isRecord } from '../../core/http/envelope';
import { drawables, maybeText, maybeTexts, text, textList } from '../../core/http/shapeParts';
import type { SocialImageVariant } from '../../core/images/socialImages';

export type SocialImageUrls = Readonly<Partial<Record<SocialImageVariant, string>>>;

export type ProfileStatus = 'draft' | 'active' | 'paused' | 'closed';
export type ProfileAction = 'publish' | 'pause' | 'resume' | 'close' | 'reopen';
export type Gender = 'male' | 'female' | 'other';
type ProficiencyLevel = 'beginner' | 'elementary' | 'intermediate' | 'advanced' | 'fluent';

/** An entry that stays in its list after it was removed. */
export interface Removable {
  readonly deleted?: boolean;
  readonly deleted_at?: string | null;
}

const language = z.object({ language_code: maybeText });

export interface SocialLanguage extends z.infer<typeof language> {
  readonly is_native: boolean;
  readonly is_learning: boolean;
  /** Null for the native language. */
  readonly proficiency_level: ProficiencyLevel | null;
}

const interest = z.object(maybeTexts('name_zh', 'name_lo'));

export interface SocialInterest extends z.infer<typeof interest> {
  readonly code: string;
  /** False once it is no longer offered. */
  readonly is_active?: boolean;
}

export interface SocialPhoto extends Removable {
  readonly id: string;
  /** 1 is the primary photo. */
  readonly position: number;
  readonly image_urls?: SocialImageUrls;
  /** Absent means approved. */
  readonly moderation_status?: string;
}

export const photoList = z.array(z.custom<SocialPhoto>(isRecord)).nullish();

const question = z.object(maybeTexts('question_zh', 'question_lo'));
const prompt = question.extend({ answer: maybeText });

export interface SocialPrompt extends Removable, z.infer<typeof prompt> {
  readonly id: string;
  readonly template_code: string;
  readonly position: number;
}

const eligibility = z.object({ reasons: textList.readonly().nullish() });

export interface SocialEligibility extends z.infer<typeof eligibility> {
  /** May appear in discovery. */
  readonly discover: boolean;
  /** May follow, like, comment, greet and post. */
  readonly interact: boolean;
}

export interface SocialRelationshipRecord {
  readonly following: boolean;
  readonly followed_by: boolean;
  readonly blocked_by_me: boolean;
  readonly matched: boolean;
  readonly can_message: boolean;
}

export const profileShape = z.object({
  id: text,
  ...maybeTexts('display_name', 'birth_date', 'country_code', 'region', 'city'),
  ...maybeTexts('occupation', 'education_level', 'bio'),
  ...drawables('age', 'completeness_score'),
  relationship_goals: textList.readonly().nullish(),
  /** What older records carry in place of the list. */
  relationship_goal: maybeText,
  languages: z
    .array(z.custom<SocialLanguage>(fits(language)))
    .readonly()
    .nullish(),
  interests: z.array(z.custom<SocialInterest>(fits(interest))).nullish(),
  photos: photoList,
  prompts: z.array(z.custom<SocialPrompt>(fits(prompt))).nullish(),
  eligibility: z.custom<SocialEligibility>(fits(eligibility)).nullish(),
});

export interface SocialProfileRecord extends z.infer<typeof profileShape> {
  /** On the viewer's own profile only, which is how readers know it. */
  readonly user_id?: string;
  /** Absent while the profile has never been saved. */
  readonly version?: number;
  readonly profile_status?: ProfileStatus;
  readonly gender?: Gender | null;
  readonly cover?: { readonly image_urls?: SocialImageUrls } | null;
  readonly privacy?: { readonly age_hidden?: boolean; readonly location_hidden?: boolean };
  readonly peer_online?: boolean | null;
  readonly relationship?: SocialRelationshipRecord;
}

export interface SocialMeRecord {
  /** Null while the account has no social profile. */
  readonly profile?: SocialProfileRecord | null;
}

export interface SocialCapabilities {
  readonly profile: boolean;
  readonly community: boolean;
  readonly follow: boolean;
}

export interface SocialPromptTemplate extends z.infer<typeof question> {
  readonly code: string;
  readonly is_active?: boolean;
}

export const catalogShape = z.object({
  interests: z.array(interest),
  prompt_templates: z.array(question),
});

export interface SocialCatalog {
  readonly interests: readonly SocialInterest[];
  readonly prompt_templates: readonly SocialPromptTemplate[];
  readonly policy?: { readonly minimum_age?: number; readonly minimum_completeness?: number };
}

export type RelationshipAction = 'follow' | 'unfollow' | 'block' | 'unblock';
export type RelationshipKind = 'following' | 'followers' | 'matches' | 'blocks';

export interface GreetingResult {
  /** The user id with which a direct chat is opened. */
  readonly peer_user_id: string;
}

export type UploadPurpose = 'profile_photo' | 'profile_cover' | 'post_image';

export interface UploadSlot {
  readonly upload_id: string;
  readonly asset_id: string;
}

/** One page of a list that is read by cursor. */
export interface SocialPage<Item> {
  readonly items: readonly Item[];
  readonly pagination: { readonly has_more: boolean; readonly next_cursor?: string | null };
}

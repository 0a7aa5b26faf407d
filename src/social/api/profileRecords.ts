// People as the social service sends them. Whatever a list entry or an older record may lack is
// optional: no check on arrival demands it, and readers tolerate its absence.
import type { SocialImageVariant } from '../../core/images/socialImages';

export type SocialImageUrls = Readonly<Partial<Record<SocialImageVariant, string>>>;

export type ProfileStatus = 'draft' | 'active' | 'paused' | 'closed';
export type ProfileAction = 'publish' | 'pause' | 'resume' | 'close' | 'reopen';
export type Gender = 'male' | 'female' | 'other';
export type ProficiencyLevel = 'beginner' | 'elementary' | 'intermediate' | 'advanced' | 'fluent';

/** An entry that stays in its list after it was removed. */
export interface Removable {
  readonly deleted?: boolean;
  readonly deleted_at?: string | null;
}

export interface SocialLanguage {
  readonly language_code: string;
  readonly is_native: boolean;
  readonly is_learning: boolean;
  /** Null for the native language. */
  readonly proficiency_level: ProficiencyLevel | null;
}

export interface SocialInterest {
  readonly code: string;
  readonly name_zh: string;
  readonly name_lo?: string;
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

export interface SocialPrompt extends Removable {
  readonly id: string;
  readonly template_code: string;
  readonly question_zh: string;
  readonly question_lo?: string;
  readonly answer: string;
  readonly position: number;
}

export interface SocialEligibility {
  /** May appear in discovery. */
  readonly discover: boolean;
  /** May follow, like, comment, greet and post. */
  readonly interact: boolean;
  readonly reasons: readonly string[];
}

export interface SocialRelationshipRecord {
  readonly following: boolean;
  readonly followed_by: boolean;
  readonly blocked_by_me: boolean;
  readonly matched: boolean;
  readonly can_message: boolean;
}

export interface SocialProfileRecord {
  readonly id: string;
  /** On the viewer's own profile only, which is how readers know it. */
  readonly user_id?: string;
  /** Absent while the profile has never been saved. */
  readonly version?: number;
  readonly profile_status?: ProfileStatus;
  readonly display_name: string;
  readonly gender?: Gender | null;
  /** YYYY-MM-DD */
  readonly birth_date?: string | null;
  readonly age?: number | null;
  readonly country_code?: string | null;
  readonly region?: string | null;
  readonly city?: string | null;
  readonly occupation?: string | null;
  readonly education_level?: string | null;
  readonly bio?: string | null;
  readonly relationship_goals?: readonly string[];
  /** What older records carry in place of the list. */
  readonly relationship_goal?: string | null;
  readonly languages?: readonly SocialLanguage[];
  readonly interests?: readonly SocialInterest[];
  readonly photos?: readonly SocialPhoto[];
  readonly prompts?: readonly SocialPrompt[];
  readonly completeness_score?: number;
  readonly eligibility?: SocialEligibility;
  readonly cover?: { readonly image_urls?: SocialImageUrls } | null;
  readonly privacy?: { readonly age_hidden?: boolean; readonly location_hidden?: boolean };
  readonly peer_online?: boolean | null;
  readonly relationship?: SocialRelationshipRecord;
}

export interface SocialMeRecord {
  /** Null while the account has no social profile. */
  readonly profile: SocialProfileRecord | null;
}

export interface SocialCapabilities {
  readonly profile: boolean;
  readonly community: boolean;
  readonly follow: boolean;
}

export interface SocialPromptTemplate {
  readonly code: string;
  readonly question_zh: string;
  readonly question_lo?: string;
  readonly is_active?: boolean;
}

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

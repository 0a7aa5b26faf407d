/*
 * Turns a stored profile into the values an editor works on, and decides whether such values may
 * be saved. `profileInput` fills each gap with null, an empty text or an empty list, and
 * `validateProfile` measures the result against `PROFILE_LIMITS` and the format rules. Neither
 * changes its argument or keeps state, so they can be called in any order and as often as needed.
 */
import { characterCount } from '../../ui/fields/textField';
import type { Gender, SocialLanguage, SocialProfileRecord } from './profileRecords';

/** The editable part of a profile. */
export interface SocialProfileInput {
  readonly display_name: string;
  readonly gender: Gender | null;
  readonly birth_date: string | null;
  readonly country_code: string | null;
  readonly region: string | null;
  readonly city: string | null;
  readonly occupation: string | null;
  readonly education_level: string | null;
  readonly bio: string | null;
  readonly relationship_goals: readonly string[];
  readonly languages: readonly SocialLanguage[];
  readonly interest_codes: readonly string[];
}

/** Texts in code points, lists in entries. */
export const PROFILE_LIMITS = { name: 50, bio: 200, line: 100, goals: 5, interests: 10 } as const;

const LEVELS = ['beginner', 'elementary', 'intermediate', 'advanced', 'fluent'];

/** The goals of a profile, also of an older one that names a single goal. */
export function profileGoals(profile: SocialProfileRecord | null | undefined): readonly string[] {
  // An empty list counts as an answer: the single goal is read only when the list is null or
  // absent. A profile with `dating` and no list gives `['dating']`.
  return (
    profile?.relationship_goals ?? (profile?.relationship_goal ? [profile.relationship_goal] : [])
  );
}

/** The editor compares inputs by their JSON text, so the order of the members matters. */
export function profileInput(profile?: SocialProfileRecord | null): SocialProfileInput {
  // Without a profile this gives the blank input that a new profile starts from.
  return {
    display_name: profile?.display_name ?? '',
    gender: profile?.gender ?? null,
    birth_date: profile?.birth_date ?? null,
    country_code: profile?.country_code ?? null,
    region: profile?.region ?? null,
    city: profile?.city ?? null,
    occupation: profile?.occupation ?? null,
    education_level: profile?.education_level ?? null,
    bio: profile?.bio ?? null,
    relationship_goals: profileGoals(profile),
    languages: profile?.languages ?? [],
    interest_codes: profile?.interests?.map(({ code }) => code) ?? [],
  };
}

const allDifferent = (codes: readonly string[]) => new Set(codes).size === codes.length;
/**
 * Null counts as no characters, and a text exactly at the limit fits.
 */
const fits = (text: string | null, limit: number) => characterCount(text ?? '') <= limit;

function validLanguages(entries: readonly SocialLanguage[]): boolean {
  // An empty list is valid, and at most one entry may be native. That entry must not be learned as
  // well and has a null level; any other needs a level from `LEVELS`. A missing code becomes an
  // empty text and fails the pattern, as does `zh-CN`.
  return (
    allDifferent(entries.map((entry) => entry.language_code ?? '')) &&
    entries.filter((entry) => entry.is_native).length <= 1 &&
    entries.every(
      ({ language_code, is_native, is_learning, proficiency_level }) =>
        /^[a-z]{2,10}$/.test(language_code ?? '') &&
        (is_native
          ? !is_learning && proficiency_level === null
          : LEVELS.includes(proficiency_level ?? '')),
    )
  );
}

/** Whether an input may be saved. Whether it is complete is another question. */
export function validateProfile(input: SocialProfileInput): boolean {
  // The name is measured trimmed but searched for line breaks untrimmed, so a trailing break is
  // refused. An empty name passes, since completeness is not judged here.
  return (
    fits(input.display_name.trim(), PROFILE_LIMITS.name) &&
    !/[\r\n\u2028\u2029]/.test(input.display_name) &&
    fits(input.bio, PROFILE_LIMITS.bio) &&
    [input.region, input.city, input.occupation].every((text) => fits(text, PROFILE_LIMITS.line)) &&
    (input.country_code === null || /^[A-Z]{2}$/.test(input.country_code)) &&
    (input.birth_date === null || /^\d{4}-\d{2}-\d{2}$/.test(input.birth_date)) &&
    input.relationship_goals.length <= PROFILE_LIMITS.goals &&
    allDifferent(input.relationship_goals) &&
    input.interest_codes.length <= PROFILE_LIMITS.interests &&
    allDifferent(input.interest_codes) &&
    validLanguages(input.languages)
  );
}

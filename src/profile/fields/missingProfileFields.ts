import { activeItems, primaryPhoto } from '../../social/api/items';
import { PROFILE_LIMITS, profileGoals } from '../../social/api/profileInput';
import type { SocialCatalog, SocialProfileRecord } from '../../social/api/profileRecords';
import { isOffered, type ProfileField } from './profileFields';

const USUAL_MINIMUM_AGE = 18;
const MAXIMUM_AGE = 100;
/** The basic fields reach it. */
const USUAL_COMPLETENESS = 80;

/** What a profile still lacks under the server's policy, in the order of the editor. */
export function missingProfileFields(
  profile: SocialProfileRecord,
  { policy }: Pick<SocialCatalog, 'policy'>,
): ProfileField[] {
  const { age } = profile;
  const minimumAge = policy?.minimum_age ?? USUAL_MINIMUM_AGE;
  const minimumScore = policy?.minimum_completeness ?? USUAL_COMPLETENESS;
  const interests = profile.interests?.filter(isOffered).length ?? 0;
  const needsMore =
    minimumScore > USUAL_COMPLETENESS && Number(profile.completeness_score ?? 0) < minimumScore;

  const checks: readonly (readonly [ProfileField, lacking: boolean])[] = [
    ['photos', !primaryPhoto(profile)],
    ['display_name', !profile.display_name?.trim()],
    ['gender', !profile.gender],
    ['birth_date', typeof age !== 'number' || age < minimumAge || age > MAXIMUM_AGE],
    ['country_code', !profile.country_code],
    ['relationship_goals', profileGoals(profile).length === 0],
    ['interest_codes', interests < 3 || interests > PROFILE_LIMITS.interests],
    ['bio', needsMore && !profile.bio?.trim()],
    ['prompts', needsMore && activeItems(profile.prompts).length < 2],
  ];
  return checks.filter(([, lacking]) => lacking).map(([field]) => field);
}

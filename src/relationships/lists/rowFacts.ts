// What a row says about a person, and what it offers to do.
import type { TextChooser, TextPair } from '../../core/i18n/useText';
import { ageText, joined } from '../../profile/fields/profileFields';
import type { RelationshipKind } from '../../social/api/profileRecords';
import { countries, genders, optionLabel } from '../../social/kit/options';
import { KINDS, type RelationshipListEntry } from './listKinds';

export const MUTUAL: TextPair = ['互相关注', 'ຕິດຕາມກັນ'];

interface RowFacts {
  readonly badge: TextPair | null;
  readonly action: 'unblock' | 'message' | 'unfollow' | 'follow';
  readonly isMutual: boolean;
}

export function rowFacts(
  { relationship }: RelationshipListEntry,
  kind: RelationshipKind,
): RowFacts {
  // Decided before the relationship is read, so leftover flags such as matched cannot offer
  // anything but unblocking.
  if (kind === 'blocks') {
    return { badge: ['已屏蔽', 'ບລັອກແລ້ວ'], action: 'unblock', isMutual: false };
  }
  if (kind === 'matches') return { badge: KINDS.matches.title, action: 'message', isMutual: true };

  const isOwnList = kind === 'following';
  // The list itself proves one direction, so only the other is read: whoever is in 'following' is
  // followed already and is mutual once followed_by is true.
  const isReturned = isOwnList ? relationship?.followed_by : relationship?.following;
  const isMutual = Boolean(relationship?.matched || isReturned);
  const oneSided: TextPair | null = isOwnList ? null : ['关注了你', 'ຕິດຕາມເຈົ້າ'];
  // The badge accepts matched as proof of a mutual relation, but the action outside the own list
  // relies on following alone. A follower with only matched: true is therefore marked mutual and
  // still offered 'follow'.
  return {
    badge: isMutual ? MUTUAL : oneSided,
    action: isOwnList || relationship?.following ? 'unfollow' : 'follow',
    isMutual,
  };
}

/**
 * Takes the first text that is not empty: the known facts, then the bio on a single line, then an
 * invitation to open the profile. The || matters, since ?? would stop at an empty string.
 */
export function formatProfileSubtitle(
  { gender, age, country_code, city, bio }: RelationshipListEntry,
  kind: RelationshipKind,
  t: TextChooser,
): string {
  // A blocked person's facts and bio are not shown. The line says what unblocking will not
  // restore.
  if (kind === 'blocks') {
    return t('已限制社交互动 · 解除后不恢复原关注或匹配', 'ຈຳກັດການໂຕ້ຕອບແລ້ວ · ຍົກເລີກແລ້ວບໍ່ຟື້ນຟູການຕິດຕາມ');
  }
  const country = optionLabel(countries(t), country_code);
  return (
    joined([optionLabel(genders(t), gender), ageText(age, t), country, city]) ||
    bio?.trim().replace(/\s+/g, ' ') ||
    (kind === 'matches'
      ? t('互相关注语伴 · 点击查看主页', 'ຄູ່ພາສາທີ່ຕິດຕາມກັນ · ແຕະເພື່ອເບິ່ງໂປຣໄຟລ໌')
      : t('点击查看语伴主页', 'ແຕະເພື່ອເບິ່ງໂປຣໄຟລ໌'))
  );
}

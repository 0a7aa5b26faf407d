/*
 * Maps a React Query key to the tabs that its data feeds, by the key's first part and, where that
 * is too coarse, by its third. The second part is passed over. A family not listed here gives an
 * empty list, so a change to it concerns no tab.
 */
import type { QueryKey } from '@tanstack/react-query';
import type { TabTarget } from '../../navigation/readiness/tabReadiness';

function affectedBySocial(kind: unknown): readonly TabTarget[] {
  switch (kind) {
    case 'partner-settings':
    case 'discovery':
      return ['partner'];
    case 'feed':
      return ['community'];
    case 'me':
    case 'capabilities':
    case 'relationship':
    case 'profile':
      return ['partner', 'community', 'profile'];
    // Unlike an unlisted family, an unlisted social kind still counts, for the profile alone.
    default:
      return ['profile'];
  }
}

/** The tabs whose preparation depends on a query. */
export function affected([family, , kind]: QueryKey): readonly TabTarget[] {
  switch (family) {
    case 'date-settings':
    case 'dates-discovery':
      return ['dates'];
    case 'learning':
    case 'recent-course':
    case 'course-progress':
    case 'daily-sentence':
      return ['learning'];
    case 'identity-account':
      return ['profile'];
    case 'feature-access':
      if (kind === 'chat') return ['chats'];
      // A switch other than chat or community, or a key without a third part, falls to partner.
      return kind === 'community' ? ['community'] : ['partner'];
    case 'social':
      return affectedBySocial(kind);
    default:
      return [];
  }
}

/** Whether the answer to a query depends on where the person is. */
export const dependsOnLocation = ([family, , kind]: QueryKey): boolean =>
  family === 'dates-discovery' || (family === 'social' && kind === 'discovery');

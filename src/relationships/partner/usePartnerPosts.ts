/*
 * Pages through one profile's posts; the tab is not in the key, so "all" and "photos" share one
 * list, and "videos" merely turns the last argument false.
 */
import { socialApi } from '../../social/api/socialApi';
import { useSocialPages } from '../../social/queries/useSocialPages';
import type { PartnerTab } from './partnerFacts';

export function usePartnerPosts(profileId: string, tab: PartnerTab) {
  return useSocialPages(
    ['profile-posts', profileId],
    (cursor, signal) => socialApi.profilePosts(profileId, cursor, signal),
    tab !== 'videos',
  );
}

export type PartnerPosts = ReturnType<typeof usePartnerPosts>;

import { useQueryClient } from '../../core/query';
import type { DiscoveryListFilters, DiscoveryMode } from '../../social/api/discoveryRecords';
import { socialApi } from '../../social/api/socialApi';
import { discoveryRequest } from '../../social/queries/discoveryRequests';
import { socialKey } from '../../social/queries/socialKeys';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { useSocialPages } from '../../social/queries/useSocialPages';
import { useSocialQuery } from '../../social/queries/useSocialQuery';

interface CandidatePagesOptions {
  readonly mode: DiscoveryMode;
  readonly filters?: DiscoveryListFilters | undefined;
  readonly enabled: boolean;
}

/** One run of recommendations. The deck's is kept across navigation, the list's is not. */
export function useCandidatePages(
  tail: readonly unknown[],
  { mode, filters, enabled }: CandidatePagesOptions,
) {
  const cache = useQueryClient();
  const queryKey = socialKey(useSocialAccount(), ...tail);
  const pages = useSocialPages(
    tail,
    (cursor, signal) => discoveryRequest(cache, queryKey, mode, filters, cursor, signal),
    enabled,
    mode === 'single',
  );
  return { ...pages, queryKey };
}

export function useCandidateProfile(candidate: { readonly id: string } | undefined) {
  const id = candidate?.id ?? '';
  return useSocialQuery(
    ['profile', id],
    (signal) => socialApi.profile(id, signal),
    id !== '',
    true,
  );
}

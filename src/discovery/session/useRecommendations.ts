import { useEffectEvent, useLayoutEffect } from 'react';
import { useQueryClient, useReadVisibility, useReadVisibilitySource } from '../../core/query';
import { useController } from '../../core/state/useController';
import type {
  DiscoveryListFilters,
  PartnerSettingsRecord,
} from '../../social/api/discoveryRecords';
import { socialApi } from '../../social/api/socialApi';
import { useProfileCompletion } from '../../social/completion/useProfileCompletion';
import { recommendationFor, restartExpiredDiscovery } from '../../social/queries/discoveryRequests';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { useSocialQuery } from '../../social/queries/useSocialQuery';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { createImpressions } from './impressions';
import type { DiscoveryStateKind } from './sessionState';
import { useCandidatePages } from './useCandidates';

type Asked =
  | { readonly mode: 'single'; readonly scope: PartnerSettingsRecord | undefined }
  | { readonly mode: 'list'; readonly scope: DiscoveryListFilters };

/** What the deck and the list share: who may see recommendations, their pages, their impressions. */
export function useRecommendations(asked: Asked, active: boolean, onRestart?: () => void) {
  const cache = useQueryClient();
  const account = useSocialAccount();
  const visible = useReadVisibility() && active;
  const visibility = useReadVisibilitySource();
  const signIn = useSignInRequest();
  const completeProfile = useProfileCompletion();
  const me = useSocialQuery(['me'], socialApi.me);
  const mayDiscover = me.data?.profile?.eligibility?.discover === true;
  const enabled = mayDiscover && asked.scope !== undefined;
  const pages = useCandidatePages(['discovery', asked.mode, asked.scope], {
    mode: asked.mode,
    filters: asked.mode === 'list' ? asked.scope : undefined,
    enabled,
  });
  const [impressionFailed, impressions] = useController(
    () => createImpressions(socialApi.impression),
    [],
  );

  // Before the frame, so that an expired run never shows as a failure.
  const restartExpired = useEffectEvent(() => {
    if (restartExpiredDiscovery(cache, pages.queryKey)) onRestart?.();
  });
  useLayoutEffect(() => {
    if (visible && enabled && pages.error) restartExpired();
  }, [visible, enabled, pages.error]);

  return {
    account,
    visible,
    enabled,
    me,
    pages,
    impressionFailed,
    leave: impressions.leave,
    record(profileId: string): void {
      // A tab that was left is not drawn again, so `visible` may be out of date when a timer comes.
      if (!active || !visibility.getSnapshot()) return;
      void impressions.record(profileId, recommendationFor(pages.data?.pages, profileId));
    },
    facts: { hasAccount: account !== null, mayDiscover },
    ownError: me.data ? null : me.error,
    pagesError: pages.items.length > 0 ? null : pages.error,

    /** The main action of a state; `retry` and `openFilters` are the deck's or the list's own. */
    act(kind: DiscoveryStateKind, retry: () => void, openFilters: () => void): void {
      if (kind === 'login') signIn();
      else if (kind === 'ineligible') completeProfile({ source: 'discovery' });
      else if (kind === 'empty') openFilters();
      else {
        void me.refetch();
        if (enabled) retry();
      }
    },
  };
}

import { useState } from 'react';
import { useOwnerFacts } from '../../discovery/posts/ownerFacts';
import { useBackStep } from '../../navigation/back/useBackStep';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { ProfileAction, ProfileStatus } from '../../social/api/profileRecords';
import { socialApi } from '../../social/api/socialApi';
import { useProfileCompletion } from '../../social/completion/useProfileCompletion';
import { useFoundApplied } from '../../social/queries/useFoundApplied';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { useSocialOperation } from '../../social/queries/useSocialOperation';
import { useSocialPages } from '../../social/queries/useSocialPages';
import { type HomePage, homeBody } from './homeBody';

export type ConfirmedAction = Extract<ProfileAction, 'pause' | 'close' | 'reopen'>;

const STATUS_AFTER: Readonly<Record<ProfileAction, ProfileStatus>> = {
  publish: 'active',
  pause: 'paused',
  resume: 'active',
  close: 'closed',
  reopen: 'draft',
};

/** The reads, the pages and the state write of the social home. */
export function useSocialHome(opensManagement: boolean) {
  const navigation = useSocialNavigation();
  const completeProfile = useProfileCompletion();
  const leave = useGoBack((to) => to.navigate('SocialCommunity'));
  const hasAccount = useSocialAccount() !== null;
  const [page, setPage] = useState<HomePage>(opensManagement ? 'management' : 'posts');
  const [lastTab, setLastTab] = useState<HomePage>('posts');
  const [confirming, setConfirming] = useState<ConfirmedAction | null>(null);
  const [refreshing, setRefreshing] = useState(false);

  const { me, capabilities, facts } = useOwnerFacts();
  const profile = me.data?.profile;
  const isPostingOpen = capabilities.data?.community === true;
  const profileEnabled = capabilities.data?.profile === true;
  const showsPosts = Boolean(profile) && page === 'posts' && isPostingOpen;
  const posts = useSocialPages(['my-posts'], socialApi.myPosts, showsPosts);
  const write = useSocialOperation(
    'profile-state',
    ({ action, version }: { action: ProfileAction; version: number }, key) =>
      socialApi.profileAction(action, version, key),
  );
  const isInteractReady = profile?.eligibility?.interact === true;

  function forgetFailure(): void {
    if (write.isError) write.reset();
  }

  const status = write.variables && STATUS_AFTER[write.variables.action];
  useFoundApplied(write, profile?.profile_status === status, () => setConfirming(null));

  function show(next: HomePage): void {
    forgetFailure();
    setPage(next);
    if (next === 'posts' || next === 'about') setLastTab(next);
  }

  /** False where going back means leaving the screen. */
  function stepBack(): boolean {
    if (page === 'status') show('management');
    else if (page === 'management' && !opensManagement) show(lastTab);
    else return false;
    return true;
  }
  useBackStep(stepBack);

  async function refresh(): Promise<void> {
    setRefreshing(true);
    await Promise.all([me.refetch(), capabilities.refetch(), showsPosts && posts.refetch()]);
    setRefreshing(false);
  }

  return {
    ...{ me, capabilities, facts, profile, posts, write, page, confirming },
    ...{ hasAccount, profileEnabled, isPostingOpen, isInteractReady, refreshing, refresh, show },
    body: homeBody({
      hasAccount,
      isPending: me.isPending,
      hasProfile: Boolean(profile),
      meError: me.error,
      capabilitiesError: capabilities.error,
    }),
    canEdit: profileEnabled && profile?.profile_status !== 'closed',
    edit: () => navigation.navigate('SocialEditor'),
    back(): void {
      if (!stepBack()) leave();
    },
    publish(): void {
      if (!isPostingOpen) show('status');
      else if (isInteractReady) navigation.navigate('SocialCompose');
      else completeProfile({ source: 'compose' });
    },
    ask(action: ConfirmedAction): void {
      forgetFailure();
      setConfirming(action);
    },
    dismiss(): void {
      if (!write.isPending) setConfirming(null);
    },
    send(action: ProfileAction): void {
      if (profile?.version === undefined || write.isPending) return;
      write.mutate({ action, version: profile.version }, { onSuccess: () => setConfirming(null) });
    },
  };
}

export type SocialHome = ReturnType<typeof useSocialHome>;

/*
 * Shows one person's profile page, taken from the id in the route. The outer component turns
 * account and profile id into a key, and the inner one runs the profile query and the paged posts.
 * The profile query decides what appears: the content, a skeleton, or a plain shell with an error
 * or an empty state. The posts, the chosen tab and the last refusal are passed down to the
 * content.
 */
import { useState } from 'react';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useRouteParams } from '../../navigation/entries/useSocialNavigation';
import { socialApi } from '../../social/api/socialApi';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Empty } from '../../social/kit/listStates';
import { Shell } from '../../social/kit/Shell';
import { useSocialText } from '../../social/kit/useSocialText';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { useSocialQuery } from '../../social/queries/useSocialQuery';
import { PartnerProfileContent } from './PartnerProfileContent';
import type { PartnerTab } from './partnerFacts';
import { PartnerProfileSkeleton } from './skeletons';
import { usePartnerPosts } from './usePartnerPosts';
import { useRefusal } from './useRefusal';

export function PartnerProfileScreen() {
  const { profileId } = useRouteParams('SocialProfile');
  const account = useSocialAccount();
  // A change of account or profile gives a new key and so a fresh mount: the tab goes back to
  // "all" and no refusal carries over.
  return <Visit key={`${account}:${profileId}`} account={account} profileId={profileId} />;
}

export { PartnerProfileScreen as SocialProfileScreen };

interface VisitProps {
  readonly account: string | null;
  readonly profileId: string;
}

/** Holds what outlasts the resets that follow a write: the tab, and a refusal. */
function Visit({ account, profileId }: VisitProps) {
  const t = useSocialText();
  const back = useGoBack((navigation) => navigation.navigate('SocialCommunity'));
  const [tab, setTab] = useState<PartnerTab>('all');
  const refusal = useRefusal();
  const profile = useSocialQuery(['profile', profileId], (signal) =>
    socialApi.profile(profileId, signal),
  );
  const posts = usePartnerPosts(profileId, tab);

  // Data is checked before error and pending, so a failed refresh that still has data keeps the
  // page up and hands its error to the content.
  if (profile.data) {
    return (
      <PartnerProfileContent
        key={profile.data.id}
        profile={profile.data}
        error={profile.error}
        refreshing={profile.isFetching}
        refresh={profile.refetch}
        {...{ posts, tab, setTab, refusal, back }}
      />
    );
  }
  // With a null account a pending query skips the skeleton and falls through to the shell below.
  if (account !== null && profile.isPending) return <PartnerProfileSkeleton back={back} />;
  return (
    <Shell title={t('语伴资料', 'ໂປຣໄຟລ໌')} onBack={back}>
      {profile.error ? <ErrorNotice error={profile.error} /> : <Empty />}
    </Shell>
  );
}

/*
 * Offers follow, greeting, block and unblock for one profile, both as buttons in the page and as
 * rows in the drawer menu. The relationship query decides which buttons show and what they say.
 * One shared relation mutation carries every write, so a pending one marks the follow buttons, the
 * block row and the dialog as busy together. A follow is sent straight away; the other changes
 * first go into `asked`, which opens the confirmation, and a successful write clears it again.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useFontScale } from '../../design/typography/useFontScale';
import { GreetingButton } from '../../discovery/actions/GreetingButton';
import {
  ProfileActionButton,
  type ProfileActionPresentation,
} from '../../discovery/actions/ProfileActionButton';
import { useInteractionGate } from '../../discovery/actions/useInteractionGate';
import { useOwnerFacts } from '../../discovery/posts/ownerFacts';
import type {
  RelationshipAction,
  SocialProfileRecord,
  SocialRelationshipRecord,
} from '../../social/api/profileRecords';
import { socialApi } from '../../social/api/socialApi';
import { Button } from '../../social/kit/Button';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { useFoundApplied } from '../../social/queries/useFoundApplied';
import { useRelation } from '../../social/queries/useRelation';
import { useSocialQuery } from '../../social/queries/useSocialQuery';
import { type AskedAction, FOLLOW_BACK, FOLLOWING, QUESTIONS } from '../relationCopy';
import { PartnerConfirmation } from './PartnerConfirmation';
import { PartnerMenu } from './PartnerMenu';
import { partnerProfileStyles as styles } from './partnerProfileStyles';

/**
 * Tells whether the relationship already stands as the action would leave it. With `following`
 * true, "follow" gives true and "unfollow" gives false.
 */
const isInForce = (action: RelationshipAction, tie: SocialRelationshipRecord) =>
  ({
    follow: tie.following,
    unfollow: !tie.following,
    block: tie.blocked_by_me,
    unblock: !tie.blocked_by_me,
  })[action];

interface PartnerActionsProps {
  readonly profile: SocialProfileRecord;
  readonly menu: boolean;
  readonly closeMenu: () => void;
}

export function PartnerActions({ profile, menu, closeMenu }: PartnerActionsProps) {
  const { text: t, pick } = useText();
  const profileId = profile.id;
  const gate = useInteractionGate({ source: 'follow', profileId }, closeMenu);
  // At large text half a line may break the words apart.
  const isLarge = useFontScale() > 1.5;
  // Null keeps the dialog closed; an action in here is the question being shown.
  const [asked, setAsked] = useState<AskedAction | null>(null);
  const { me, capabilities } = useOwnerFacts();
  const relationship = useSocialQuery(['relationship', profileId], (signal) =>
    socialApi.relationship(profileId, signal),
  );
  const relation = useRelation(profileId);
  const { variables: sent } = relation;
  // `sent` is the action last given to the mutation. After "block", a relationship read with
  // blocked_by_me true makes this true, whatever became of the write's own reply. It is false
  // before anything was sent or read.
  const isApplied = Boolean(sent && relationship.data && isInForce(sent, relationship.data));
  useFoundApplied(relation, isApplied, () => setAsked(null));

  const { following, followed_by: isFollower, blocked_by_me: isBlocked } = relationship.data ?? {};
  // Data kept from an earlier read doesn't count while the query carries an error; follow and
  // block are then both disabled.
  const isKnown = relationship.data !== undefined && !relationship.error;
  // The capability must be exactly true, so one that is still loading leaves the button disabled.
  // A blocked profile can't be followed until it is unblocked.
  const mayFollow =
    isKnown && !isBlocked && capabilities.data?.follow === true && Boolean(me.data) && !me.error;
  const offer = isFollower ? pick(FOLLOW_BACK) : t('关注', 'ຕິດຕາມ');
  const blockTitle = isBlocked ? pick(QUESTIONS.unblock.title) : t('拉黑', 'ບລັອກ');

  function ask(action: AskedAction): void {
    // An error left by a failed "follow" would otherwise show in the dialog for "block", since
    // both read relation.error. Asking again for the action that failed keeps its error.
    closeMenu();
    // The failure of another action is no answer to this question.
    if (relation.variables !== action) relation.reset();
    setAsked(action);
  }

  // One button serves three cases: it asks before unfollowing, calls the gate when the viewer may
  // not interact, and otherwise sends the follow. An absent profile or eligibility counts as not
  // allowed, because the optional chain gives undefined.
  function pressFollow(): void {
    if (following) ask('unfollow');
    else if (!me.data?.profile?.eligibility?.interact) gate.ask();
    // The menu would hide the failure.
    else relation.mutate('follow', { onError: closeMenu });
  }

  // The page and the menu both build their button here, so label, selected state and loading can't
  // differ between them.
  const followButton = (presentation: ProfileActionPresentation) => (
    <ProfileActionButton
      kind="follow"
      presentation={presentation}
      title={following ? pick(FOLLOWING) : offer}
      selected={following}
      disabled={!mayFollow}
      loading={relation.isPending}
      onPress={pressFollow}
    />
  );
  const greetingButton = (presentation: ProfileActionPresentation) => (
    <GreetingButton
      presentation="profile"
      profilePresentation={presentation}
      profileId={profileId}
      name={profile.display_name ?? ''}
      onConversationOpen={closeMenu}
    />
  );

  return (
    <>
      <ErrorNotice error={relationship.error ?? capabilities.error} />
      {isBlocked ? (
        <Button title={blockTitle} loading={relation.isPending} onPress={() => ask('unblock')} />
      ) : (
        <View style={[styles.actions, isLarge && styles.wrapping]}>
          <View style={isLarge ? styles.growing : styles.half}>{followButton('partner')}</View>
          <View style={isLarge ? styles.growing : styles.half}>{greetingButton('partner')}</View>
        </View>
      )}
      <ErrorNotice operation error={relation.error} />
      <PartnerMenu
        profile={profile}
        visible={menu}
        close={closeMenu}
        block={{
          title: blockTitle,
          isKnown,
          busy: relation.isPending,
          // Before the relationship is read `isBlocked` is undefined and this would pick "block",
          // but the menu disables the row while `isKnown` is false.
          onPress: () => ask(isBlocked ? 'unblock' : 'block'),
        }}
      >
        {greetingButton('partnerRow')}
        {followButton('partnerRow')}
      </PartnerMenu>
      <PartnerConfirmation
        action={asked}
        busy={relation.isPending}
        error={relation.error}
        onCancel={() => setAsked(null)}
        onConfirm={(action) => relation.mutate(action, { onSuccess: () => setAsked(null) })}
      />
      {gate.prompt}
    </>
  );
}

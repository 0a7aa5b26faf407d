/*
 * Follows the person on the card, by a press or by a swipe that hands its action in through the
 * ref. Both ways meet in `start`, which either runs the follow with an action, or releases what it
 * was given and does nothing, or asks for the profile to be completed first. The follow controller
 * keeps the pending state and the error, and the error is shown in a dialog with a retry.
 */
import { type Ref, useImperativeHandle } from 'react';
import { useText } from '../../core/i18n/useText';
import { isNetworkReadError } from '../../core/network/readErrors';
import { useQueryClient } from '../../core/query';
import { useController } from '../../core/state/useController';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { socialApi } from '../../social/api/socialApi';
import { Dialog } from '../../social/kit/Dialog';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { useSocialQuery } from '../../social/queries/useSocialQuery';
import { useAccountScope, useCanSend } from '../../startup/auth/useAccountScope';
import { startupCache } from '../../startup/startupCacheInstance';
import type { CardAction } from '../actions/cardMotion';
import { DiscoveryActionButton } from '../actions/DiscoveryActionButton';
import { useDiscoveryAction } from '../actions/motionScope';
import { useInteractionGate } from '../actions/useInteractionGate';
import { FOLLOW } from './deckCopy';
import { createFollow } from './follow';

export interface FollowHandle {
  /** An action that is handed in is released in any case. */
  start(action?: CardAction): void;
}

interface DiscoveryFollowButtonProps {
  readonly profile: SocialProfileRecord;
  readonly swipeActionRef?: Ref<FollowHandle>;
}

export function DiscoveryFollowButton({
  profile: { id },
  swipeActionRef,
}: DiscoveryFollowButtonProps) {
  const label = useText().pick(FOLLOW);
  const cache = useQueryClient();
  const scope = useAccountScope();
  const canSend = useCanSend();
  const card = useDiscoveryAction();
  const gate = useInteractionGate({ source: 'follow', profileId: id });
  const me = useSocialQuery(['me'], socialApi.me);
  // The controller belongs to one person and one account scope. With either changed, an earlier
  // pending state or error must not show on the new one.
  const [{ pending, error }, follow] = useController(
    () =>
      createFollow(id, {
        cache,
        scope,
        send: (key) => socialApi.relationshipAction(id, 'follow', key),
        discardStored: () => startupCache.discardSocial(),
      }),
    [scope, id],
  );
  // A failed refresh over the network still leaves the earlier answer about oneself usable. Any
  // other error makes it count as unknown, and the button is disabled.
  const isKnown = me.data !== undefined && (!me.error || isNetworkReadError(me.error));
  // Outside a card there is no context and `card` is null, so the comparison with true also keeps
  // the button disabled there.
  const available = canSend && isKnown && card?.active === true;

  function start(given?: CardAction): void {
    // A swipe does not pass through the disabled button, so the same conditions are checked again
    // here. A given action may also have lapsed before it arrives.
    if (!available || pending || (given && !given.current())) {
      given?.release();
    } else if (me.data?.profile?.eligibility?.interact) {
      // A swipe has already begun its action; a press has to begin one now. If the card grants
      // none, nothing is sent.
      const action = given ?? card?.begin();
      if (action) void follow.run(action);
    } else {
      // Released before the prompt opens, so the card is not held while the person reads it or
      // goes off to the editor.
      given?.release();
      gate.ask();
    }
  }
  // Without a dependency list the handle is renewed after each render, so a swipe calls the
  // `start` that knows the present `available` and `pending`.
  useImperativeHandle(swipeActionRef, () => ({ start }));

  return (
    <>
      <DiscoveryActionButton
        kind="follow"
        label={label}
        disabled={!available || card.locked}
        busy={pending}
        onPress={start}
      />
      {/* While the card springs back no action can begin, and a retry would do nothing. */}
      <Dialog open={Boolean(error) && !card?.locked} title={label} close={follow.dismiss}>
        <ErrorNotice operation error={error} retry={() => start()} />
      </Dialog>
      {gate.prompt}
    </>
  );
}

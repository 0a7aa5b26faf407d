/*
 * Offers to greet a person, or to message them if the relationship already allows it, on a
 * discovery card or on a profile. Two queries decide the label and whether the button is enabled.
 * A press first passes the eligibility check, then takes the card's action handle if there is a
 * card, and then starts the greeting. A failure opens the dialog, whose retry runs the same path
 * from the top.
 */
import { useText } from '../../core/i18n/useText';
import { isNetworkReadError } from '../../core/network/readErrors';
import { socialApi } from '../../social/api/socialApi';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { useSocialQuery } from '../../social/queries/useSocialQuery';
import { DiscoveryActionButton } from './DiscoveryActionButton';
import { GREET, GreetingFailureDialog } from './GreetingFailureDialog';
import { useDiscoveryAction } from './motionScope';
import { ProfileActionButton, type ProfileActionPresentation } from './ProfileActionButton';
import { type GreetingTarget, useGreeting } from './useGreeting';
import { useInteractionGate } from './useInteractionGate';

interface GreetingButtonProps extends GreetingTarget {
  readonly presentation: 'discovery' | 'profile';
  readonly profilePresentation?: ProfileActionPresentation | undefined;
}

/**
 * A network read error does not count as a refusal, so data that is already there stays usable
 * when a later read fails on the network.
 */
const isRefused = (error: unknown) => Boolean(error) && !isNetworkReadError(error);

export function GreetingButton({
  presentation,
  profilePresentation = 'partner',
  ...target
}: GreetingButtonProps) {
  const { profileId } = target;
  const { text, pick } = useText();
  const card = useDiscoveryAction();
  const greeting = useGreeting(target);
  const gate = useInteractionGate({ source: 'greeting', profileId });
  const me = useSocialQuery(['me'], socialApi.me);
  const relationship = useSocialQuery(['relationship', profileId], (signal) =>
    socialApi.relationship(profileId, signal),
  );

  const canMessage = relationship.data?.can_message === true;
  const label = canMessage ? text('发消息', 'ສົ່ງຂໍ້ຄວາມ') : pick(GREET);
  // The user's own data must be present, while the relationship need only have settled: if it
  // failed on the network, the label falls back to the greeting.
  const isKnown =
    me.data !== undefined &&
    !relationship.isPending &&
    ![me.error, relationship.error].some(isRefused);
  const disabled =
    !greeting.available || !isKnown || (card !== null && (card.locked || !card.active));

  function start(): void {
    // Someone who can already message skips the eligibility check. The reset clears the error
    // first, so that on a retry the failure dialog closes before the gate asks.
    if (!me.data?.profile?.eligibility?.interact && !canMessage) {
      greeting.reset();
      gate.ask();
      return;
    }
    // A card that grants no handle is held by another action or may not act, so nothing is sent.
    // Outside a card the greeting runs without a handle.
    const action = card?.begin();
    if (action || !card) void greeting.start(action);
  }

  const press = { kind: 'greeting', disabled, onPress: start } as const;
  return (
    <>
      {presentation === 'discovery' ? (
        <DiscoveryActionButton {...press} label={label} busy={greeting.running} />
      ) : (
        <>
          <ProfileActionButton
            {...press}
            presentation={profilePresentation}
            title={label}
            loading={greeting.running}
          />
          <ErrorNotice error={me.error} retry={me.refetch} />
        </>
      )}
      <GreetingFailureDialog error={greeting.error} close={greeting.reset} retry={start} />
      {gate.prompt}
    </>
  );
}

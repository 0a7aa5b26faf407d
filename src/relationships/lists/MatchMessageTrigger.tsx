import MessageCircle from 'lucide-react-native/icons/message-circle';
import { useText } from '../../core/i18n/useText';
import { GREET, GreetingFailureDialog } from '../../discovery/actions/GreetingFailureDialog';
import { useGreeting } from '../../discovery/actions/useGreeting';
import { useInteractionGate } from '../../discovery/actions/useInteractionGate';
import type { RelationshipListEntry } from './listKinds';
import { RowPill } from './RowPill';

const WORDING = {
  policy_unavailable: ['打招呼暂未开放，请稍后再来。', 'ການທັກທາຍຍັງບໍ່ເປີດ. ກະລຸນາກັບມາເບິ່ງສະຖານະພາຍຫຼັງ.'],
} as const;

interface MatchMessageTriggerProps {
  readonly profile: RelationshipListEntry;
  /** The own profile has been read, and does not allow to interact. */
  readonly needsProfile: boolean;
}

export function MatchMessageTrigger({ profile, needsProfile }: MatchMessageTriggerProps) {
  const { text, pick } = useText();
  const profileId = profile.id;
  const name = profile.display_name ?? '';
  const greeting = useGreeting({ profileId, name });
  const gate = useInteractionGate({ source: 'greeting', profileId });
  const canMessage = profile.relationship?.can_message === true;

  function press(): void {
    if (needsProfile && !canMessage) {
      greeting.reset();
      gate.ask();
    } else void greeting.start();
  }

  return (
    <>
      <RowPill
        tone="coral"
        Glyph={MessageCircle}
        label={canMessage ? text('发消息', 'ສົ່ງຂໍ້ຄວາມ') : pick(GREET)}
        name={name}
        disabled={!greeting.available}
        busy={greeting.running}
        testID={`relationship-chat-${profileId}`}
        onPress={press}
      />
      <GreetingFailureDialog
        error={greeting.error}
        close={greeting.reset}
        retry={press}
        wording={WORDING}
      />
      {gate.prompt}
    </>
  );
}

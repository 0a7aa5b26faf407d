import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from '../../../core/state/useController';
import { AppText } from '../../../design/typography/AppText';
import { ChatRecoveryButton } from '../../common/ChatRecoveryButton';
import { usePalettes } from '../../conversation/usePalettes';
import { CONFIRM_OUTCOME, wordsFor } from '../../conversation/words';
import { MessageText } from '../../messages/ChatMessageContent';
import type { PendingChatMessage } from '../../sending/chatRecovery';
import { RowFrame, useBubbleStyle } from './RowFrame';
import type { RowScene } from './rowScene';

function PendingRow({ pending, scene }: { pending: PendingChatMessage; scene: RowScene }) {
  const { conversation, lao, dating, question } = scene;
  const { chat } = usePalettes();
  const { text, pick, copy } = wordsFor(lao);
  const bubble = useBubbleStyle(scene, true);
  const { closed } = useStore(conversation.access);
  const { acceptedLoad } = useStore(conversation.resource);
  const sending = pending.state === 'sending';
  // The server does not have it, and no longer takes it: a button would only ever fail.
  const tooLate = !sending && closed && acceptedLoad > 0;
  return (
    <View testID="chat-pending">
      <RowFrame scene={scene} own>
        <View style={bubble}>
          {dating && (
            <AppText variant="micro" isLao={lao} style={{ color: chat.slate600 }}>
              {text('你', 'ຂ້ອຍ')}
            </AppText>
          )}
          <MessageText text={pending.text} own={!dating} dating={dating} question={question} />
          {!sending && !tooLate && (
            <View style={styles.button}>
              <ChatRecoveryButton
                title={pending.state === 'unknown' ? pick(CONFIRM_OUTCOME) : copy.retry}
                onPress={() => void conversation.outbox.send(pending)}
              />
            </View>
          )}
        </View>
        {(sending || tooLate) && (
          <AppText variant="micro" isLao={lao} style={{ color: chat.slate500 }}>
            {sending ? copy.pending : text('未发送', 'ຍັງບໍ່ໄດ້ສົ່ງ')}
          </AppText>
        )}
      </RowFrame>
    </View>
  );
}

/** A text that no read of the server has shown yet. */
export const PendingMessageRow = memo(PendingRow);

const styles = StyleSheet.create({ button: { minWidth: 120, marginVertical: 3 } });

import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppText } from '../../design/typography/AppText';
import { useBackStep } from '../../navigation/back/useBackStep';
import { focusForScreenReader } from '../../platform/accessibility';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import { usePalettes } from '../conversation/usePalettes';
import { wordsFor } from '../conversation/words';
import { LONGEST_VOICE_MS } from '../sending/intents';
import { VoiceBars } from './VoiceBars';
import { voiceDuration } from './voiceTimes';

interface ChatVoiceRecordingOverlayProps {
  readonly visible: boolean;
  readonly durationMillis: number;
  /** Nobody holds the talk button down. */
  readonly handsFree: boolean;
  readonly lao: boolean;
  readonly onStop: () => void;
  readonly onCancel: () => void;
}

/** A layer of the screen: a window of its own would take the focus and end the held press. */
export function ChatVoiceRecordingOverlay(props: ChatVoiceRecordingOverlayProps) {
  const { visible, durationMillis, handsFree, lao, onStop, onCancel } = props;
  const { chat, scrim } = usePalettes();
  const { text, copy } = wordsFor(lao);
  useBackStep(onCancel, visible);
  const stop = useRef<View>(null);
  useEffect(() => {
    if (visible && handsFree) focusForScreenReader(stop.current);
  }, [visible, handsFree]);

  return (
    <FeedbackModal inline transparent visible={visible} testID="chat-voice-recording">
      <View style={[styles.backdrop, { backgroundColor: scrim }]}>
        <View aria-modal style={[styles.card, { backgroundColor: chat.slate900 }]}>
          <View style={[styles.microphone, { backgroundColor: chat.primary }]}>
            <MaterialSymbol name="mic" size={32} color={chat.white} />
          </View>
          <View style={styles.timer}>
            <View style={[styles.dot, { backgroundColor: chat.red400 }]} />
            <AppText m3Role="headlineMedium" bold isNum style={{ color: chat.white }}>
              {voiceDuration(durationMillis)}
            </AppText>
            <AppText variant="bodySmall" isNum style={{ color: chat.slate400 }}>
              {`/ ${voiceDuration(LONGEST_VOICE_MS)}`}
            </AppText>
          </View>
          <View style={styles.bars}>
            <VoiceBars pattern="recording" color={chat.primary} />
          </View>
          <AppText
            variant="bodySmall"
            isLao={lao}
            center
            aria-live="polite"
            style={{ color: chat.slate300 }}
          >
            {handsFree
              ? text('点“结束”，然后预览再发送', 'ກົດ “ຢຸດ” ແລ້ວຟັງກ່ອນສົ່ງ')
              : text('松开结束，然后预览再发送', 'ປ່ອຍເພື່ອຢຸດ ແລ້ວຟັງກ່ອນສົ່ງ')}
          </AppText>
          <View style={styles.actions}>
            <AppPressable
              role="button"
              aria-label={text('取消录音', 'ຍົກເລີກ')}
              stateColor={chat.white}
              onPress={() => onCancel()}
              style={[styles.action, { backgroundColor: chat.slate700 }]}
            >
              <MaterialSymbol name="delete_outline" size={20} color={chat.red300} />
              <AppText m3Role="labelLarge" style={{ color: chat.red300 }}>
                {copy.cancel}
              </AppText>
            </AppPressable>
            <AppPressable
              ref={stop}
              role="button"
              aria-label={text('结束录音', 'ຢຸດບັນທຶກ')}
              stateColor={chat.white}
              onPress={() => onStop()}
              style={[styles.action, { backgroundColor: chat.ownBubble }]}
            >
              <MaterialSymbol name="stop" fill size={20} color={chat.white} />
              <AppText m3Role="labelLarge" style={{ color: chat.white }}>
                {text('结束', 'ຢຸດ')}
              </AppText>
            </AppPressable>
          </View>
        </View>
      </View>
    </FeedbackModal>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  backdrop: { ...centred, flex: 1, padding: 24 },
  card: { ...centred, width: '100%', maxWidth: 300, gap: 14, padding: 20, borderRadius: 24 },
  microphone: { ...centred, width: 64, height: 64, borderRadius: 32 },
  timer: { ...centred, flexDirection: 'row', gap: 8 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  bars: { width: 130, flexDirection: 'row' },
  actions: { alignSelf: 'stretch', flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  action: {
    ...centred,
    flexGrow: 1,
    flexDirection: 'row',
    gap: 6,
    minHeight: 48,
    paddingHorizontal: 14,
    borderRadius: 14,
  },
});

import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { AppText } from '../../design/typography/AppText';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import type { ChatMessage, ChatVoice } from '../api/records';
import { usePalettes } from '../conversation/usePalettes';
import { wordsFor } from '../conversation/words';
import { Derived, DerivedText, selectedTranslation } from './Derived';
import { useVoicePlayback } from './useVoicePlayback';
import { VoiceBars } from './VoiceBars';
import { VoicePlayControl } from './VoicePlayControl';
import { voiceSeconds } from './voiceTimes';

export type ReadVoice = (message: string, asset: string) => Promise<{ readonly url: string }>;

interface VoiceCardProps {
  readonly message: ChatMessage;
  /** What a screen reader says of the message. */
  readonly spoken: string;
  readonly voice: ChatVoice;
  readonly own: boolean;
  readonly lao: boolean;
  readonly active: boolean;
  readonly readVoice: ReadVoice | undefined;
  readonly onLongPress: (() => void) | undefined;
}

export function VoiceCard(props: VoiceCardProps) {
  const { message, spoken, voice, own, lao, active, readVoice } = props;
  const { message_id: id, status, receipt_status: receipt } = message;
  const { chat, error } = usePalettes();
  const { text, lang } = wordsFor(lao);
  const window = useWindowDimensions();
  const { state, press } = useVoicePlayback(
    [active, id, status, voice.asset_id].join(),
    readVoice && active && status === 'normal'
      ? async () => (await readVoice(id, voice.asset_id)).url
      : null,
  );

  const ownWidth = receipt === 'read' ? 220 : receipt === 'delivered' ? 172 : 156;
  const ink = own ? chat.white : chat.primaryDark;
  const faultInk = own ? chat.white : error.text;
  const heard = message.transcription?.text;
  const translation = selectedTranslation(message, lang);
  const lead =
    translation?.target_language === 'lo'
      ? text('老挝语转译：', 'ພາສາລາວ：')
      : text('中文转译：', 'ພາສາຈີນ：');

  return (
    <View style={[styles.card, { width: own ? ownWidth : Math.min(250, window.width - 92) }]}>
      <View style={styles.row}>
        <VoicePlayControl
          state={state}
          subject={spoken}
          lang={lang}
          size={own && receipt !== 'read' ? 29 : 34}
          color={ink}
          fill={own ? chat.ownInset : chat.primaryLight}
          unavailable={!readVoice}
          testID={`chat-voice-play-${id}`}
          glyphTestID={`chat-voice-glyph-${id}`}
          onPress={press}
          onLongPress={props.onLongPress}
        />
        <VoiceBars pattern="card" color={own ? chat.white : chat.primary} />
        <AppText
          variant="bodySmall"
          medium
          aria-hidden
          style={{ color: own ? chat.white : chat.slate600 }}
        >
          {`${voiceSeconds(voice.duration_ms)}″`}
        </AppText>
        {!own && <View style={[styles.dot, { backgroundColor: error.color }]} />}
      </View>
      {state === 'error' && (
        <View style={styles.fault}>
          <MaterialSymbol name="error_outline" size={14} color={faultInk} />
          <AppText
            variant="caption"
            isLao={lao}
            role="alert"
            style={[styles.shrinks, { color: faultInk }]}
          >
            {text('音频加载失败 · 点击重试', 'ສຽງໂຫຼດບໍ່ສຳເລັດ · ແຕະເພື່ອລອງໃໝ່')}
          </AppText>
        </View>
      )}
      {!own && (heard || translation) && (
        <Derived
          glyph="graphic_eq"
          own={false}
          tag={text('语音转文字（老中双语）', 'ຖອດສຽງ (ລາວ/ຈີນ)')}
        >
          {heard ? <DerivedText own={false}>{heard}</DerivedText> : null}
          {heard && translation && (
            <View style={[styles.line, { backgroundColor: chat.slate200 }]} />
          )}
          {translation && <DerivedText own={false}>{lead + translation.text}</DerivedText>}
        </Derived>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { maxWidth: '100%' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 7, height: 7, borderRadius: 4 },
  fault: { flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: 6 },
  shrinks: { flexShrink: 1 },
  line: { height: StyleSheet.hairlineWidth },
});

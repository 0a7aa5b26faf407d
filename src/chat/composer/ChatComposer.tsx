import { useEffect, useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { useFeedbackObstruction } from '../../design/feedback/useFeedbackInsets';
import { useBackStep } from '../../navigation/back/useBackStep';
import { dismissKeyboard, onKeyboardShow } from '../../platform/keyboard';
import { DatesSourceSymbol } from '../../ui/symbols/DatesSourceSymbol';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import { tapShield } from '../../ui/tapShield/tapShield';
import { usePalettes } from '../conversation/usePalettes';
import { PLACE, wordsFor } from '../conversation/words';
import { ComposerField } from './ComposerField';
import { EmojiPanel } from './EmojiPanel';
import { HoldToTalk } from './HoldToTalk';
import { IconButton } from './IconButton';
import { ComposerMoreAction, MorePanel } from './MorePanel';
import { ReplyBar } from './ReplyBar';
import { useCaret } from './useCaret';

interface ChatComposerProps {
  readonly value: string;
  readonly onChange: (text: string) => void;
  readonly onSend: () => void;
  readonly onImage: () => void;
  readonly onCamera: () => void;
  readonly onLocation: () => void;
  readonly onVoiceStart: () => void;
  readonly onVoiceStop: () => void;
  readonly onVoiceToggle: () => void;
  readonly reply?: string | undefined;
  readonly replyName?: string | undefined;
  readonly onCancelReply: () => void;
  readonly lao?: boolean;
  readonly allowImages?: boolean;
  readonly allowVoice?: boolean;
  readonly allowLocation?: boolean;
  readonly dating?: boolean;
  /** The question phase of a date conversation. */
  readonly question?: boolean;
}

/** The input bar. It holds no draft and sends nothing: it only tells what the person wants. */
export function ChatComposer({
  value,
  reply,
  replyName = '',
  lao = false,
  allowImages = true,
  allowVoice = true,
  allowLocation = true,
  dating = false,
  question = false,
  ...on
}: ChatComposerProps) {
  const { chat, date } = usePalettes();
  const { text, pick } = wordsFor(lao);
  const obstruction = useFeedbackObstruction();
  const field = useRef<TextInput>(null);
  const caret = useCaret(value, on.onChange);
  const [panel, setPanel] = useState<'emoji' | 'more' | null>(null);
  const [voiceMode, setVoiceMode] = useState(false);

  useEffect(() => onKeyboardShow(() => setPanel(null)), []);
  useBackStep(() => setPanel(null), panel !== null);
  if (question && panel === 'emoji') setPanel(null);

  const hasText = value.trim() !== '';
  const hasMore = allowImages || allowLocation;
  const talks = voiceMode && allowVoice && !dating && !hasText;

  function toggle(wanted: 'emoji' | 'more'): void {
    setPanel(panel === wanted ? null : wanted);
    if (wanted === 'emoji' && panel === 'emoji') field.current?.focus();
    else dismissKeyboard();
  }

  const fromPanel = (action: () => void) => () => {
    setPanel(null);
    action();
  };

  const emojiToggle = (
    <IconButton
      label={panel === 'emoji' ? text('切换键盘', 'ແປ້ນພິມ') : text('选择表情', 'ອີໂມຈິ')}
      onPress={() => toggle('emoji')}
    >
      {dating && panel !== 'emoji' ? (
        <DatesSourceSymbol name="mood" variant="rounded500Filled" color={date.secondary} />
      ) : (
        <MaterialSymbol name={panel === 'emoji' ? 'keyboard' : 'mood'} color={chat.slate600} />
      )}
    </IconButton>
  );
  const send = (
    <SendButton {...{ lao, dating, question }} disabled={!hasText} onPress={on.onSend} />
  );

  return (
    <View
      {...obstruction}
      style={{ backgroundColor: chat.white, boxShadow: `0 -1px 6px ${chat.shadows.input}` }}
    >
      {panel === 'more' && hasMore && (
        <MorePanel>
          {allowImages && (
            <>
              <ComposerMoreAction
                caption={text('相册', 'ອະລະບ້ຳ')}
                glyph="image"
                color={chat.emerald600}
                onPress={fromPanel(on.onImage)}
              />
              <ComposerMoreAction
                caption={text('拍摄', 'ຖ່າຍຮູບ')}
                glyph="photo_camera"
                color={chat.blue600}
                onPress={fromPanel(on.onCamera)}
              />
            </>
          )}
          {allowLocation && (
            <ComposerMoreAction
              caption={pick(PLACE)}
              glyph="location_on"
              color={chat.amber600}
              onPress={fromPanel(on.onLocation)}
            />
          )}
        </MorePanel>
      )}
      {reply ? (
        <ReplyBar reply={reply} name={replyName} lao={lao} onCancel={on.onCancelReply} />
      ) : null}
      {panel === 'emoji' && <EmojiPanel lao={lao} onEdit={caret.edit} />}

      <View style={[styles.row, dating && styles.dateRow]}>
        {allowImages && (dating || hasText) && (
          <IconButton label={text('选择图片', 'ເລືອກຮູບພາບ')} onPress={() => on.onImage()}>
            {dating ? (
              <DatesSourceSymbol
                name="add_circle"
                variant="rounded500Filled"
                size={28}
                color={date.secondary}
              />
            ) : (
              <MaterialSymbol name="add_photo_alternate" color={chat.slate600} />
            )}
          </IconButton>
        )}
        {allowVoice && !dating && !hasText && (
          <IconButton
            label={talks ? text('切换到键盘', 'ກັບໄປພິມ') : text('切换到语音', 'ບັນທຶກສຽງ')}
            aria-selected={talks}
            onPress={fromPanel(() => setVoiceMode(!talks))}
          >
            <MaterialSymbol name={talks ? 'keyboard' : 'mic'} color={chat.slate600} />
          </IconButton>
        )}
        {talks ? (
          <HoldToTalk
            lao={lao}
            onStart={on.onVoiceStart}
            onStop={on.onVoiceStop}
            onToggle={on.onVoiceToggle}
          />
        ) : (
          <ComposerField
            ref={field}
            {...{ value, caret, lao, dating, question }}
            onFocus={() => setPanel(null)}
          >
            {dating && (question ? send : emojiToggle)}
          </ComposerField>
        )}
        {!dating && emojiToggle}
        {!question && (dating || hasText) && send}
        {!dating && !hasText && hasMore && (
          <IconButton
            label={text('更多', 'ເພີ່ມເຕີມ')}
            aria-expanded={panel === 'more'}
            fill={chat.slate100}
            onPress={() => toggle('more')}
          >
            <MaterialSymbol name="add" color={chat.slate700} />
          </IconButton>
        )}
      </View>
    </View>
  );
}

interface SendButtonProps {
  readonly lao: boolean;
  readonly dating: boolean;
  readonly question: boolean;
  readonly disabled: boolean;
  readonly onPress: () => void;
}

function SendButton({ lao, dating, question, disabled, onPress }: SendButtonProps) {
  const { chat, date } = usePalettes();
  return (
    <IconButton
      label={wordsFor(lao).copy.send}
      fill={question ? undefined : dating ? date.send : chat.primary}
      disabled={disabled}
      dimmed={0.5}
      onPress={() => {
        // The more button takes this place at once, and would get the second of two quick taps.
        tapShield.raise();
        onPress();
      }}
    >
      {question ? (
        <DatesSourceSymbol
          name="send"
          variant="outlined400"
          size={22}
          color={date.questionAccent}
          style={styles.tilted}
        />
      ) : dating ? (
        <DatesSourceSymbol name="send" variant="rounded500Filled" size={20} color={date.onSend} />
      ) : (
        <MaterialSymbol name="send" fill size={20} color={chat.white} />
      )}
    </IconButton>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 4, padding: 8 },
  dateRow: { alignItems: 'center', gap: 8, paddingHorizontal: 12 },
  tilted: { transform: [{ rotate: '-20deg' }] },
});

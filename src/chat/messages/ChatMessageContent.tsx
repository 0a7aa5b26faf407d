import { StyleSheet, type TextStyle, useWindowDimensions, View } from 'react-native';
import { AppText } from '../../design/typography/AppText';
import { hasLao } from '../../design/typography/scripts';
import type { ChatLocation, ChatMessage, ChatTranslation } from '../api/records';
import { usePalettes } from '../conversation/usePalettes';
import { PLACE, wordsFor } from '../conversation/words';
import { Derived, DerivedText, selectedTranslation } from './Derived';
import { MapTile } from './MapTile';
import { UNSHOWABLE } from './messageWords';
import { type ReadVoice, VoiceCard } from './VoiceCard';

/** How the text of a bubble is set. */
interface MessageLook {
  /** It stands on the own bubble of an ordinary conversation. */
  readonly own: boolean;
  readonly dating?: boolean;
  readonly question?: boolean;
  readonly datingCancelled?: boolean;
}

interface ChatMessageContentProps extends MessageLook {
  readonly message: ChatMessage;
  readonly lao: boolean;
  /** What a screen reader says of the message. The bubble says it itself where it is a button. */
  readonly spoken: string;
  /** Absent in a date conversation. */
  readonly readVoice?: ReadVoice | undefined;
  /** The page is focused; any change ends a playback. */
  readonly active?: boolean;
  /** For the controls inside, which would keep a long press from the bubble. */
  readonly onLongPress?: () => void;
}

/** The body of a text, a voice message or a place. The bubble around it is the page's. */
export function ChatMessageContent(props: ChatMessageContentProps) {
  const { message, lao, spoken, readVoice, active = true, onLongPress, ...look } = props;
  const { own } = look;
  const window = useWindowDimensions();
  if (message.type === 'voice' && message.voice) {
    return (
      <VoiceCard
        voice={message.voice}
        {...{ message, spoken, own, lao, active, readVoice, onLongPress }}
      />
    );
  }
  if (message.type === 'location' && message.location) {
    return <PlaceCard place={message.location} own={own} lao={lao} />;
  }
  const { pick, lang } = wordsFor(lao);
  const translation = selectedTranslation(message, lang);
  const words = message.text || (translation ? '' : pick(UNSHOWABLE));
  const roomy = translation !== undefined && !own;
  return (
    <View style={[styles.body, roomy && { width: Math.min(255, window.width - 100) }]}>
      {words !== '' && (
        // Android would lead a screen reader to selectable texts as well.
        <View aria-hidden style={roomy && styles.original}>
          <MessageText {...look} text={words} />
        </View>
      )}
      {translation && (
        <Derived glyph="translate" own={own} tag={translationTag(translation, lao)}>
          <DerivedText own={own}>{translation.text}</DerivedText>
        </Derived>
      )}
    </View>
  );
}

export function MessageText(props: MessageLook & { readonly text: string }) {
  const { text, own, dating, question, datingCancelled } = props;
  const { chat, date } = usePalettes();
  const isLao = hasLao(text);
  const style: TextStyle = dating
    ? {
        color: date.text,
        fontSize: question ? 15 : 14,
        lineHeight: isLao ? 24 : question ? 24.375 : 22.75,
        ...(datingCancelled && !isLao && { fontWeight: '500' }),
      }
    : { color: own ? chat.white : chat.slate800, fontSize: 14, lineHeight: 20 };
  return (
    <AppText selectable style={style}>
      {text}
    </AppText>
  );
}

function translationTag({ source_language, target_language }: ChatTranslation, lao: boolean) {
  const { text } = wordsFor(lao);
  const [chinese, laotian] = [text('中文', 'ຈີນ'), text('老挝语', 'ລາວ')];
  const source = source_language === 'lo' ? laotian : chinese;
  const target = target_language === 'zh' ? chinese : laotian;
  return `${source} → ${target}${text('翻译', ' · ແປພາສາ')}`;
}

function PlaceCard({ place, own, lao }: { place: ChatLocation; own: boolean; lao: boolean }) {
  const { chat } = usePalettes();
  const { text, pick } = wordsFor(lao);
  const hint = text('点击查看位置', 'ເບິ່ງສະຖານທີ່');
  const whereabouts = place.address ? `${place.address} · ${hint}` : hint;
  return (
    <View style={[styles.body, styles.place]}>
      <MapTile height={92} band={7} />
      <AppText
        m3Role="titleSmall"
        bold
        numberOfLines={1}
        style={[styles.name, { color: own ? chat.white : chat.slate900 }]}
      >
        {place.place_name || pick(PLACE)}
      </AppText>
      <AppText
        variant="caption"
        isLao={hasLao(whereabouts)}
        numberOfLines={1}
        style={{ color: own ? chat.white : chat.slate500 }}
      >
        {whereabouts}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  body: { maxWidth: '100%' },
  original: { minHeight: 57 },
  place: { width: 246 },
  name: { marginTop: 8 },
});

import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { AppText } from '../../../design/typography/AppText';
import { usePalettes } from '../../conversation/usePalettes';
import { wordsFor } from '../../conversation/words';
import { ChatImageGroup } from '../../images/ChatImageGroup';
import { ChatMessageContent, MessageText } from '../../messages/ChatMessageContent';
import { longPress } from '../../messages/longPress';
import { DateCaption, DerivationRetry, DerivationStatus, Quote, StatusLine } from './messageParts';
import { RowFrame, useBubbleStyle } from './RowFrame';
import type { PartProps } from './rowScene';
import { hasPictures, spokenMessage } from './spokenMessage';

const UNREAD_VOICE_OPACITY = { accepted: 0.8, delivered: 0.75, read: 1 };

function SentMessageRow(props: PartProps) {
  const { row, scene } = props;
  const { message, own, covered, receipt, dayLabel } = row;
  const { chat } = usePalettes();
  const { text } = wordsFor(scene.lao);
  return (
    <View testID="chat-message" aria-hidden={covered} style={covered && styles.covered}>
      {dayLabel && (
        <View style={[styles.day, { backgroundColor: chat.slate200 }]}>
          <AppText variant="micro" isLao={scene.lao} style={{ color: chat.slate600 }}>
            {dayLabel}
          </AppText>
        </View>
      )}
      {message.status === 'recalled' ? (
        <AppText
          variant="caption"
          isLao={scene.lao}
          center
          style={[styles.recalled, { color: chat.slate500 }]}
        >
          {own
            ? text('你撤回了一条消息', 'ເຈົ້າໄດ້ຖອນຂໍ້ຄວາມ')
            : text('对方撤回了一条消息', 'ອີກຝ່າຍໄດ້ຖອນຂໍ້ຄວາມ')}
        </AppText>
      ) : (
        <RowFrame
          scene={scene}
          own={own}
          withoutAvatar={message.type === 'voice' && receipt === 'read'}
        >
          {scene.question && <DateCaption {...props} />}
          <Bubble {...props} />
          <DerivationRetry {...props} />
          {!scene.dating && <StatusLine {...props} />}
        </RowFrame>
      )}
    </View>
  );
}

export const MessageRow = memo(SentMessageRow);

function Bubble(props: PartProps) {
  const { message, own, covered, receipt } = props.row;
  const { conversation, lao, dating, question, cancelled, focused, viewImages } = props.scene;
  const bubble = useBubbleStyle(props.scene, own);
  const { type, location } = message;
  const look = { own: own && !dating, dating, question, datingCancelled: cancelled };
  const hasImages = hasPictures(message);
  // Voice and pictures bring buttons of their own.
  const isButton = !message.voice && !hasImages;
  const spoken = spokenMessage(props);

  const select = () => conversation.selection.select(message);
  const opensPlace = type === 'location' && location;
  function press(): void {
    if (opensPlace) void conversation.actions.openPlace(opensPlace);
    else if (!message.voice) select();
  }

  return (
    <Pressable
      {...(isButton ? { role: 'button', 'aria-label': spoken } : NO_BUTTON)}
      onPress={press}
      {...(opensPlace ? longPress(select, lao) : { onLongPress: select })}
      style={[
        bubble,
        hasImages && styles.pictures,
        type === 'voice' && receipt && { opacity: UNREAD_VOICE_OPACITY[receipt] },
      ]}
    >
      {dating && !question && <DateCaption {...props} />}
      <Quote {...props} />
      {!hasImages && (
        <ChatMessageContent
          {...look}
          message={message}
          lao={lao}
          spoken={spoken}
          active={focused}
          readVoice={conversation.media.readVoice}
          onLongPress={select}
        />
      )}
      <DerivationStatus {...props} />
      {hasImages && (
        <ChatImageGroup
          account={conversation.account}
          conversation={conversation.id}
          message={message.message_id}
          assets={message.asset_ids ?? []}
          lao={lao}
          covered={covered}
          readImage={conversation.transport.image}
          onOpen={(index) => viewImages(message, index)}
          onLongPress={select}
        />
      )}
      {hasImages && message.text ? (
        <View aria-hidden>
          <MessageText {...look} text={message.text} />
        </View>
      ) : null}
    </Pressable>
  );
}

const NO_BUTTON = { accessible: false, focusable: false } as const;

const styles = StyleSheet.create({
  covered: { opacity: 0, pointerEvents: 'none' },
  day: {
    alignSelf: 'center',
    marginTop: 12,
    marginBottom: 6,
    paddingHorizontal: 10,
    paddingVertical: 2,
    borderRadius: 999,
  },
  recalled: { marginVertical: 8, marginHorizontal: 24 },
  pictures: { paddingHorizontal: 6, paddingVertical: 6 },
});

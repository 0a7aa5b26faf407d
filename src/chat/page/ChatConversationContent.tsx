import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { ReadVisibilityProvider } from '../../core/query';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useFeedbackAlert } from '../../ui/confirm/useFeedbackAlert';
import { isDateChatSnapshot } from '../api/dateChatAccess';
import { useChatHeaderLoading } from '../common/useChatHeaderLoading';
import { useConversation } from '../conversation/useConversation';
import { usePalettes } from '../conversation/usePalettes';
import { DATE_CHAT, wordsFor } from '../conversation/words';
import { imagesOf } from '../images/ChatImageGroup';
import { ImageViewer } from '../images/ImageViewer';
import { useSharedChatList } from '../realtime/chatRealtimeContext';
import { useChatNetworkOffline } from '../realtime/useChatResource';
import { ChatScreen } from './ChatScreen';
import { ConversationBody } from './ConversationBody';
import { ConversationOverlays } from './ConversationOverlays';
import { type ChatParams, dateHeaderOf, shownPeer } from './header';
import type { RowScene } from './list/rowScene';
import { useOwnChatAvatar } from './useOwnChatAvatar';

interface ChatConversationContentProps {
  readonly account: string;
  readonly params: ChatParams;
}

interface Viewed {
  readonly message: string;
  readonly assets: readonly string[];
  readonly index: number;
}

/** One conversation of one account. */
export function ChatConversationContent({ account, params }: ChatConversationContentProps) {
  const { conversationId: id, dateApplicationId, initialPeer } = params;
  const { isLao: lao } = useText();
  const { text, pick, copy } = wordsFor(lao);
  const { chat } = usePalettes();
  const goBack = useGoBack();
  const { alert } = useFeedbackAlert();
  const { conversation, access, recorder, focused } = useConversation(
    account,
    id,
    dateApplicationId,
  );
  const { resource } = conversation;
  const inbox = useSharedChatList();
  const { value: snapshot, fromCache, generation } = resource.getSnapshot();
  const headerLoading = useChatHeaderLoading(resource, useChatNetworkOffline());
  const ownAvatar = useOwnChatAvatar(!dateApplicationId);
  const [firstGeneration] = useState(generation);
  const [viewed, setViewed] = useState<Viewed | null>(null);
  // The snapshot goes when something was taken back, which may be this very picture. A recall whose
  // publication was missed shows only in the next snapshot.
  const viewedNow = snapshot?.messages.find((one) => one.message_id === viewed?.message);
  if (viewed && (!snapshot || viewedNow?.status === 'recalled')) setViewed(null);

  // A tapped notification tells no more than the id; the inbox mostly knows whose it is.
  const listed = inbox?.account === account ? inbox.resource.getSnapshot().value : null;
  const known =
    initialPeer?.accountId === account
      ? initialPeer
      : listed?.conversations.find((entry) => entry.conversation_id === id)?.peer;
  const hint = (generation === firstGeneration && known) || undefined;
  const shown = shownPeer({ snapshot: access.known, fromCache, hint, title: params.title, lao });
  const { peer, name, avatarLoading } = shown;
  const dateHeader = access.date
    ? dateHeaderOf({
        snapshot: isDateChatSnapshot(access.known) ? access.known : null,
        access: access.date,
        preview: params.datePreview,
        peer,
        name,
        lao,
      })
    : undefined;

  const phase = dateHeader?.phase;
  const peerAvatar = peer?.avatar_url;
  const scene = useMemo<RowScene>(
    () => ({
      conversation,
      lao,
      focused,
      dating: phase !== undefined,
      question: phase === 'question',
      cancelled: phase === 'cancelled',
      peerName: name,
      peerAvatar,
      ownAvatar,
      viewImages: ({ message_id: message, asset_ids: assets }, index) =>
        setViewed({ message, assets: assets ?? [], index }),
    }),
    [conversation, lao, focused, phase, name, peerAvatar, ownAvatar],
  );

  function openMenu(): void {
    if (!dateHeader) {
      conversation.management.show('options');
      return;
    }
    alert(pick(DATE_CHAT), undefined, [
      { text: text('刷新消息', 'ໂຫຼດຂໍ້ຄວາມໃໝ່'), onPress: () => resource.invalidate(true) },
      { text: text('返回约会', 'ກັບໄປຫານັດ'), onPress: goBack },
      { text: copy.cancel, style: 'cancel' },
    ]);
  }

  return (
    <View style={[styles.page, { backgroundColor: chat.white }]}>
      <ChatScreen
        view={{
          conversation: { online: access.known?.peer_online ?? null, peer: { avatar: peerAvatar } },
          name,
          avatarLoading,
          headerLoading,
          dateHeader,
          // Whoever closes the viewer finds the chat's missing pictures tried anew.
          body: (
            <ReadVisibilityProvider enabled={!viewed}>
              <ConversationBody scene={scene} params={params} />
            </ReadVisibilityProvider>
          ),
        }}
        onAction={(action) => (action.name === 'ChatScreen.setShowMenu.3' ? openMenu() : goBack())}
      />
      <ConversationOverlays scene={scene} recorder={recorder} />
      {viewed && (
        <ImageViewer
          images={imagesOf({
            account,
            conversation: id,
            message: viewed.message,
            assets: viewed.assets,
            lao,
            readImage: conversation.transport.image,
          })}
          first={viewed.index}
          lao={lao}
          onClose={() => setViewed(null)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });

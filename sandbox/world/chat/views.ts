// Conversations and messages as one member sees them on the wire.
import type {
  ChatConversationSnapshot,
  ChatListEntry,
  ChatListSnapshot,
  ChatMessage,
  ChatPeer,
  ChatQuote,
} from '../../../src/chat/api/records';
import { snakePage } from '../../paging';
import type { Chat } from './Chat';
import type { Conversation, Message } from './conversation';

/**
 * The most messages that one history view carries.
 */
const HISTORY_PAGE = 30;

/**
 * Texts have no entry, because a text is its own summary.
 */
const SUMMARIES = {
  zh: { image: '[图片]', voice: '[语音]', location: '[位置]', recalled: '消息已撤回' },
  lo: { image: '[ຮູບພາບ]', voice: '[ສຽງ]', location: '[ສະຖານທີ່]', recalled: 'ຖອນຂໍ້ຄວາມແລ້ວ' },
};

/**
 * Recall is checked first, so the text of a recalled message appears neither in the inbox nor in a
 * notification.
 */
export function summaryOf({ content, recalled }: Message, language: 'zh' | 'lo'): string {
  if (recalled) return SUMMARIES[language].recalled;
  return content.type === 'text' ? content.text : SUMMARIES[language][content.type];
}

/**
 * Returns an object to be spread, which is how the `peer` key can be missing, null or filled.
 */
function peerField(chat: Chat, conversation: Conversation, id: string): { peer?: ChatPeer | null } {
  if (conversation.peerRecord === 'absent') return {};
  if (conversation.peerRecord === 'null') return { peer: null };
  const { social } = chat.world;
  const avatar = social.avatarOf(id);
  // An account without an avatar keeps its empty value here instead of having it made into an
  // address.
  const avatar_url = avatar && chat.ground.media.absolute(avatar);
  return { peer: { user_id: id, display_name: social.nameOf(id) ?? '', avatar_url } };
}

/**
 * The part that an inbox entry and an opened conversation share. Pinned and muted are the viewer's
 * own settings, while name, avatar and online state belong to the peer; in a closed conversation
 * the online state is withheld as null.
 */
function commonFields(chat: Chat, conversation: Conversation, viewer: string) {
  const { pinned, muted } = conversation.member(viewer);
  const peer = conversation.peerOf(viewer).id;
  return {
    conversation_id: conversation.id,
    ...peerField(chat, conversation, peer),
    peer_online: chat.isClosed(conversation, viewer) ? null : chat.world.social.isOnline(peer),
    is_pinned: pinned,
    is_muted: muted,
  };
}

/**
 * The summary is taken from what the viewer can still see, but the time from the last message of
 * all. After clearing the history the summary is therefore null and its type 'text', while the
 * entry keeps its time and place in the list.
 */
function entryView(chat: Chat, conversation: Conversation, viewer: string): ChatListEntry {
  const visible = conversation.visibleTo(viewer);
  const last = visible.at(-1);
  const { read } = conversation.member(viewer);
  // With the read position at 3, a peer's messages 4 and 5 count as two, or as one once 5 is
  // recalled. The viewer's own never count.
  const unread = visible.filter(
    (each) => each.seq > read && each.sender !== viewer && !each.recalled,
  );
  return {
    ...commonFields(chat, conversation, viewer),
    peer_id: conversation.peerOf(viewer).id,
    unread_count: unread.length,
    summary: last ? summaryOf(last, chat.pushes.languageOf(viewer)) : null,
    summary_type: last?.recalled ? 'recalled' : (last?.content.type ?? 'text'),
    last_message_at: chat.ground.clock.iso(conversation.messages.at(-1)?.at),
  };
}

export function inboxView(chat: Chat, viewer: string, cursor?: string): ChatListSnapshot {
  // Conversations without a message stay out, and hidden ones until `append` clears the flag.
  const listed = chat
    .directConversationsOf(viewer)
    .filter((each) => each.messages.length > 0 && !each.member(viewer).hidden);
  // In ascending order these keys put pinned conversations first, then the newest, as the time is
  // negated; the id settles ties, so that the order is fixed from page to page.
  const { items, next_cursor } = snakePage({ cursor }, listed, (each) => [
    each.member(viewer).pinned ? 0 : 1,
    -(each.messages.at(-1)?.at ?? 0),
    each.id,
  ]);
  return {
    conversations: items.map((each) => entryView(chat, each, viewer)),
    next_cursor,
    sync_version: chat.realtime.versionOf(viewer),
  };
}

/**
 * A quote follows the present state of its original. Recall outranks clearing, and in both cases
 * the content is dropped. With `cleared` at 5, a quoted message 4 is 'unavailable' to this viewer
 * and may be 'normal' to the other. A voice or place yields neither text nor assets.
 */
function quoteView(conversation: Conversation, quoted: Message, viewer: string): ChatQuote {
  const isCleared = quoted.seq <= conversation.member(viewer).cleared;
  const status = quoted.recalled ? 'recalled' : isCleared ? 'unavailable' : 'normal';
  const content = status === 'normal' ? quoted.content : null;
  return {
    message_id: quoted.id,
    status,
    text: content?.type === 'text' ? content.text : null,
    asset_ids: content?.type === 'image' ? [...content.assetIds] : [],
  };
}

function messageView(conversation: Conversation, message: Message, viewer: string): ChatMessage {
  // All content fields below are read through this, so a recalled message keeps its type, seq and
  // time but loses everything it said, its quote and translations included.
  const shown = message.recalled ? null : message;
  const content = shown?.content;
  // The receipt tells how far the receiver has got, whoever is viewing. With `read` 5 and
  // `delivered` 7, message 5 is 'read', 6 is 'delivered' and 8 is 'accepted'.
  const { read, delivered } = conversation.peerOf(message.sender);
  return {
    message_id: message.id,
    seq: String(message.seq),
    ...(message.sender === viewer && { client_message_id: message.clientId }),
    sender_user_id: message.sender,
    type: message.content.type,
    status: shown ? 'normal' : 'recalled',
    text: content?.type === 'text' ? content.text : null,
    asset_ids: content?.type === 'image' ? [...content.assetIds] : [],
    voice: content?.type === 'voice' ? content.voice : null,
    location: content?.type === 'location' ? content.place : null,
    transcription: shown?.transcription ?? null,
    translations: shown?.translations ?? [],
    reply: shown?.quoted ? quoteView(conversation, shown.quoted, viewer) : null,
    created_at: new Date(message.at).toISOString(),
    receipt_status:
      read >= message.seq ? 'read' : delivered >= message.seq ? 'delivered' : 'accepted',
  };
}

export function historyView(
  chat: Chat,
  conversation: Conversation,
  viewer: string,
  before?: bigint,
): ChatConversationSnapshot {
  // `before` is exclusive, so the first seq of one page can be passed on to get the page before
  // it.
  const older = conversation
    .visibleTo(viewer)
    .filter(({ seq }) => before === undefined || seq < before);
  // Takes the newest of the older ones, still oldest first. Of 45 visible messages with seqs 1 to
  // 45, the first call returns 16 to 45 and gives "16" as the next `before`; the second returns 1
  // to 15 and null.
  const page = older.slice(-HISTORY_PAGE);
  return {
    ...commonFields(chat, conversation, viewer),
    messages: page.map((message) => messageView(conversation, message, viewer)),
    next_before_seq: older.length > page.length ? String(page[0]?.seq) : null,
    sync_version: chat.realtime.versionOf(viewer),
    last_message_seq: String(conversation.lastSeq),
    cleared_before_seq: String(conversation.member(viewer).cleared),
    members: conversation.members.map(({ id, read, delivered }) => ({
      user_id: id,
      last_read_seq: String(read),
      last_delivered_seq: String(delivered),
    })),
    status: chat.isClosed(conversation, viewer) ? 'closed' : 'active',
  };
}

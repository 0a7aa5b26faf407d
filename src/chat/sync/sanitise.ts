// A stored copy holds nothing that goes stale unnoticed or that was taken back: no presence, no
// signed address, no cleared or recalled content.
import { isRecord } from '../../core/http/envelope';
import { compareDecimals, isDecimal } from '../api/decimal';
import type { ChatConversationSnapshot, ChatListSnapshot, ChatMessage } from '../api/records';

// Not `URL`: the phone's own takes any text and does not know all of the parts.
const PUBLIC_ADDRESS = /^https?:\/\/[^\s/\\?#@]+(?:\/[^\s?#]*)?$/i;

const publicAddress = (address: string | null | undefined) =>
  address && PUBLIC_ADDRESS.test(address) ? address : null;

function versioned(value: unknown): Record<string, unknown> {
  if (isRecord(value) && isDecimal(value.sync_version)) return value;
  throw new Error('Invalid chat cache');
}

export function sanitiseInbox(value: unknown): ChatListSnapshot {
  if (!Array.isArray(versioned(value).conversations)) throw new Error('Invalid chat list');
  const list = value as ChatListSnapshot;
  return {
    ...list,
    conversations: list.conversations.map((entry) => ({
      ...entry,
      peer_online: null,
      ...(entry.peer && {
        peer: { ...entry.peer, avatar_url: publicAddress(entry.peer.avatar_url) },
      }),
    })),
  };
}

export function sanitiseConversation(value: unknown, id: string): ChatConversationSnapshot {
  const { conversation_id, messages, cleared_before_seq: cleared } = versioned(value);
  if (conversation_id !== id || !Array.isArray(messages) || !isDecimal(cleared)) {
    throw new Error('Invalid chat history');
  }
  const snapshot = value as ChatConversationSnapshot;
  return {
    ...snapshot,
    peer_online: null,
    ...(snapshot.peer && { peer: { ...snapshot.peer, avatar_url: null } }),
    messages: snapshot.messages
      .filter(({ seq }) => isDecimal(seq) && compareDecimals(seq, cleared) > 0)
      .map(withoutWithdrawn),
  };
}

function withoutWithdrawn(message: ChatMessage): ChatMessage {
  const { status, reply } = message;
  if (status === 'recalled') {
    return {
      ...message,
      text: null,
      asset_ids: [],
      voice: null,
      location: null,
      transcription: null,
      translations: [],
      reply: null,
    };
  }
  if (!reply || reply.status === 'normal') return message;
  return { ...message, reply: { ...reply, text: null, asset_ids: [] } };
}

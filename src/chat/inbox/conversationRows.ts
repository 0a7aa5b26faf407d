import type { LanguageCode } from '../../core/i18n/languageProfile';
import { conversationDate } from '../../core/i18n/relativeDate';
import { textsFor } from '../../core/i18n/useText';
import type { ChatContact, ChatListEntry } from '../api/records';
import { UNSHOWABLE } from '../messages/messageWords';
import type { ConversationRowView } from './view';

export const FALLBACK_NAME = { zh: '聊天用户', lo: 'ຜູ້ໃຊ້' };
const VOICE = { zh: '[语音]', lo: '[ສຽງ]' };
const LOCATION = { zh: '[位置]', lo: '[ສະຖານທີ່]' };

/** Of the others the server words the summary, if there is one. */
const KNOWN_KINDS = ['text', 'image', 'recalled'];

/** A peer of null is known to have no name; only a missing one is looked up. */
export const needsContact = (entry: ChatListEntry) => entry.peer === undefined;

const contactOf = (entry: ChatListEntry, contacts: readonly ChatContact[]) =>
  contacts.find((contact) => contact.user_id === entry.peer_id);

export const lacksName = (entry: ChatListEntry, contacts: readonly ChatContact[]) =>
  needsContact(entry) && !contactOf(entry, contacts);

/** Empty when the name is not known. */
export function peerName(entry: ChatListEntry, contacts: readonly ChatContact[]): string {
  return (needsContact(entry) ? contactOf(entry, contacts) : entry.peer)?.display_name ?? '';
}

function preview(entry: ChatListEntry, lang: LanguageCode): string {
  const { summary_type: type, summary, last_message_at: saidAt } = entry;
  if (type === 'voice') return VOICE[lang];
  if (type === 'location') return LOCATION[lang];
  const isNew = type && saidAt && !KNOWN_KINDS.includes(type);
  return summary || (isNew ? textsFor(lang).pick(UNSHOWABLE) : '');
}

export function conversationRow(
  entry: ChatListEntry,
  contacts: readonly ChatContact[],
  lang: LanguageCode,
  now: Date,
): ConversationRowView {
  return {
    conversation_id: entry.conversation_id,
    unread: Number(entry.unread_count) || 0,
    online: entry.peer_online ?? null,
    isPinned: entry.is_pinned,
    isMuted: entry.is_muted,
    peer: {
      nickname: peerName(entry, contacts) || FALLBACK_NAME[lang],
      avatar: entry.peer?.avatar_url ?? undefined,
    },
    last_message: {
      content: preview(entry, lang),
      timeLabel: conversationDate(entry.last_message_at, lang, now),
    },
  };
}

// What the chat service sends and takes. Versions and sequences are decimal texts that may exceed
// 2^53: compare them with `decimal.ts`, never as numbers or as texts.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import {
  drawable,
  maybeListOf,
  maybeText,
  maybeTextList,
  maybeTexts,
} from '../../core/http/shapeParts';
import type { DateApplicationStatus, DateStatus } from '../../social/dates/dateRecords';
import { isDecimal } from './decimal';

export type ChatLanguage = 'zh' | 'lo';

const peer = z.object(maybeTexts('display_name', 'avatar_url'));

export interface ChatPeer extends z.infer<typeof peer> {
  readonly user_id: string;
}

const contact = z.object({ display_name: maybeText });

export interface ChatContact extends z.infer<typeof contact> {
  readonly user_id: string;
}

const listEntry = z.object({
  peer: peer.nullish(),
  summary: maybeText,
  unread_count: drawable,
});

export interface ChatListEntry extends z.infer<typeof listEntry> {
  readonly conversation_id: string;
  readonly peer_id: string;
  /** Absent: the name is to be found among the contacts. Null: there is none to show. */
  readonly peer?: ChatPeer | null | undefined;
  readonly peer_online: boolean | null;
  readonly is_pinned: boolean;
  readonly is_muted: boolean;
  readonly summary_type: string;
  readonly last_message_at: string | null;
}

/** One page of the inbox: how many conversations lie before its end, and the cursor after it. */
export interface PageBoundary {
  readonly end: number;
  readonly next: string | null;
}

export interface ChatListSnapshot {
  readonly conversations: readonly ChatListEntry[];
  readonly next_cursor: string | null;
  readonly sync_version: string;
  /** Where the first page held was read; absent at the top of the inbox. */
  readonly __start_cursor?: string;
  readonly __page_boundaries?: readonly PageBoundary[];
}

/** The server may know further kinds and states; such a message has nothing to show. */
type ChatMessageType = 'text' | 'image' | 'voice' | 'location' | (string & {});
type ChatMessageStatus = 'normal' | 'recalled' | (string & {});

export interface ChatVoice {
  readonly asset_id: string;
  readonly duration_ms: number;
}

const place = z.object(maybeTexts('place_name', 'address'));

export interface ChatLocation extends z.infer<typeof place> {
  readonly latitude: number;
  readonly longitude: number;
}

/** A place as it is sent. */
export interface ChatPlace extends ChatLocation {
  readonly place_name: string;
  readonly address: string | null;
}

const wording = z.object({ text: maybeText });

export interface ChatTranscription extends z.infer<typeof wording> {
  readonly source_language: ChatLanguage;
}

export interface ChatTranslation extends z.infer<typeof wording> {
  readonly source_language: ChatLanguage;
  readonly target_language: ChatLanguage;
}

const quote = wording.extend({ asset_ids: maybeTextList });

export interface ChatQuote extends z.infer<typeof quote> {
  readonly message_id: string;
  readonly status: ChatMessageStatus;
}

const message = z.object({
  seq: z.custom<string>(isDecimal),
  text: maybeText,
  asset_ids: maybeTextList,
  location: place.nullish(),
  transcription: wording.nullish(),
  translations: z.array(wording).nullish(),
  reply: quote.nullish(),
});

export interface ChatMessage extends z.infer<typeof message> {
  readonly message_id: string;
  /** On the reader's own messages only. */
  readonly client_message_id?: string | null;
  readonly sender_user_id: string;
  readonly type: ChatMessageType;
  readonly status: ChatMessageStatus;
  readonly voice: ChatVoice | null;
  readonly location?: ChatLocation | null | undefined;
  readonly transcription?: ChatTranscription | null | undefined;
  readonly translations?: ChatTranslation[] | null | undefined;
  readonly reply?: ChatQuote | null | undefined;
  readonly created_at: string;
  readonly receipt_status: 'accepted' | 'delivered' | 'read' | (string & {});
}

export interface ChatMember {
  readonly user_id: string;
  readonly last_read_seq: string;
  /** Absent counts as "0". */
  readonly last_delivered_seq?: string;
}

/** All that a page of older messages is sure to carry. */
export interface ChatHistoryPage {
  readonly messages: readonly ChatMessage[];
  /** Absent, too, when there are none. */
  readonly next_before_seq?: string | null | undefined;
  readonly sync_version: string;
}

const historyPage = z.object({
  messages: z.array(message),
  members: maybeListOf({}),
  peer: peer.nullish(),
});

export interface ChatConversationSnapshot extends ChatHistoryPage {
  readonly conversation_id: string;
  readonly last_message_seq: string;
  readonly cleared_before_seq: string;
  readonly members?: readonly ChatMember[] | null | undefined;
  readonly peer?: ChatPeer | null | undefined;
  readonly peer_online: boolean | null;
  readonly is_pinned: boolean;
  readonly is_muted: boolean;
  /** "closed" when nothing more may be sent. */
  readonly status: string;
}

export interface DateChatQuota {
  readonly policy_version: string;
  readonly max_messages: number;
  readonly max_characters: number;
  readonly used_messages: number;
  readonly remaining_messages: number;
  readonly expires_at: string;
}

export interface DateChatSnapshot extends ChatConversationSnapshot {
  readonly read_only: boolean;
  readonly can_send_text: boolean;
  readonly can_send_images: boolean;
  readonly server_now: string;
  readonly application_status: DateApplicationStatus;
  readonly date_status: DateStatus;
  readonly qa: DateChatQuota | null;
}

export interface ChatRealtimeRuntime {
  /** "simulated": there is no websocket to open. */
  readonly mode: string;
  readonly url: string;
  readonly channel: string;
}

export interface ChatConnectionData {
  readonly access_token: string;
  readonly server_managed_expiry: true;
}

interface MessageBody {
  /** The same for every attempt at one message. */
  readonly client_message_id: string;
  readonly reply_to_message_id?: string | undefined;
}

export type ChatTextBody = MessageBody & { readonly text: string };
export type ChatImageBody = MessageBody & { readonly asset_ids: readonly string[] };
export type ChatVoiceBody = MessageBody & ChatVoice;
export type ChatLocationBody = MessageBody & ChatPlace;

export type ChatOperation = 'pin' | 'mute' | 'hide' | 'clear-history';

export interface ChatOperationBody {
  readonly client_operation_id: string;
  readonly is_pinned?: boolean;
  readonly is_muted?: boolean;
}

export interface ChatTranscribeBody {
  readonly client_operation_id: string;
  readonly source_language: ChatLanguage;
}

export interface ChatTranslateBody extends ChatTranscribeBody {
  readonly target_language: ChatLanguage;
  readonly source_kind: 'transcription' | 'message_text';
}

export const isContactList = fits(z.array(contact));
export const isInboxPage = fits(z.object({ conversations: z.array(listEntry) }));
export const isHistoryPage = fits(historyPage);

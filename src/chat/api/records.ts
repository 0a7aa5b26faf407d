// What the chat service sends and takes. Versions and sequences are decimal texts that may exceed
// 2^53: compare them with `decimal.ts`, never as numbers or as texts.

export type ChatLanguage = 'zh' | 'lo';

export interface ChatPeer {
  readonly user_id: string;
  readonly display_name: string;
  readonly avatar_url: string | null;
}

export interface ChatContact {
  readonly user_id: string;
  readonly display_name: string;
}

export interface ChatListEntry {
  readonly conversation_id: string;
  readonly peer_id: string;
  /** Absent: the name is to be found among the contacts. Null: there is none to show. */
  readonly peer?: ChatPeer | null;
  readonly peer_online: boolean | null;
  readonly unread_count: number;
  readonly is_pinned: boolean;
  readonly is_muted: boolean;
  readonly summary: string | null;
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

export type ChatMessageType = 'text' | 'image' | 'voice' | 'location';
/** The server may know further states; such a message has nothing to show. */
export type ChatMessageStatus = 'normal' | 'recalled' | (string & {});

export interface ChatVoice {
  readonly asset_id: string;
  readonly duration_ms: number;
}

export interface ChatPlace {
  readonly latitude: number;
  readonly longitude: number;
  readonly place_name: string;
  readonly address: string | null;
}

export interface ChatTranscription {
  readonly text: string;
  readonly source_language: ChatLanguage;
}

export interface ChatTranslation {
  readonly source_language: ChatLanguage;
  readonly target_language: ChatLanguage;
  readonly text: string;
}

export interface ChatQuote {
  readonly message_id: string;
  readonly status: ChatMessageStatus;
  readonly text: string | null;
  readonly asset_ids: readonly string[];
}

export interface ChatMessage {
  readonly message_id: string;
  readonly seq: string;
  /** On the reader's own messages only. */
  readonly client_message_id?: string | null;
  readonly sender_user_id: string;
  readonly type: ChatMessageType;
  readonly status: ChatMessageStatus;
  readonly text: string | null;
  readonly asset_ids: readonly string[];
  readonly voice: ChatVoice | null;
  readonly location: ChatPlace | null;
  readonly transcription: ChatTranscription | null;
  readonly translations: readonly ChatTranslation[];
  readonly reply: ChatQuote | null;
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
  readonly next_before_seq: string | null;
  readonly sync_version: string;
}

export interface ChatConversationSnapshot extends ChatHistoryPage {
  readonly conversation_id: string;
  readonly last_message_seq: string;
  readonly cleared_before_seq: string;
  readonly members: readonly ChatMember[];
  readonly peer?: ChatPeer | null;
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

export type DateChatApplicationStatus =
  'applied' | 'accepted' | 'confirmed' | 'declined' | 'withdrawn' | 'confirm_expired';
export type DateChatDateStatus =
  'open' | 'awaiting_confirm' | 'confirmed' | 'completed' | 'cancelled' | 'expired';

export interface DateChatSnapshot extends ChatConversationSnapshot {
  readonly read_only: boolean;
  readonly can_send_text: boolean;
  readonly can_send_images: boolean;
  readonly server_now: string;
  readonly application_status: DateChatApplicationStatus;
  readonly date_status: DateChatDateStatus;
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

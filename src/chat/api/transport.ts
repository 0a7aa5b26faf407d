import { isRecord } from '../../core/http/envelope';
import { isDecimal } from './decimal';
import type {
  ChatConversationSnapshot,
  ChatHistoryPage,
  ChatImageBody,
  ChatRealtimeRuntime,
  ChatTextBody,
} from './records';

/** What an ordinary conversation and the conversation of a date application both offer. */
export interface ChatTransport<
  Snapshot extends ChatConversationSnapshot = ChatConversationSnapshot,
> {
  /** The newest messages; with a sequence, those before it (rely on `ChatHistoryPage` only). */
  history(conversation: string, beforeSeq?: string, signal?: AbortSignal): Promise<Snapshot>;
  send(conversation: string, body: ChatTextBody | ChatImageBody): Promise<unknown>;
  read(conversation: string, seq: string): Promise<unknown>;
  recall(conversation: string, message: string): Promise<unknown>;
  uploadRequest(conversation: string): Promise<{ readonly asset_id: string }>;
  upload(asset: string, base64: string): Promise<unknown>;
  image(conversation: string, message: string, asset: string): Promise<{ readonly url: string }>;
  runtime(): Promise<ChatRealtimeRuntime>;
}

export const messagesPath = (body: ChatTextBody | ChatImageBody) =>
  'asset_ids' in body ? '/image-messages' : '/text-messages';

export const historyPath = (beforeSeq?: string) =>
  beforeSeq ? `/messages?before_seq=${encodeURIComponent(beforeSeq)}` : '/messages';

/** The address of a picture or a voice goes straight to a view or a player. */
export const isMediaGrant = (data: unknown) => isRecord(data) && typeof data.url === 'string';

/** Screens walk and order the messages; an answer that allows neither is a failed read. */
export const isHistoryPage = (data: unknown): data is ChatHistoryPage =>
  isRecord(data) &&
  Array.isArray(data.messages) &&
  data.messages.every((message) => isRecord(message) && isDecimal(message.seq));

import type {
  ChatConversationSnapshot,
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

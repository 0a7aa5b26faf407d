import { createContext, use } from 'react';
import type { ChatRealtimeManager } from './ChatRealtimeManager';
import type { SharedInbox } from './sharedInbox';

/** Each is made when it is first asked for, so that a guest's start loads none of chat. */
interface ChatRealtime {
  readonly manager: () => ChatRealtimeManager;
  readonly inbox: () => SharedInbox;
}

export const ChatRealtimeContext = createContext<ChatRealtime | null>(null);

export function useChatRealtime(): ChatRealtimeManager {
  const realtime = use(ChatRealtimeContext);
  if (!realtime) throw new Error('ChatRealtimeProvider is required');
  return realtime.manager();
}

export function useSharedChatList(): SharedInbox | null {
  return use(ChatRealtimeContext)?.inbox() ?? null;
}

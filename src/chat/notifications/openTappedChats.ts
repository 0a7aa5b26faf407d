import { isUuid } from '../../core/ids/routeIds';
import type { PushNotification, PushService } from '../../platform/pushTypes';

/** Opens the conversation of each notification of the account that is tapped, until it is stopped. */
export function openTappedChats(
  account: string,
  open: (conversationId: string) => void,
  push: Pick<PushService, 'onOpen' | 'initial'>,
): () => void {
  let stopped = false;
  function tapped(notification: PushNotification | null): void {
    const { user_id, conversation_id } = notification?.data ?? {};
    if (!stopped && user_id === account && isUuid(conversation_id)) open(conversation_id);
  }
  const unsubscribe = push.onOpen(tapped);
  // Without it the app simply opens where it always does.
  push.initial().then(tapped, () => {});
  return () => {
    stopped = true;
    unsubscribe();
  };
}

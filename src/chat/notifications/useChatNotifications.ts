import { useEffect, useEffectEvent, useState } from 'react';
import { useI18n } from '../../core/i18n/context';
import { createStore } from '../../core/state/store';
import { useFeatureAccess } from '../../navigation/features/useFeatureAccess';
import { isPushConfigured, loadPushService } from '../../platform/push';
import { notificationPorts } from './notificationPorts';
import { openTappedChats } from './openTappedChats';
import { startChatNotifications } from './startChatNotifications';

/**
 * Opens the conversation of a tapped notification and, once `signedIn`, lets the account have them.
 * A tap doesn't wait for the session: by then it would lead away from whatever is being done.
 */
export function useChatNotifications(
  account: string | null,
  openConversation: (conversationId: string) => void,
  signedIn: boolean,
): void {
  const followed = isPushConfigured() ? account : null;
  const { enabled } = useFeatureAccess('chat', signedIn && followed !== null);
  const bound = signedIn && enabled ? followed : null;
  const { lang } = useI18n();
  const [language] = useState(() => createStore(lang));
  useEffect(() => language.set(lang), [language, lang]);

  const open = useEffectEvent(openConversation);
  useEffect(() => {
    const push = followed === null ? null : loadPushService();
    if (push && followed) return openTappedChats(followed, (id) => open(id), push);
  }, [followed]);

  useEffect(() => {
    const push = bound === null ? null : loadPushService();
    if (push) return startChatNotifications(notificationPorts(push, language));
  }, [bound, language]);
}

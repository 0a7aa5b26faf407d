import { useEffect, useEffectEvent, useState } from 'react';
import { useI18n } from '../../core/i18n/context';
import { createStore } from '../../core/state/store';
import { useFeatureAccess } from '../../navigation/features/useFeatureAccess';
import { isPushConfigured, loadPushService } from '../../platform/push';
import { notificationPorts } from './notificationPorts';
import { startChatNotifications } from './startChatNotifications';

/** Opens the conversation of a tapped notification; `account` is null while nobody may get any. */
export function useChatNotifications(
  account: string | null,
  openConversation: (conversationId: string) => void,
): void {
  const wanted = account !== null && isPushConfigured();
  const { enabled } = useFeatureAccess('chat', wanted);
  const { lang } = useI18n();
  const [language] = useState(() => createStore(lang));
  useEffect(() => language.set(lang), [language, lang]);

  const open = useEffectEvent((owner: string, conversationId: string) => {
    if (owner === account) openConversation(conversationId);
  });

  useEffect(() => {
    const push = wanted && enabled ? loadPushService() : null;
    if (!push || account === null) return;
    const ports = notificationPorts(push, language);
    return startChatNotifications(account, (id) => open(account, id), ports);
  }, [account, wanted, enabled, language]);
}

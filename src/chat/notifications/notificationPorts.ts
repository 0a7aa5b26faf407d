import type { LanguageCode } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import type { Observable } from '../../core/state/store';
import { onAppStateChange } from '../../platform/appState';
import { randomUuid } from '../../platform/crypto';
import { keyValueStore } from '../../platform/keyValueStore';
import type { PushService } from '../../platform/pushTypes';
import { chatRequest } from '../api/chatApi';
import { askAtRest } from './askAtRest';
import type { ChatNotificationPorts } from './startChatNotifications';

const INSTALLATION_KEY = 'chat.push.installation';

async function installation(): Promise<string> {
  const known = await keyValueStore.getItem(INSTALLATION_KEY);
  if (known) return known;
  const made = randomUuid();
  await keyValueStore.setItem(INSTALLATION_KEY, made);
  return made;
}

/** The ports of one run, which asks the person for permission once at most. */
export function notificationPorts(
  push: PushService,
  language: Observable<LanguageCode>,
): ChatNotificationPorts {
  let mayAsk = true;
  return {
    installation,
    async permission(signal) {
      const { text } = textsFor(language.getSnapshot());
      await push.nameMessages(text('聊天消息', 'ຂໍ້ຄວາມແຊັດ'));
      if (!mayAsk) return push.permission(false);
      mayAsk = false;
      return askAtRest(push, signal);
    },
    token: push.token,
    onToken: push.onToken,
    bind: (binding, signal) =>
      chatRequest('POST', '/push-binding', { ...binding, locale: language.getSnapshot() }, signal),
    // The server words notifications in the bound language, so a new one is bound as well.
    onForeground(listener) {
      const stopLanguage = language.subscribe(listener);
      const stopPhase = onAppStateChange((phase) => {
        if (phase === 'active') listener();
      });
      return () => {
        stopLanguage();
        stopPhase();
      };
    },
  };
}

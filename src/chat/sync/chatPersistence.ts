import { durableCache } from '../../startup/accountCache/durableAccount';
import { startupCache } from '../../startup/startupCacheInstance';
import type { ChatListSnapshot } from '../api/records';
import { chatListWindow, conversationIds, inboxAnchorKey } from './inboxWindow';
import { sanitiseConversation, sanitiseInbox } from './sanitise';
import type { Persistence, Versioned } from './VersionedResource';

export const CHAT_CACHE_PREFIX = 'chat:';

/** The remembered first row of the inbox, if the list holds it. */
export const inboxAnchor = (account: string, list: ChatListSnapshot) =>
  startupCache.anchor(inboxAnchorKey(account), conversationIds(list));

/** Keeps the inbox (the key "list") or the conversation of that id in the account's cache. */
export function chatPersistence<Value extends Versioned>(
  account: string,
  key: string,
): Persistence<Value> {
  const lease = durableCache.lease(account);
  const entry = CHAT_CACHE_PREFIX + key;
  const sanitise = (value: unknown): Versioned =>
    key === 'list' ? sanitiseInbox(value) : sanitiseConversation(value, key);

  function storedPart(value: Versioned): Versioned {
    if (key !== 'list') return value;
    const list = value as ChatListSnapshot;
    return chatListWindow(list, inboxAnchor(account, list));
  }

  return {
    async read() {
      const result = await lease.read(entry);
      if (result.status !== 'ready') return result;
      return { status: 'ready', value: sanitise(result.value) as Value };
    },
    // Most refreshes bring nothing new.
    write: async (value) => lease.write(entry, sanitise(storedPart(value)), { skipEqual: true }),
    clear: () => lease.remove(CHAT_CACHE_PREFIX),
  };
}

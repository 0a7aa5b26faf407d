import { preloadRuntime } from '../../core/http/preloadRuntime';
import { logFailure } from '../../core/logging/logger';
import { activeDurableLease } from '../../startup/accountCache/durableAccount';
import { chatApi } from '../api/chatApi';
import type { ChatListSnapshot } from '../api/records';
import { CHAT_CACHE_PREFIX, chatPersistence, inboxAnchor } from '../sync/chatPersistence';
import { refreshChatListWindow } from '../sync/inboxWindow';
import { type Versioned, VersionedResource } from '../sync/VersionedResource';
import type { ChatRealtimeEvent, ChatRealtimeManager } from './ChatRealtimeManager';

/** The one inbox of an account, which the tab, the search and preloading all read. */
export interface SharedInbox {
  readonly account: string | null;
  readonly resource: VersionedResource<ChatListSnapshot>;
  /** Refreshes, and brings back the first page if the held window has left it behind. */
  refreshFromTop(): void;
  /** Keeps the window at the top, wherever the tab is scrolled to, until it is released. */
  holdAtTop(): () => void;
}

const record = (event: string, fields?: object) =>
  preloadRuntime.record({ target: 'chats', event, ...fields });

export function createSharedInbox(account: string | null): SharedInbox {
  let holds = 0;
  let wantsTop = false;

  function readWindow(signal: AbortSignal): Promise<ChatListSnapshot> {
    const readPage = (cursor?: string) => chatApi.list(cursor, signal);
    const held = resource.value;
    if (!held || account === null) return refreshChatListWindow(null, readPage);
    const atTop = wantsTop || holds > 0;
    if (atTop && held.__start_cursor !== undefined) return refreshChatListWindow(null, readPage);
    return refreshChatListWindow(held, readPage, atTop ? null : inboxAnchor(account, held));
  }

  async function load(signal: AbortSignal): Promise<ChatListSnapshot> {
    const startedAt = Date.now();
    const isAskedFor = wantsTop;
    let outcome = 'failed';
    record('inbox-sync-start');
    try {
      const list = await readWindow(signal);
      outcome = 'complete';
      if (isAskedFor && !signal.aborted) wantsTop = false;
      return list;
    } finally {
      const durationMs = Date.now() - startedAt;
      record(`inbox-sync-${signal.aborted ? 'cancelled' : outcome}`, { durationMs });
    }
  }

  const resource: VersionedResource<ChatListSnapshot> = new VersionedResource(
    load,
    account === null ? undefined : chatPersistence(account, 'list'),
  );
  resource.setReadable(false);

  return {
    account,
    resource,
    refreshFromTop() {
      wantsTop = true;
      resource.invalidate();
    },
    holdAtTop() {
      holds += 1;
      // A load under way may be about to cut the top off.
      if (resource.fetching || resource.value?.__start_cursor !== undefined) resource.invalidate();
      return () => {
        holds -= 1;
      };
    },
  };
}

export function applyRealtimeEvent<Value extends Versioned>(
  resource: VersionedResource<Value>,
  { state, refresh, hard, version }: ChatRealtimeEvent,
): void {
  resource.setConnectionState(state);
  if (refresh) resource.invalidate(hard, version);
}

/** Restores the inbox and has it follow the connection; the returned function disposes of it. */
export function runSharedInbox(
  { resource }: SharedInbox,
  manager: Pick<ChatRealtimeManager, 'subscribe'>,
): () => void {
  const lease = activeDurableLease();
  let lastState: string | undefined;
  resource.activate();
  void resource.restore();
  const unsubscribe = manager.subscribe((event) => {
    if (event.state !== lastState) record(`realtime:${event.state}`);
    lastState = event.state;
    // Also when the inbox has that version already: a stored conversation may not.
    if (event.hard) lease?.remove(CHAT_CACHE_PREFIX).catch(logFailure);
    applyRealtimeEvent(resource, event);
  });
  return () => {
    unsubscribe();
    resource.dispose();
  };
}

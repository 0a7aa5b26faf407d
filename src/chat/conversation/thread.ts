// The messages that are shown: the snapshot's, and older pages for as long as they are of its version.
import { createStore } from '../../core/state/store';
import { compareDecimals } from '../api/decimal';
import type { ChatHistoryPage, ChatMessage } from '../api/records';
import type { ConversationContext } from './context';
import { copyPair } from './words';

export interface ThreadState {
  /** The newest first. */
  readonly messages: readonly ChatMessage[];
  readonly cursor: string | null;
  readonly loadingOlder: boolean;
  /** The messages are a stored copy, which proves nothing about a send. */
  readonly fromCache: boolean;
}

export type Thread = ReturnType<typeof createThread>;

/** Of two copies of a message the earlier one in the list counts. */
function newestFirst(messages: readonly ChatMessage[]): ChatMessage[] {
  const byId = new Map<string, ChatMessage>();
  for (const message of messages) {
    if (!byId.has(message.message_id)) byId.set(message.message_id, message);
  }
  return [...byId.values()].sort((one, other) => compareDecimals(other.seq, one.seq));
}

export function createThread({ id, resource, transport, life, notices }: ConversationContext) {
  let older: Omit<ChatHistoryPage, 'sync_version'> | null = null;
  let followed = resource.getSnapshot();

  function current() {
    const { value, fromCache } = resource.getSnapshot();
    return {
      messages: newestFirst([...(value?.messages ?? []), ...(older?.messages ?? [])]),
      cursor: (older ?? value)?.next_before_seq ?? null,
      fromCache,
    };
  }

  const { getSnapshot, subscribe, update } = createStore<ThreadState>({
    ...current(),
    loadingOlder: false,
  });

  function follow(): void {
    const before = followed;
    followed = resource.getSnapshot();
    const isOther = followed.generation !== before.generation;
    if (!isOther && followed.value === before.value) return;
    if (isOther || followed.value?.sync_version !== before.value?.sync_version) older = null;
    update(current());
  }

  return {
    getSnapshot,
    subscribe,
    start() {
      follow();
      return resource.subscribe(follow);
    },

    async loadOlder(): Promise<void> {
      const { cursor, loadingOlder } = getSnapshot();
      const { value, generation } = resource.getSnapshot();
      if (!cursor || loadingOlder || !value) return;
      update({ loadingOlder: true });
      try {
        const page = await transport.history(id, cursor);
        if (!life.isOpen()) return;
        const isSame =
          generation === resource.generation &&
          page.sync_version === value.sync_version &&
          resource.value?.sync_version === value.sync_version;
        if (!isSame) return resource.invalidate(true);
        const messages = [...(older?.messages ?? []), ...page.messages];
        older = { messages, next_before_seq: page.next_before_seq };
        update(current());
      } catch {
        notices.show(copyPair('failed'));
      } finally {
        update({ loadingOlder: false });
      }
    },
  };
}

// The messages that are shown: the snapshot's, and the older pages that the reader has asked for.
// News in any conversation of the account makes a new version of this one. Who reads further up
// keeps their place all the same: what is loaded stays until its pages have been read again.
import { recoveryDelay } from '../../core/network/readErrors';
import { createStore } from '../../core/state/store';
import { compareDecimals } from '../api/decimal';
import type { ChatHistoryPage, ChatMessage } from '../api/records';
import type { ConversationContext } from './context';
import { copyPair } from './words';

interface ThreadState {
  /** The newest first. */
  readonly messages: readonly ChatMessage[];
  readonly cursor: string | null;
  readonly loadingOlder: boolean;
  /** Something was taken back, perhaps one of these: until that is known they only keep the place. */
  readonly covered: boolean;
  /** The messages are a stored copy, which proves nothing about a send. */
  readonly fromCache: boolean;
}

export type Thread = ReturnType<typeof createThread>;

interface OlderPages extends Omit<ChatHistoryPage, 'sync_version'> {
  /** Read for an earlier version. */
  readonly outdated: boolean;
}

/** While news keeps coming, the older pages are read again no more often than this. */
const RENEWAL_MS = 1000;

/** What the notice about a page that failed is about. */
const PAGE_FAILED = 'older';

/** Of two copies of a message the earlier one in the list counts. */
function newestFirst(messages: readonly ChatMessage[]): ChatMessage[] {
  const byId = new Map<string, ChatMessage>();
  for (const message of messages) {
    if (!byId.has(message.message_id)) byId.set(message.message_id, message);
  }
  return [...byId.values()].sort((one, other) => compareDecimals(other.seq, one.seq));
}

/** Whether something lies beyond the pages that end with this cursor. */
export const isBeyond = (cursor: string | null, seq: string) =>
  cursor !== null && compareDecimals(seq, cursor) < 0;

export function createThread({ id, resource, transport, life, notices }: ConversationContext) {
  /** The one that is shown, which the resource's may be ahead of. */
  let snapshot = resource.value;
  let older: OlderPages | null = null;
  /** The newest messages are out of sight. */
  let isAway = false;
  /** Waits for the next renewal, or for the end of the one under way. */
  let renewal: ReturnType<typeof setTimeout> | undefined;

  const { getSnapshot, subscribe, update } = createStore<ThreadState>({
    messages: newestFirst(snapshot?.messages ?? []),
    cursor: snapshot?.next_before_seq ?? null,
    loadingOlder: false,
    covered: false,
    fromCache: resource.fromCache,
  });

  function show(covered = false): void {
    if (!snapshot) return;
    update({
      messages: newestFirst([...snapshot.messages, ...(older?.messages ?? [])]),
      cursor: (older ?? snapshot).next_before_seq,
      covered,
      fromCache: resource.fromCache,
    });
  }

  function follow(): void {
    const { value } = resource;
    const { messages, cursor, covered } = getSnapshot();
    if (!value && !covered) update({ covered: true });
    if (!value || value === snapshot) return;
    let isTorn = false;
    if (value.sync_version !== snapshot?.sync_version) {
      const end = value.next_before_seq;
      const kept = isAway ? messages.filter(({ seq }) => isBeyond(end, seq)) : [];
      older = kept.length > 0 ? { messages: kept, next_before_seq: cursor, outdated: true } : null;
      isTorn = older !== null && kept.length === messages.length;
    }
    // When more has arrived than a snapshot holds, what lies between has to be read first.
    if (!isTorn) {
      snapshot = value;
      show(covered && older?.outdated);
    }
    renewLater();
  }

  function renewLater(failures = 0): void {
    if (renewal !== undefined || !older?.outdated || !resource.value || !life.isShown()) return;
    const pause = getSnapshot().covered ? 0 : RENEWAL_MS;
    renewal = setTimeout(
      async () => {
        const failed = await renew().then(
          () => 0,
          () => failures + 1,
        );
        renewal = undefined;
        renewLater(failed);
      },
      failures > 0 ? recoveryDelay(failures - 1) : pause,
    );
  }

  /** Reads the older pages again. What was taken back goes; else nothing leaves the screen. */
  async function renew(): Promise<void> {
    const { value, generation } = resource.getSnapshot();
    if (!value || !older) return;
    const end = older.next_before_seq;
    let { messages, next_before_seq: cursor } = value;
    while (cursor !== null && (end === null || isBeyond(cursor, end))) {
      const page = await transport.history(id, cursor);
      if (generation !== resource.generation) return;
      messages = [...messages, ...page.messages];
      cursor = page.next_before_seq;
    }
    if (!older) return;
    const read = messages.filter(({ seq }) => !isBeyond(end, seq));
    const rest = getSnapshot().covered ? [] : older.messages;
    const outdated = value.sync_version !== resource.value?.sync_version;
    older = { ...older, messages: newestFirst([...read, ...rest]), outdated };
    if (!snapshot || compareDecimals(value.sync_version, snapshot.sync_version) > 0) {
      snapshot = value;
    }
    show();
  }

  return {
    getSnapshot,
    subscribe,
    start() {
      follow();
      const unsubscribe = resource.subscribe(follow);
      return () => {
        unsubscribe();
        clearTimeout(renewal);
        renewal = undefined;
      };
    },

    /** The list tells whether the newest messages are out of sight. */
    scrolled(away: boolean): void {
      isAway = away;
      if (away || !older?.outdated || !resource.value) return;
      // Who has come back to them need not wait for the older ones.
      older = null;
      snapshot = resource.value;
      show();
    },

    async loadOlder(): Promise<void> {
      const { cursor, loadingOlder, covered } = getSnapshot();
      const { generation } = resource;
      if (!cursor || loadingOlder || covered) return;
      isAway = true;
      notices.retract(PAGE_FAILED);
      update({ loadingOlder: true });
      try {
        const page = await transport.history(id, cursor);
        // It continues what is loaded, and nothing else.
        const isNext = generation === resource.generation && cursor === getSnapshot().cursor;
        if (!life.isOpen() || !isNext) return;
        const messages = [...(older?.messages ?? []), ...page.messages];
        const outdated = older?.outdated ?? false;
        older = { messages, next_before_seq: page.next_before_seq, outdated };
        show();
        resource.invalidate(false, page.sync_version);
      } catch {
        notices.show(copyPair('failed'), PAGE_FAILED);
      } finally {
        update({ loadingOlder: false });
      }
    },
  };
}

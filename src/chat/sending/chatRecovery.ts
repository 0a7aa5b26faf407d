// The draft and the unconfirmed texts of one conversation, kept across restarts. A page that has
// closed may still finish a send while the next one is typed in, so all objects of a conversation
// share one queue, and every change starts from what is stored.

import { z } from 'zod';
import { SerialQueue } from '../../core/async/SerialQueue';
import { logFailure } from '../../core/logging/logger';
import type { AccountCacheLease } from '../../startup/accountCache/AccountCache';
import { chatRecoveryStore } from '../../startup/accountCache/durableAccount';

export interface PendingChatMessage {
  /** The `client_message_id` of every attempt. */
  readonly key: string;
  readonly text: string;
  readonly state: 'sending' | 'failed' | 'unknown';
  readonly reply_to_message_id?: string | undefined;
}

interface ChatRecoveryRecord {
  readonly draft: string;
  /** The oldest first. */
  readonly pending: readonly PendingChatMessage[];
}

export interface ChatRecovery {
  load(): Promise<ChatRecoveryRecord>;
  draft(text: string): Promise<void>;
  /** Stores a message that is about to be sent, in place of the draft that it was. */
  prepare(message: PendingChatMessage): Promise<void>;
  failed(message: PendingChatMessage): Promise<void>;
  settled(keys: readonly string[]): Promise<void>;
}

type RecoveryLease = Pick<AccountCacheLease, 'read' | 'write' | 'remove'>;

const recordSchema = z.object({
  draft: z.string(),
  pending: z.array(
    z.looseObject({
      key: z.string(),
      text: z.string(),
      state: z.enum(['sending', 'failed', 'unknown']),
    }),
  ),
});

interface Lane {
  readonly queue: SerialQueue;
  tasks: number;
  /** The last task, while it is a draft that has not begun: a newer text takes its place. */
  waitingDraft: { readonly lease: RecoveryLease; text: string; done: Promise<void> } | null;
}

/** A lane exists while it has work. */
const lanes = new Map<string, Lane>();

export function createChatRecovery(
  account: string,
  conversation: string,
  lease: RecoveryLease = chatRecoveryStore.lease(account),
): ChatRecovery {
  const entry = `conversation:${conversation}`;
  const laneKey = JSON.stringify([account, conversation]);

  function enqueue<Result>(task: (lane: Lane) => Promise<Result>): Promise<Result> {
    const lane = lanes.get(laneKey) ?? { queue: new SerialQueue(), tasks: 0, waitingDraft: null };
    lanes.set(laneKey, lane);
    lane.tasks += 1;
    lane.waitingDraft = null;
    return lane.queue
      .run(() => task(lane))
      .finally(() => {
        lane.tasks -= 1;
        if (lane.tasks === 0) lanes.delete(laneKey);
      });
  }

  async function read(): Promise<ChatRecoveryRecord> {
    const stored = await lease.read(entry);
    if (stored.status === 'missing') return { draft: '', pending: [] };
    const { data } = recordSchema.safeParse(stored.value);
    if (!data) throw new Error('Invalid chat recovery');
    const pending = data.pending.map((message) =>
      message.state === 'sending' ? { ...message, state: 'unknown' as const } : message,
    );
    return { draft: data.draft, pending };
  }

  const loaded = enqueue(read);
  // Whoever loads or changes learns of a failure.
  loaded.catch(logFailure);

  type Change = (record: ChatRecoveryRecord) => Partial<ChatRecoveryRecord>;

  async function apply(change: Change): Promise<void> {
    await loaded;
    const record = await read();
    const next = { ...record, ...change(record) };
    if (next.draft === '' && next.pending.length === 0) await lease.remove(entry);
    else await lease.write(entry, next, { skipEqual: true });
  }

  const change = (rule: Change) => enqueue(() => apply(rule));

  return {
    load: () => loaded,

    draft(text) {
      const waiting = lanes.get(laneKey)?.waitingDraft;
      if (waiting?.lease === lease) {
        waiting.text = text;
        return waiting.done;
      }
      const draft: NonNullable<Lane['waitingDraft']> = {
        lease,
        text,
        done: enqueue((lane) => {
          if (lane.waitingDraft === draft) lane.waitingDraft = null;
          return apply(() => ({ draft: draft.text }));
        }),
      };
      const lane = lanes.get(laneKey);
      if (lane) lane.waitingDraft = draft;
      return draft.done;
    },

    prepare: (message) =>
      change(({ draft, pending }) => ({
        draft: draft === message.text ? '' : draft,
        pending: [
          ...pending.filter(({ key }) => key !== message.key),
          { ...message, state: 'unknown' },
        ],
      })),

    failed: (message) =>
      change(({ pending }) => ({
        pending: pending.map((other) => (other.key === message.key ? message : other)),
      })),

    settled: (keys) =>
      change(({ pending }) => ({ pending: pending.filter(({ key }) => !keys.includes(key)) })),
  };
}

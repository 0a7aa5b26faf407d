import { createStore } from '../../core/state/store';
import type { ChatMessage } from '../api/records';
import type { ConversationContext } from './context';

export interface SelectionState {
  /** The message whose actions are offered. */
  readonly selected: ChatMessage | null;
  /** The message that the next one quotes. */
  readonly reply: ChatMessage | null;
}

export type Selection = ReturnType<typeof createSelection>;

/** The messages that the person has singled out; each goes when a new version no longer has it. */
export function createSelection({ resource }: ConversationContext) {
  const { getSnapshot, subscribe, update } = createStore<SelectionState>({
    selected: null,
    reply: null,
  });

  const edition = () => `${resource.generation}:${resource.value?.sync_version}`;
  const renewed = (message: ChatMessage | null) =>
    resource.value?.messages.find(
      (other) => other.message_id === message?.message_id && other.status === 'normal',
    ) ?? null;

  return {
    getSnapshot,
    subscribe,
    start() {
      let followed = edition();
      return resource.subscribe(() => {
        if (followed === edition()) return;
        followed = edition();
        const { selected, reply } = getSnapshot();
        if (selected || reply) update({ selected: renewed(selected), reply: renewed(reply) });
      });
    },
    select: (selected: ChatMessage | null) => update({ selected }),
    quote: (reply: ChatMessage) => update({ reply, selected: null }),
    cancelReply: () => update({ reply: null }),
  };
}

import { createStore } from '../../core/state/store';
import { randomUuid } from '../../platform/crypto';
import type { ChatOperation, ChatOperationBody } from '../api/records';
import type { ConversationContext } from './context';
import type { Selection } from './selection';
import { copyPair } from './words';

interface Intent {
  readonly type: ChatOperation;
  readonly body: ChatOperationBody;
}

interface ManagementState {
  readonly sheet: 'options' | 'confirmClear' | null;
  /** The operation that failed last; its retry is the very same one. */
  readonly failed: Intent | null;
}

/** Pinning, muting, hiding and clearing an ordinary conversation. */
export function createManagement(
  { id, resource, ordinary, life, notices }: ConversationContext,
  selection: Selection,
  leave: () => void,
) {
  const { getSnapshot, subscribe, update } = createStore<ManagementState>({
    sheet: null,
    failed: null,
  });
  let running = false;

  async function carryOut(intent: Intent | null): Promise<void> {
    if (!ordinary || !intent || running) return;
    const { client_operation_id: key } = intent.body;
    running = true;
    update({ sheet: null });
    selection.select(null);
    selection.cancelReply();
    const end = resource.beginMutation();
    try {
      await ordinary.operation(id, intent.type, intent.body);
      update({ failed: null });
      notices.retract(key);
      if (intent.type === 'hide' && life.isOpen()) leave();
    } catch {
      update({ failed: intent });
      notices.show(copyPair('failed'), key);
    } finally {
      end();
      running = false;
    }
  }

  return {
    getSnapshot,
    subscribe,
    show: (sheet: ManagementState['sheet']) => update({ sheet }),
    retry: () => carryOut(getSnapshot().failed),

    run(type: ChatOperation): Promise<void> {
      const body = {
        client_operation_id: randomUuid(),
        ...(type === 'pin' && { is_pinned: !resource.value?.is_pinned }),
        ...(type === 'mute' && { is_muted: !resource.value?.is_muted }),
      };
      return carryOut({ type, body });
    },
  };
}

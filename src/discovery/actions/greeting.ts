// A greeting makes the server name the person's chat user; the conversation is a second request.
// The peer is remembered in between, so that a chat that fails to open costs no second greeting.
import type { chatApi } from '../../chat/api/chatApi';
import { createScopedAction } from '../../core/async/scopedAction';
import { createStore } from '../../core/state/store';
import { randomUuid } from '../../platform/crypto';
import type { socialApi } from '../../social/api/socialApi';

interface GreetingState {
  readonly running: boolean;
  readonly error: unknown;
}

interface GreetingPorts {
  readonly greet: typeof socialApi.greeting;
  readonly direct: typeof chatApi.direct;
}

interface GreetingAttempt {
  readonly canChat: boolean;
  /** Once this is false, nothing is opened and no failure is shown. */
  readonly isWanted: () => boolean;
  /** Answers whether the chat has opened. */
  readonly open: (conversationId: string, peer: string) => boolean;
}

export function createGreeting(profileId: string, { greet, direct }: GreetingPorts) {
  const { getSnapshot, subscribe, update } = createStore<GreetingState>({
    running: false,
    error: null,
  });
  const action = createScopedAction();
  const key = randomUuid();
  let remembered: string | null = null;

  async function run({ canChat, isWanted, open }: GreetingAttempt): Promise<void> {
    if (action.isRunning()) return;
    update({ running: true, error: null });
    try {
      await action.run(async ({ isCurrent }) => {
        const counts = () => isCurrent() && isWanted();
        if (!canChat) throw new Error('Chat unavailable');
        const peer = remembered ?? (await greet(profileId, key)).peer_user_id;
        if (!counts()) return;
        remembered = peer;
        const { conversation_id } = await direct(peer);
        if (counts() && open(conversation_id, peer)) remembered = null;
      });
    } catch (error) {
      if (isWanted()) update({ error });
    } finally {
      update({ running: false });
    }
  }

  return {
    getSnapshot,
    subscribe,
    dispose: action.cancel,
    run,
    reset: () => update({ error: null }),
  };
}

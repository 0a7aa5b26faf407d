// One write at a time. The operation is kept whole with its request id, so that a retry sends the
// very same request.
import { isRefusal } from '../../core/errors/outcome';
import { createStore } from '../../core/state/store';

/** Applies its own results, and only while `isCurrent` holds. */
export type GameOperation = (requestId: string, isCurrent: () => boolean) => Promise<unknown>;

interface GameWriteState {
  readonly busy: boolean;
  readonly error: unknown;
  readonly canRetry: boolean;
  /** A write runs, or failed and may be retried. */
  readonly blocked: boolean;
}

interface Ports {
  readonly owner: string | null;
  readonly getGeneration: () => number;
  readonly newId: () => string;
}

const IDLE: GameWriteState = { busy: false, error: null, canRetry: false, blocked: false };

export function createGameWriter({ owner, getGeneration, newId }: Ports) {
  const { getSnapshot, subscribe, set } = createStore(IDLE);
  let pending: { generation: number; requestId: string; run: GameOperation } | null = null;
  let mounted = true;

  async function execute(): Promise<void> {
    if (!pending || getSnapshot().busy || pending.generation !== getGeneration()) return;
    const { generation, requestId, run } = pending;
    const isCurrent = () => mounted && generation === getGeneration();
    set({ ...IDLE, busy: true, blocked: true });
    try {
      await run(requestId, isCurrent);
      pending = null;
      if (isCurrent()) set(IDLE);
    } catch (error) {
      if (!isCurrent()) return;
      if (isRefusal(error)) pending = null;
      set({ busy: false, error, canRetry: pending !== null, blocked: pending !== null });
    }
  }

  return {
    getSnapshot,
    subscribe,
    retry: execute,
    async write(run: GameOperation): Promise<void> {
      if (!owner || pending) return;
      pending = { generation: getGeneration(), requestId: newId(), run };
      await execute();
    },
    activate() {
      mounted = true;
    },
    dispose() {
      mounted = false;
    },
  };
}

import { createListeners } from '../../core/state/store';
import { ReadingRecoveryConflict } from './refusals';

interface Running {
  readonly busy: boolean;
  /** A command whose outcome is not known yet. */
  readonly pending: unknown;
  readonly error: unknown;
}

/** What both models stand on: a snapshot that only a current session changes, one task at a time. */
export function createModelCore<State extends Running>(
  initial: State,
  isCurrentSession: () => boolean,
  busyMessage: string,
) {
  const { subscribe, notify } = createListeners();
  const life = new AbortController();
  const { signal } = life;
  let state = initial;

  const isLive = () => !signal.aborted && isCurrentSession();

  function live(): void {
    if (!isLive()) throw new ReadingRecoveryConflict('Reading session changed');
  }

  /** For busy flags, which must fall in a session that is away too: it may come back. */
  function release(patch: Partial<State>): void {
    if (signal.aborted) return;
    state = { ...state, ...patch };
    notify();
  }

  function update(patch: Partial<State>): void {
    live();
    release(patch);
  }

  async function run(task: () => Promise<void>): Promise<void> {
    live();
    if (state.busy) throw new ReadingRecoveryConflict(busyMessage);
    update({ busy: true, error: null } as Partial<State>);
    try {
      await task();
    } catch (error) {
      if (isLive()) update({ error } as Partial<State>);
      throw error;
    } finally {
      release({ busy: false } as Partial<State>);
    }
  }

  /**
   * For what the learner asks for. A refusal is no work: a model that became busy with it would begin
   * the wait for the next recovery anew, at every press of somebody impatient.
   */
  async function obey(task: () => Promise<void>): Promise<void> {
    if (state.busy || !state.pending) return run(task);
    const error = new ReadingRecoveryConflict('Resolve pending command first');
    update({ error } as Partial<State>);
    throw error;
  }

  return {
    subscribe,
    getSnapshot: () => state,
    signal,
    live,
    update,
    release,
    run,
    obey,
    /** From now on nobody is told anything, and `last` stays the snapshot. */
    stop(last: State = state): void {
      life.abort();
      state = last;
    },
  };
}

export type ModelCore<State extends Running> = ReturnType<typeof createModelCore<State>>;

/** What running work holds: whether anybody still waits for it, and how to be told to stop. */
export interface ActionScope {
  readonly signal: AbortSignal;
  /** False once the work was cancelled or the session changed; its result must then have no effect. */
  readonly isCurrent: () => boolean;
}

interface ScopedAction {
  /**
   * Starts the work unless other work is under way, and answers whether it ran to its end while it
   * still counted. A failure that nobody waits for any more is dropped.
   */
  readonly run: (work: (scope: ActionScope) => Promise<void>) => Promise<boolean>;
  /** Makes the running work stale and gives way to the next at once. */
  readonly cancel: () => void;
  readonly isRunning: () => boolean;
}

/**
 * One action at a time, and no effect of those that come too late. `getGeneration` is the session
 * service's; an action that belongs to no session leaves it out.
 */
export function createScopedAction(getGeneration: () => number = () => 0): ScopedAction {
  let running: AbortController | null = null;

  return {
    async run(work) {
      if (running) return false;
      const controller = new AbortController();
      const generation = getGeneration();
      const { signal } = controller;
      const isCurrent = () => !signal.aborted && generation === getGeneration();
      running = controller;
      try {
        await work({ signal, isCurrent });
        return isCurrent();
      } catch (failure) {
        if (isCurrent()) throw failure;
        return false;
      } finally {
        if (running === controller) running = null;
      }
    },
    cancel() {
      running?.abort();
      running = null;
    },
    isRunning: () => running !== null,
  };
}

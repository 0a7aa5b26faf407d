import type { ActionScope } from './scopedAction';

export interface Latest {
  /** Makes all earlier work stale, aborts it, and gives the scope of the new work. */
  readonly begin: () => ActionScope;
  /** The scope begun last, for work that belongs to it, such as a further page of a search. */
  readonly current: () => ActionScope;
  /**
   * Begins the work, and answers whether it ran to its end while it still counted. A failure that
   * nobody waits for any more is dropped.
   */
  readonly run: (work: (scope: ActionScope) => Promise<void>) => Promise<boolean>;
  /** Makes all work so far stale and aborts it. */
  readonly cancel: () => void;
}

/** The latest work wins. Nothing counts while `isWanted`, such as an account's scope, says no. */
export function createLatest(isWanted: () => boolean = () => true): Latest {
  let running = new AbortController();

  function current(): ActionScope {
    const { signal } = running;
    return { signal, isCurrent: () => !signal.aborted && isWanted() };
  }

  function begin(): ActionScope {
    const earlier = running;
    running = new AbortController();
    const scope = current();
    earlier.abort();
    return scope;
  }

  return {
    begin,
    current,
    async run(work) {
      const scope = begin();
      try {
        await work(scope);
        return scope.isCurrent();
      } catch (failure) {
        if (scope.isCurrent()) throw failure;
        return false;
      }
    },
    cancel: () => void begin(),
  };
}

/** What a view follows; its two members fit `useSyncExternalStore` as they are. */
export interface Observable<State> {
  readonly getSnapshot: () => State;
  readonly subscribe: (listener: () => void) => () => void;
}

export interface Store<State> extends Observable<State> {
  /** Merges the change into a new state and tells everybody. */
  readonly update: (change: Partial<State>) => void;
  /** Replaces the state; nobody is told when it is the very same. */
  readonly set: (state: State) => void;
}

export function createStore<State>(initial: State): Store<State> {
  let state = initial;
  const { subscribe, notify } = createListeners();
  function set(next: State): void {
    if (Object.is(next, state)) return;
    state = next;
    notify();
  }
  return {
    getSnapshot: () => state,
    subscribe,
    set,
    update: (change) => set({ ...state, ...change }),
  };
}

/** Whether merging would make any member another. */
export const changes = <State>(state: State, change: Partial<State>): boolean =>
  (Object.keys(change) as (keyof State)[]).some((key) => !Object.is(change[key], state[key]));

export interface Listeners<News extends unknown[] = []> {
  readonly subscribe: (listener: (...news: News) => void) => () => void;
  readonly notify: (...news: News) => void;
  readonly count: () => number;
}

/** For events, and for services whose state is no single value. */
export function createListeners<News extends unknown[] = []>(): Listeners<News> {
  const listeners = new Set<(...news: News) => void>();
  return {
    subscribe(listener) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    notify(...news) {
      // Who joins meanwhile hears the next news; who leaves meanwhile hears no more.
      for (const listener of [...listeners]) if (listeners.has(listener)) listener(...news);
    },
    count: () => listeners.size,
  };
}

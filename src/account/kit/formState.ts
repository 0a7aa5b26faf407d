/** What the rules of a form know, for the view that shows it. */
export function createFormState<State extends object>(initial: State) {
  let state = initial;
  const listeners = new Set<() => void>();
  return {
    getSnapshot: (): State => state,
    subscribe(listener: () => void): () => void {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    update(change: Partial<State>): void {
      state = { ...state, ...change };
      for (const listener of [...listeners]) listener();
    },
  };
}

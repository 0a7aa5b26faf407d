const listeners = new Set<() => void>();

/** Tells every screen that shows the account number that it has changed. */
export function notifyAccountChanged(): void {
  for (const listener of [...listeners]) listener();
}

export function subscribeAccountChanged(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

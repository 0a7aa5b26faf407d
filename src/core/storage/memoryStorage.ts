interface MemoryStorage<Value> {
  get(key: string): Value | null;
  set(key: string, value: Value): void;
  remove(key: string): void;
  clear(): void;
  /** In the order in which they came in. */
  keys(): string[];
}

export function createMemoryStorage<Value = string>(
  entries: Iterable<readonly [key: string, value: Value]> = [],
): MemoryStorage<Value> {
  const values = new Map(entries);
  return {
    get: (key) => values.get(key) ?? null,
    set(key, value) {
      values.set(key, value);
    },
    remove(key) {
      values.delete(key);
    },
    clear: () => values.clear(),
    keys: () => [...values.keys()],
  };
}

/** Credentials that must not outlive the process. */
export const credentialMemory = createMemoryStorage();

/** Whether any content audio loads, plays or buffers: game sounds keep quiet meanwhile. */
export interface AudioActivity {
  readonly active: boolean;
  set(owner: object, active: boolean): void;
  subscribe(listener: () => void): () => void;
}

export function createAudioActivity(): AudioActivity {
  const owners = new Set<object>();
  const listeners = new Set<() => void>();
  return {
    get active() {
      return owners.size > 0;
    },
    set(owner, active) {
      const before = owners.size > 0;
      if (active) owners.add(owner);
      else owners.delete(owner);
      if (owners.size > 0 !== before) for (const listener of [...listeners]) listener();
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

export const contentAudioActivity = createAudioActivity();

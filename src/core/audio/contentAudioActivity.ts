import { createListeners } from '../state/store';

/** Whether any content audio loads, plays or buffers: game sounds keep quiet meanwhile. */
export interface AudioActivity {
  readonly active: boolean;
  set(owner: object, active: boolean): void;
  subscribe(listener: () => void): () => void;
}

export function createAudioActivity(): AudioActivity {
  const owners = new Set<object>();
  const listeners = createListeners();
  return {
    get active() {
      return owners.size > 0;
    },
    set(owner, active) {
      const before = owners.size > 0;
      if (active) owners.add(owner);
      else owners.delete(owner);
      if (owners.size > 0 !== before) listeners.notify();
    },
    subscribe: listeners.subscribe,
  };
}

export const contentAudioActivity = createAudioActivity();

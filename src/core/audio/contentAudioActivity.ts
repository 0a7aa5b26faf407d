import { createListeners } from '../state/store';

/** Who makes content audio sound. One voice sounds at a time, and none while a microphone listens. */
export interface AudioActivity {
  /** Something loads, plays, buffers or records: game sounds keep quiet meanwhile. */
  readonly active: boolean;
  /** A microphone listens, so that nothing may begin to play. */
  readonly silenced: boolean;
  set(owner: object, active: boolean): void;
  /** Stops whatever sounds, and keeps it quiet until the returned function is called. */
  silence(): () => void;
  subscribe(listener: () => void): () => void;
  /** The listener hears of each owner that begins, and has its own sound give way. */
  onBegin(listener: (owner: object) => void): () => void;
}

export function createAudioActivity(): AudioActivity {
  const owners = new Set<object>();
  const microphones = new Set<object>();
  const listeners = createListeners();
  const beginnings = createListeners<[owner: object]>();

  function set(owner: object, active: boolean): void {
    const before = owners.size > 0;
    const begins = active && !owners.has(owner);
    if (active) owners.add(owner);
    else owners.delete(owner);
    if (owners.size > 0 !== before) listeners.notify();
    if (begins) beginnings.notify(owner);
  }

  return {
    get active() {
      return owners.size > 0;
    },
    get silenced() {
      return microphones.size > 0;
    },
    set,
    silence() {
      const microphone = {};
      microphones.add(microphone);
      set(microphone, true);
      return () => {
        microphones.delete(microphone);
        set(microphone, false);
      };
    },
    subscribe: listeners.subscribe,
    onBegin: beginnings.subscribe,
  };
}

export const contentAudioActivity = createAudioActivity();

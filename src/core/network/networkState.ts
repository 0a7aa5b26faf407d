import { createListeners } from '../state/store';

export type Connectivity = 'online' | 'offline' | 'unknown';

/** What background preloading may count on. */
type PreloadNetwork = 'wifi' | 'cellular' | 'unknown';

export interface NetworkSnapshot {
  readonly connectivity: Connectivity;
  /** The app is in front. */
  readonly foreground: boolean;
  /** Goes up by one with every change of any field. */
  readonly revision: number;
  readonly preloadNetwork: PreloadNetwork;
  /** The device asks to save power, data or memory. */
  readonly restricted: boolean;
  readonly memoryPressure: boolean;
}

type NetworkChange = Partial<Omit<NetworkSnapshot, 'revision'>>;

export interface NetworkState {
  getSnapshot(): NetworkSnapshot;
  subscribe(listener: () => void): () => void;
  update(change: NetworkChange): void;
}

export function createNetworkState(): NetworkState {
  let snapshot: NetworkSnapshot = {
    connectivity: 'unknown',
    foreground: true,
    revision: 0,
    preloadNetwork: 'unknown',
    restricted: false,
    memoryPressure: false,
  };
  const listeners = createListeners();

  return {
    getSnapshot: () => snapshot,
    subscribe: listeners.subscribe,
    update(change) {
      const fields = Object.keys(change) as (keyof NetworkChange)[];
      if (fields.every((field) => change[field] === snapshot[field])) return;
      snapshot = { ...snapshot, ...change, revision: snapshot.revision + 1 };
      listeners.notify();
    },
  };
}

/** The app's one record of its connection; only `NetworkProvider` writes it. */
export const networkState = createNetworkState();

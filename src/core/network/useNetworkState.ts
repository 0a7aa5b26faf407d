/*
 * Rerenders the calling component when networkState publishes a new snapshot, and returns that
 * snapshot.
 */
import { useSyncExternalStore } from 'react';
import { type NetworkSnapshot, networkState } from './networkState';

export function useNetworkState(): NetworkSnapshot {
  return useSyncExternalStore(
    networkState.subscribe,
    networkState.getSnapshot,
    networkState.getSnapshot,
  );
}

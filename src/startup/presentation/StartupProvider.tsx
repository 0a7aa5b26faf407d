import { createContext, type ReactNode, useContext, useEffect, useSyncExternalStore } from 'react';
import { onAppStateChange } from '../../platform/appState';
import type { StartupCache } from '../snapshot/SnapshotCache';
import { startupCache } from '../snapshot/startupCache';
import { INITIAL_STARTUP_SNAPSHOT, type StartupSnapshot } from '../snapshot/types';

const StartupSnapshotContext = createContext<StartupSnapshot>(INITIAL_STARTUP_SNAPSHOT);

interface StartupProviderProps {
  readonly children?: ReactNode;
  readonly cache?: Pick<StartupCache, 'subscribe' | 'getSnapshot' | 'start' | 'flush'>;
}

export function StartupProvider({ children, cache = startupCache }: StartupProviderProps) {
  const snapshot = useSyncExternalStore(cache.subscribe, cache.getSnapshot, cache.getSnapshot);

  useEffect(() => {
    cache.start();
    return onAppStateChange((phase) => {
      if (phase !== 'active') void cache.flush();
    });
  }, [cache]);

  return <StartupSnapshotContext value={snapshot}>{children}</StartupSnapshotContext>;
}

export function useStartupSnapshot(): StartupSnapshot {
  return useContext(StartupSnapshotContext);
}

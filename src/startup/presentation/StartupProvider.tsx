import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useMemo,
  useSyncExternalStore,
} from 'react';
import { onAppStateChange } from '../../platform/appState';
import type { StartupCache } from '../snapshot/StartupCache';
import { INITIAL_STARTUP_SNAPSHOT, type StartupSnapshot } from '../snapshot/types';
import { startupCache } from '../startupCacheInstance';

const StartupSnapshotContext = createContext<StartupSnapshot>(INITIAL_STARTUP_SNAPSHOT);

type StartupOwner = Pick<StartupSnapshot, 'account' | 'language'>;

const StartupOwnerContext = createContext<StartupOwner>(INITIAL_STARTUP_SNAPSHOT);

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

  const { account, language } = snapshot;
  const owner = useMemo(() => ({ account, ...(language && { language }) }), [account, language]);
  return (
    <StartupSnapshotContext value={snapshot}>
      <StartupOwnerContext value={owner}>{children}</StartupOwnerContext>
    </StartupSnapshotContext>
  );
}

export function useStartupSnapshot(): StartupSnapshot {
  return useContext(StartupSnapshotContext);
}

/** Whose the snapshot is. Nearly every screen asks, and none of them is drawn again for a write. */
export function useStartupOwner(): StartupOwner {
  return useContext(StartupOwnerContext);
}

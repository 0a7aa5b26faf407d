import { onlineManager, useQueryClient } from '@tanstack/react-query';
import { type ReactNode, useEffect } from 'react';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { onNetworkChange, readNetworkInformation } from '../../platform/network';
import { preloadRuntime } from '../http/preloadRuntime';
import { bindReadRecovery } from '../query/readRecovery';
import { observeDevicePreloadPolicy, readDevicePreloadPolicy } from './devicePreloadPolicy';
import { startNetworkMonitor } from './networkMonitor';
import { networkState } from './networkState';

/** Mounted once inside the query client's provider; while it is, reads follow the connection. */
export function NetworkProvider({ children }: { readonly children: ReactNode }) {
  const client = useQueryClient();

  useEffect(
    () =>
      startNetworkMonitor({
        state: networkState,
        currentAppState,
        onAppStateChange,
        readNetworkInformation,
        onNetworkChange,
        readPolicy: readDevicePreloadPolicy,
        onPolicyChange: observeDevicePreloadPolicy,
        bindReadRecovery: () => bindReadRecovery(client),
        setOnline: (online) => onlineManager.setOnline(online),
        record: (event) => preloadRuntime.record({ event }),
      }),
    [client],
  );

  return children;
}

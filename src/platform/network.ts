import { addNetworkStateListener, getNetworkStateAsync, type NetworkState } from 'expo-network';
import type { ConnectionType, NetworkInformation } from './networkTypes';

export type { ConnectionType, NetworkInformation };

const TYPES: Record<string, ConnectionType> = {
  WIFI: 'wifi',
  ETHERNET: 'ethernet',
  CELLULAR: 'cellular',
  NONE: 'none',
};

/**
 * Android calls a connection reachable once it got an answer from a server of its own choice. In
 * China that server is often blocked, while ours answers: without that proof nothing is known.
 */
function toInformation({
  type,
  isConnected,
  isInternetReachable,
}: NetworkState): NetworkInformation {
  const known = isConnected ? isInternetReachable !== false : type !== 'UNKNOWN';
  return {
    connected: known ? isConnected : undefined,
    reachable: known ? isInternetReachable : undefined,
    type: type === undefined ? undefined : (TYPES[type] ?? 'other'),
  };
}

export async function readNetworkInformation(): Promise<NetworkInformation> {
  return toInformation(await getNetworkStateAsync());
}

export function onNetworkChange(listener: (information: NetworkInformation) => void): () => void {
  const subscription = addNetworkStateListener((state) => listener(toInformation(state)));
  return () => subscription.remove();
}

import { addNetworkStateListener, getNetworkStateAsync, type NetworkState } from 'expo-network';

/** What the system tells about the current connection; a missing flag means "not known". */
export interface NetworkInformation {
  connected?: boolean | undefined;
  reachable?: boolean | undefined;
  type?: ConnectionType | undefined;
}

export type ConnectionType = 'wifi' | 'ethernet' | 'cellular' | 'none' | 'other';

const TYPES: Record<string, ConnectionType> = {
  WIFI: 'wifi',
  ETHERNET: 'ethernet',
  CELLULAR: 'cellular',
  NONE: 'none',
};

function toInformation(state: NetworkState): NetworkInformation {
  return {
    connected: state.isConnected,
    reachable: state.isInternetReachable,
    type: state.type === undefined ? undefined : (TYPES[state.type] ?? 'other'),
  };
}

export async function readNetworkInformation(): Promise<NetworkInformation> {
  return toInformation(await getNetworkStateAsync());
}

export function onNetworkChange(listener: (information: NetworkInformation) => void): () => void {
  const subscription = addNetworkStateListener((state) => listener(toInformation(state)));
  return () => subscription.remove();
}

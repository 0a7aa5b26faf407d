import type { ConnectionType, NetworkInformation } from './networkTypes';

export type { ConnectionType, NetworkInformation };

/** A browser tells no more than whether it has any network. */
function information(): NetworkInformation {
  const { onLine } = navigator;
  return { connected: onLine, reachable: onLine, type: onLine ? 'other' : 'none' };
}

export const readNetworkInformation = async (): Promise<NetworkInformation> => information();

export function onNetworkChange(listener: (information: NetworkInformation) => void): () => void {
  const changed = () => listener(information());
  window.addEventListener('online', changed);
  window.addEventListener('offline', changed);
  return () => {
    window.removeEventListener('online', changed);
    window.removeEventListener('offline', changed);
  };
}

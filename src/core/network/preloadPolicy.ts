/*
 * Pure functions that derive fields of the network snapshot from what the platform reports, with
 * missing facts leading to unknown rather than to a guess.
 */
import type { ConnectionType, NetworkInformation } from '../../platform/network';
import type { Connectivity, NetworkSnapshot } from './networkState';

/** What the device says about saving power, data and memory. */
export interface DevicePreloadPolicy {
  readonly supported: boolean;
  readonly lowPower?: boolean;
  readonly lowData?: boolean;
  readonly metered?: boolean;
  readonly memoryPressure?: boolean;
}

/** A connected network whose reach is not known counts as online. */
export function resolveConnectivity({ connected, reachable }: NetworkInformation): Connectivity {
  // One false is enough for offline; an undefined connected gives unknown even when reachable is
  // true.
  if (connected === false || reachable === false) return 'offline';
  return connected === true ? 'online' : 'unknown';
}

export function resolvePreloadPolicy(
  connection: ConnectionType | undefined,
  policy: DevicePreloadPolicy,
): Pick<NetworkSnapshot, 'restricted' | 'preloadNetwork' | 'memoryPressure'> {
  const { lowPower, lowData, memoryPressure = false } = policy;
  // Without both power flags as booleans the network stays unknown, while restricted still reacts
  // to a single true.
  const known = policy.supported && typeof lowPower === 'boolean' && typeof lowData === 'boolean';
  return {
    restricted: lowPower === true || lowData === true || memoryPressure,
    memoryPressure,
    preloadNetwork: known ? preloadNetwork(connection, policy.metered === true) : 'unknown',
  };
}

function preloadNetwork(connection: ConnectionType | undefined, metered: boolean) {
  // Metered is checked first, so metered Wi-Fi is treated as cellular.
  if (metered || connection === 'cellular') return 'cellular';
  return connection === 'wifi' || connection === 'ethernet' ? 'wifi' : 'unknown';
}

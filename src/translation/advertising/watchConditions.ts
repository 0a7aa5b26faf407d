import { resolveConnectivity } from '../../core/network/preloadPolicy';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import {
  type NetworkInformation,
  onNetworkChange,
  readNetworkInformation,
} from '../../platform/network';

export interface AdvertisingConditions {
  readonly foreground: boolean;
  /** False until a reading says otherwise, and again while a fresh one is awaited. */
  readonly online: boolean;
}

/** Tells at once, and after every change, whether the app is in front and connected. */
export function watchConditions(changed: (conditions: AdvertisingConditions) => void): () => void {
  let foreground = currentAppState() === 'active';
  let online = false;
  let watching = true;
  let latestReading = 0;

  function take(reading: NetworkInformation | null): number {
    latestReading += 1;
    // A connection that Android could not validate is usual in China, and works.
    online = reading !== null && resolveConnectivity(reading) !== 'offline';
    if (watching) changed({ foreground, online });
    return latestReading;
  }

  let stopListening: (() => void) | null = null;
  try {
    stopListening = onNetworkChange(take);
  } catch {
    // Nobody would tell when the connection goes: it never counts as there.
  }

  async function probe(): Promise<void> {
    const number = take(null);
    if (!stopListening) return;
    const reading = await readNetworkInformation().catch(() => null);
    if (number === latestReading) take(reading);
  }

  const stopFollowing = onAppStateChange((phase) => {
    foreground = phase === 'active';
    if (foreground) void probe();
    else changed({ foreground, online });
  });
  void probe();

  return () => {
    watching = false;
    stopListening?.();
    stopFollowing();
  };
}

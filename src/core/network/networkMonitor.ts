import { isInFront } from '../../platform/appPhase';
import type { NetworkInformation } from '../../platform/network';
import type { NetworkState } from './networkState';
import {
  type DevicePreloadPolicy,
  resolveConnectivity,
  resolvePreloadPolicy,
} from './preloadPolicy';

/** Everything the monitor hears from and tells to; the provider passes the phone's services. */
interface NetworkMonitorPorts {
  readonly state: NetworkState;
  currentAppState(): string;
  onAppStateChange(listener: (state: string) => void): () => void;
  readNetworkInformation(): Promise<NetworkInformation>;
  onNetworkChange(listener: (information: NetworkInformation) => void): () => void;
  readPolicy(): DevicePreloadPolicy;
  onPolicyChange(listener: () => void): () => void;
  bindReadRecovery(): () => void;
  setOnline(online: boolean): void;
  record(event: string): void;
}

/** Keeps the network state true to the device until the returned function is called. */
export function startNetworkMonitor(ports: NetworkMonitorPorts): () => void {
  const { state } = ports;
  let running = true;
  let information: NetworkInformation = {};
  let recordedEvent: string | null = null;
  // Answers may arrive late and out of order; only the latest question or event counts.
  let sequence = 0;

  function apply(next: NetworkInformation): void {
    if (!running) return;
    information = next;
    const connectivity = resolveConnectivity(next);
    const policy = resolvePreloadPolicy(next.type, ports.readPolicy());
    state.update({ connectivity, ...policy });

    const event = `policy-${policy.restricted ? 'paused' : policy.preloadNetwork}`;
    if (event !== recordedEvent) {
      recordedEvent = event;
      ports.record(event);
    }
    ports.setOnline(connectivity !== 'offline');
  }

  async function read(): Promise<void> {
    sequence += 1;
    const asked = sequence;
    const answer = await ports.readNetworkInformation().catch(() => ({}));
    if (asked === sequence) apply(answer);
  }

  function listenToNetwork(): () => void {
    try {
      return ports.onNetworkChange((next) => {
        sequence += 1;
        apply(next);
      });
    } catch {
      // The state is then read afresh on each return to the foreground.
      return () => {};
    }
  }

  state.update({ foreground: isInFront(ports.currentAppState()) });
  const unbindRecovery = ports.bindReadRecovery();
  const stopPolicy = ports.onPolicyChange(() => apply(information));
  const stopNetwork = listenToNetwork();
  void read();
  const stopAppState = ports.onAppStateChange((next) => {
    state.update({ foreground: next === 'active' });
    if (next === 'active') void read();
  });

  return () => {
    running = false;
    unbindRecovery();
    stopPolicy();
    stopNetwork();
    stopAppState();
    ports.setOnline(true);
    state.update({
      connectivity: 'unknown',
      foreground: true,
      preloadNetwork: 'unknown',
      restricted: false,
      memoryPressure: false,
    });
  };
}

import type { NetworkInformation } from '../../platform/network';
import { startNetworkMonitor } from './networkMonitor';
import { createNetworkState } from './networkState';
import type { DevicePreloadPolicy } from './preloadPolicy';

const WIFI: NetworkInformation = { connected: true, reachable: true, type: 'wifi' };
const NONE: NetworkInformation = { connected: false, reachable: false, type: 'none' };
const CALM: DevicePreloadPolicy = { supported: true, lowPower: false, lowData: false };

interface PendingRead {
  answer(information: NetworkInformation): void;
  fail(): void;
}

/** Starts a monitor on a device whose services the test plays. */
function monitoredDevice(policy = CALM) {
  const state = createNetworkState();
  const reads: PendingRead[] = [];
  const log: string[] = [];
  const device = { policy };
  let tellNetwork = (_information: NetworkInformation) => {};
  let tellPolicy = () => {};
  let tellAppState = (_state: string) => {};

  const stop = startNetworkMonitor({
    state,
    currentAppState: () => 'active',
    onAppStateChange(listener) {
      tellAppState = listener;
      return () => log.push('app state left');
    },
    readNetworkInformation: () =>
      new Promise((answer, reject) => {
        reads.push({ answer, fail: () => reject(new Error('no service')) });
      }),
    onNetworkChange(listener) {
      tellNetwork = listener;
      return () => log.push('network left');
    },
    readPolicy: () => device.policy,
    onPolicyChange(listener) {
      tellPolicy = listener;
      return () => log.push('policy left');
    },
    bindReadRecovery: () => () => log.push('recovery unbound'),
    setOnline: (online) => log.push(online ? 'online' : 'offline'),
    record: (event) => log.push(event),
  });

  return {
    state,
    reads,
    log,
    stop,
    tellNetwork: (information: NetworkInformation) => tellNetwork(information),
    tellAppState: (next: string) => tellAppState(next),
    tellPolicy(next: DevicePreloadPolicy) {
      device.policy = next;
      tellPolicy();
    },
  };
}

const settled = () => new Promise((resolve) => setImmediate(resolve));

test('a read that answers after a newer read or a change event is dropped', async () => {
  const { reads, state, tellNetwork, tellAppState } = monitoredDevice();
  tellNetwork(NONE);
  reads[0]?.answer(WIFI);
  await settled();
  expect(state.getSnapshot().connectivity).toBe('offline');

  tellAppState('background');
  tellAppState('active');
  tellAppState('active');
  reads[2]?.answer(WIFI);
  reads[1]?.answer(NONE);
  await settled();
  expect(state.getSnapshot()).toMatchObject({ connectivity: 'online', foreground: true });
});

test('a failed read leaves the connection unknown, which counts as online', async () => {
  const { reads, state, log } = monitoredDevice();
  reads[0]?.fail();
  await settled();
  expect(state.getSnapshot().connectivity).toBe('unknown');
  expect(log).toEqual(['policy-unknown', 'online']);
});

test('a change of the policy is recorded once, and with the last connection seen', () => {
  const { log, state, tellNetwork, tellPolicy } = monitoredDevice();
  tellNetwork(WIFI);
  tellPolicy({ ...CALM, lowPower: true });
  tellPolicy({ ...CALM, lowPower: true, lowData: true });
  expect(state.getSnapshot()).toMatchObject({ restricted: true, connectivity: 'online' });
  tellPolicy(CALM);
  expect(log.filter((entry) => entry.startsWith('policy-'))).toEqual([
    'policy-wifi',
    'policy-paused',
    'policy-wifi',
  ]);
});

test('after the stop everything is let go, and late answers change nothing', async () => {
  const { log, reads, state, stop, tellNetwork } = monitoredDevice({
    ...CALM,
    memoryPressure: true,
  });
  tellNetwork(NONE);
  log.length = 0;
  stop();
  const left = state.getSnapshot();
  reads[0]?.answer(NONE);
  tellNetwork(NONE);
  await settled();
  expect(log.sort()).toEqual([
    'app state left',
    'network left',
    'online',
    'policy left',
    'recovery unbound',
  ]);
  expect(state.getSnapshot()).toBe(left);
  expect(left).toMatchObject({ connectivity: 'unknown', restricted: false, memoryPressure: false });
});

import type { ConnectionType } from '../../platform/network';
import {
  type DevicePreloadPolicy,
  resolveConnectivity,
  resolvePreloadPolicy,
} from './preloadPolicy';

test.each([
  [true, true, 'online'],
  [true, undefined, 'online'],
  [true, false, 'offline'],
  [false, undefined, 'offline'],
  [undefined, false, 'offline'],
  [undefined, true, 'unknown'],
  [undefined, undefined, 'unknown'],
] as const)('connected %s and reachable %s is %s', (connected, reachable, expected) => {
  expect(resolveConnectivity({ connected, reachable })).toBe(expected);
});

const CALM = { supported: true, lowPower: false, lowData: false };

test.each<[ConnectionType | undefined, DevicePreloadPolicy, string, boolean]>([
  ['wifi', CALM, 'wifi', false],
  ['ethernet', CALM, 'wifi', false],
  ['wifi', { ...CALM, metered: true }, 'cellular', false],
  ['cellular', CALM, 'cellular', false],
  ['other', CALM, 'unknown', false],
  ['wifi', { ...CALM, lowPower: true }, 'wifi', true],
  ['wifi', { ...CALM, memoryPressure: true }, 'wifi', true],
  ['wifi', { supported: false }, 'unknown', false],
  ['cellular', { supported: true, lowData: true }, 'unknown', true],
])('on %s with %j preloading counts on %s, restricted %s', (type, policy, network, restricted) => {
  expect(resolvePreloadPolicy(type, policy)).toEqual({
    preloadNetwork: network,
    restricted,
    memoryPressure: policy.memoryPressure ?? false,
  });
});

import type { NetworkState } from 'expo-network';

let state: object = {};

beforeAll(() => {
  jest.doMock('expo-network', () => ({ getNetworkStateAsync: async () => state }));
});

test.each<[string, string, boolean, boolean, boolean | undefined, boolean | undefined]>([
  ['a proven connection', 'WIFI', true, true, true, true],
  ['a connection whose probe got no answer', 'CELLULAR', true, false, undefined, undefined],
  ['no connection', 'NONE', false, false, false, false],
  ['a connection of unknown kind', 'UNKNOWN', false, true, undefined, undefined],
  ['a browser online', 'UNKNOWN', true, true, true, true],
])('%s', async (_name, type, isConnected, isInternetReachable, connected, reachable) => {
  state = { type, isConnected, isInternetReachable } as NetworkState;
  const { readNetworkInformation } = require('./network') as typeof import('./network');
  expect(await readNetworkInformation()).toMatchObject({ connected, reachable });
});

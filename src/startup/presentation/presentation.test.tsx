/*
 * Renders the provider around a hand-made cache and checks both directions: a changed snapshot
 * reaches a consumer, and leaving the foreground makes the cache save. A consumer without a
 * provider gets the empty snapshot.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { type AppPhase, onAppStateChange } from '../../platform/appState';
import { INITIAL_STARTUP_SNAPSHOT, type StartupSnapshot } from '../snapshot/types';
import { StartupProvider, useStartupSnapshot } from './StartupProvider';

jest.mock('../../platform/appState', () => ({ onAppStateChange: jest.fn() }));
jest.mock('../startupCacheInstance', () => ({}));

function Shown() {
  return <Text>{JSON.stringify(useStartupSnapshot())}</Text>;
}

test('the snapshot reaches the screens, and is stored whenever the app leaves the front', () => {
  // Replaced by the listener the provider registers, so the test can play the phone's app states
  // itself.
  let onState = (_: AppPhase) => {};
  jest.mocked(onAppStateChange).mockImplementation((listener) => {
    onState = listener;
    return () => {};
  });
  let state: StartupSnapshot = INITIAL_STARTUP_SNAPSHOT;
  const listeners = new Set<() => void>();
  const cache = {
    getSnapshot: () => state,
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    start: jest.fn(),
    flush: jest.fn(async () => {}),
  };
  render(
    <StartupProvider cache={cache}>
      <Shown />
    </StartupProvider>,
  );
  expect(cache.start).toHaveBeenCalledTimes(1);
  act(() => {
    // getSnapshot must already answer with the new object when the listeners are told.
    state = { account: 'A', tab: 'community', restored: true };
    for (const listener of listeners) listener();
  });
  expect(screen.getByText(JSON.stringify(state))).toBeTruthy();

  for (const phase of ['active', 'inactive', 'background', 'active'] as const) onState(phase);
  // Two of the four phases: inactive and background leave the front, the two active ones do not.
  expect(cache.flush).toHaveBeenCalledTimes(2);
});

test('outside any provider there is no account', () => {
  render(<Shown />);
  expect(screen.getByText('{"account":null,"tab":null,"restored":false}')).toBeTruthy();
});

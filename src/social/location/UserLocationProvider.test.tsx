/*
 * Renders the provider inside a sandboxed app session and checks that the location manager follows
 * that session through interruption, restoring and a change of account. The platform modules and
 * the closure storage are mocked; the provider, manager and facade are real. `Home` copies what
 * the hook returns into the shared `seen` on each render, and the tests read it there. The last
 * tests call the facade and the Android capture directly, without rendering.
 */
import { act, waitFor } from '@testing-library/react-native';
import { useEffect } from 'react';
import { foregroundLocation, type PositionFix } from '../../platform/location';
import { versionHold } from '../../startup/presentation/readOnly';
import { renderSocial } from '../testing';
import { captureAndroidPosition } from './capturePosition';
import { locationFacade } from './locationFacade';
import { UserLocationProvider, useUserLocation } from './UserLocationProvider';

jest.mock('../../platform/location', () => ({
  ...jest.requireActual('../../platform/locationTypes'),
  foregroundLocation: jest.fn(),
  locationPermission: async () => ({ granted: true, canAskAgain: true }),
  reverseGeocodePosition: async () => [{ isoCountryCode: 'LA' }],
}));
// The app counts as active throughout and no change is ever reported, so only the session can
// start or stop a manager here.
jest.mock('../../platform/appState', () => ({
  currentAppState: () => 'active',
  onAppStateChange: () => () => {},
}));
jest.mock('../../core/storage/locationClosures', () => ({
  locationClosureStorage: { read: async () => ({}) },
}));

const locator = { capture: jest.fn(), cancel: jest.fn() };
const here = (): PositionFix => ({
  latitude: 18,
  longitude: 102,
  accuracy_m: 9,
  timestamp: Date.now(),
});

beforeEach(() => {
  // `mockReset` also removes the implementation, so the default answer is set again for each test.
  locator.capture.mockReset().mockImplementation(async () => here());
  locator.cancel.mockReset();
  jest.mocked(foregroundLocation).mockReturnValue(locator);
});

const seen = {} as { mounts: number } & ReturnType<typeof useUserLocation>;

function Home() {
  // Overwrites the value and the snapshot but leaves `mounts`, which counts how often the screen
  // was mounted anew.
  Object.assign(seen, useUserLocation());
  useEffect(() => {
    seen.mounts += 1;
  }, []);
  return null;
}

/**
 * Being idle is not enough, since that can also hold before a first pass; a state that is not null
 * shows that the server has answered.
 */
const atRest = () =>
  waitFor(() => expect(seen.snapshot).toMatchObject({ busy: false, state: expect.anything() }));

async function start() {
  seen.mounts = 0;
  const app = renderSocial(Home, { around: UserLocationProvider });
  await act(async () => {});
  return app;
}

async function open() {
  const app = await start();
  await atRest();
  return app;
}

test('a session that is being restored keeps its location and its screens, and sends nothing', async () => {
  const { sandbox, interrupt, restore } = await open();
  const handle = seen.value;
  await act(async () => handle?.manager.enable());
  sandbox.switches.reset();

  await interrupt();
  // Asks for a pass directly, so the silence cannot come merely from nothing having triggered one.
  await act(async () => handle?.manager.tick(true, true));
  expect(sandbox.switches.calls).toEqual([]);
  expect(seen.snapshot).toMatchObject({
    hidden: false,
    geography: { country_code: 'LA', region: null, city: null },
  });

  await act(async () => restore());
  await atRest();
  // The one request is the read of the state; the sample is still young enough for a forced pass.
  expect(sandbox.switches.calls).toHaveLength(1);
  // The same handle and a single mount show that neither the manager nor the screens were
  // replaced.
  expect([seen.value === handle, seen.mounts]).toEqual([true, 1]);
});

test('a session that is back before the version is confirmed has its location once it is', async () => {
  versionHold.set(true);
  const { sandbox } = await start();
  // The session is there, but the manager starts to follow the app only after `whenRestored`
  // resolves.
  expect(sandbox.switches.calls).toEqual([]);
  await act(async () => versionHold.set(false));
  await atRest();
});

test('signing out during a capture leaves nothing of it in the next account', async () => {
  const { sandbox, changeAccount } = await open();
  let answer = (_: PositionFix) => {};
  locator.capture.mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  // Not awaited, because `enable` cannot finish before the capture does.
  act(() => void seen.value?.manager.enable());
  await waitFor(() => expect(locator.capture).toHaveBeenCalled());

  await changeAccount();
  expect(seen).toMatchObject({ value: null, snapshot: { state: null } });
  // A capture is cancelled by the first argument it was started with.
  expect(locator.cancel).toHaveBeenCalledWith(locator.capture.mock.calls[0][0]);
  await act(async () => changeAccount('xiaoyu'));
  // The first account's fix arrives while the second account is signed in.
  await act(async () => answer(here()));
  await atRest();
  expect(seen.snapshot).toMatchObject({ hidden: true, state: { enabled: false } });
  const uploads = sandbox.switches.callsOf('/api/v1/social/me/location');
  expect(uploads.filter(({ method }) => method === 'POST')).toEqual([]);
});

test.each([
  ['ERR_LOCATION_SERVICES', 'services'],
  ['ERR_LOCATION_CANCELLED', 'Location cancelled'],
  [undefined, 'location'],
])('a capture that throws %s fails with "%s"', async (code, message) => {
  // Throws at the call itself instead of returning a rejected promise; the facade must turn both
  // into a rejection.
  locator.capture.mockImplementation(() => {
    throw Object.assign(new Error(), { code });
  });
  await expect(locationFacade.currentPosition()).rejects.toMatchObject({ message });
});

test('only the finer levels ask for satellites, and a build that cannot locate says so', async () => {
  await locationFacade.currentPosition();
  await locationFacade.currentPosition({ accuracy: locationFacade.PositionAccuracy.High });
  // The fifth argument of `capture` is the request for satellites: false by default, true for
  // `High`.
  expect(locator.capture.mock.calls.map((call) => call[4])).toEqual([false, true]);
  const { signal } = new AbortController();
  await expect(captureAndroidPosition(signal, {}, () => null)).rejects.toThrow('unavailable');
});

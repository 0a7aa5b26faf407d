import { createInMemoryPreferencesStorage, PREFERENCE_KEYS } from '../../core/storage/preferences';
import { sha256OfText } from '../../platform/crypto';
import { createDeviceIdentity, type DeviceServices } from './createDeviceIdentity';
import { ForegroundActivityReporter } from './ForegroundActivityReporter';

const FRESH = '7d444840-9dc0-41d1-b245-5ffdce74fad2';

function identity(services: Partial<DeviceServices> = {}) {
  return createDeviceIdentity({
    preferences: createInMemoryPreferencesStorage(),
    randomUuid: () => FRESH,
    sha256OfText,
    androidId: () => 'ABCDEF0123456789',
    deviceName: () => null,
    configuredVersion: () => null,
    ...services,
  });
}

it.each([
  ['in capitals', '5F0E9C1A-2B3C-4D5E-8F90-A1B2C3D4E5F6', true],
  ['of version 1', '5f0e9c1a-2b3c-1d5e-8f90-a1b2c3d4e5f6', false],
  ['of another variant', '5f0e9c1a-2b3c-4d5e-7f90-a1b2c3d4e5f6', false],
])('a stored installation id %s', async (_, stored, kept) => {
  const preferences = createInMemoryPreferencesStorage();
  await preferences.setString(PREFERENCE_KEYS.installationId, stored);
  expect(await identity({ preferences }).getInstallationId()).toBe(kept ? stored : FRESH);
});

it('makes one installation id for all who ask, and tries again after a failure', async () => {
  const preferences = createInMemoryPreferencesStorage();
  const write = jest.spyOn(preferences, 'setString').mockResolvedValueOnce();
  const { getInstallationId } = identity({ preferences });
  await expect(getInstallationId()).rejects.toThrow('Installation storage unavailable');
  expect(await Promise.all([getInstallationId(), getInstallationId()])).toEqual([FRESH, FRESH]);
  expect(write).toHaveBeenCalledTimes(2);
});

it('knows the phone by its Android id, however it is written', async () => {
  const lower = identity({ androidId: () => 'abcdef0123456789' });
  expect(await identity().loginDevice()).toEqual({
    installation_id: FRESH,
    device_key: await sha256OfText('quorvelin:device:v1:android:abcdef0123456789'),
    platform: 'android',
    device_name: 'android',
    app_version: '0.1.0',
  });
  expect(await lower.getDeviceKey()).toBe(await identity().getDeviceKey());
});

it('asks again for the id of a phone that was locked', async () => {
  const androidId = jest.fn<string | null, []>(() => 'a').mockReturnValueOnce(null);
  const { getDeviceKey } = identity({ androidId });
  await expect(getDeviceKey()).rejects.toThrow('retry after unlocking the device');
  expect(await getDeviceKey()).toHaveLength(64);
});

describe('foreground reports', () => {
  const turn = () => new Promise(setImmediate);

  it('go out one by one and skip what has changed back', async () => {
    const sent: boolean[] = [];
    const answers: (() => void)[] = [];
    const reporter = new ForegroundActivityReporter((value) => {
      sent.push(value);
      return new Promise((resolve) => answers.push(() => resolve(null)));
    });
    reporter.setForeground(true);
    reporter.setForeground(false);
    reporter.setForeground(true);
    expect(sent).toEqual([true]);
    answers[0]?.();
    await turn();
    answers[1]?.();
    await turn();
    expect(sent).toEqual([true, true]);
  });

  it('beat in the foreground only, survive failures and end for good', async () => {
    const send = jest.fn(async (_value: boolean) => Promise.reject(new Error('offline')));
    const reporter = new ForegroundActivityReporter(send);
    reporter.heartbeat();
    reporter.setForeground(true);
    await turn();
    reporter.heartbeat();
    await turn();
    reporter.setForeground(false);
    await turn();
    reporter.heartbeat();
    reporter.stop();
    reporter.setForeground(true);
    await turn();
    expect(send.mock.calls).toEqual([[true], [true], [false]]);
  });
});

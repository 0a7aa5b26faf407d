import type { PreferencesStorage } from '../../core/storage/preferences';
import { PREFERENCE_KEYS } from '../../core/storage/preferences';
import type { LoginDevice } from '../identity/schemas';

const VERSION_4 = /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/i;
const KEY_NAMESPACE = 'quorvelin:device:v1:android:';

export interface DeviceServices {
  preferences: Pick<PreferencesStorage, 'getString' | 'setString'>;
  randomUuid(): string;
  sha256OfText(text: string): Promise<string>;
  androidId(): string | null;
  deviceName(): string | null;
  configuredVersion(): string | null;
}

/** How the backend recognises this installation and this phone. */
export function createDeviceIdentity(services: DeviceServices) {
  const { preferences } = services;

  const getInstallationId = once(async () => {
    const stored = await preferences.getString(PREFERENCE_KEYS.installationId);
    if (stored && VERSION_4.test(stored)) return stored;
    const id = services.randomUuid();
    await preferences.setString(PREFERENCE_KEYS.installationId, id);
    // Preferences swallow a failed write, but an id that changes with every start is of no use.
    if ((await preferences.getString(PREFERENCE_KEYS.installationId)) !== id) {
      throw new Error('Installation storage unavailable');
    }
    return id;
  });

  const getDeviceKey = once(async () => {
    const id = services.androidId();
    if (!id) throw new Error('Device identity unavailable; retry after unlocking the device');
    return services.sha256OfText(KEY_NAMESPACE + id.toLowerCase());
  });

  return {
    getInstallationId,
    getDeviceKey,
    async loginDevice(): Promise<LoginDevice> {
      return {
        installation_id: await getInstallationId(),
        device_key: await getDeviceKey(),
        platform: 'android',
        device_name: services.deviceName() || 'android',
        app_version: services.configuredVersion() || '0.1.0',
      };
    },
  };
}

/** Does the work once for all callers; after a failure the next call tries again. */
function once<Result>(work: () => Promise<Result>): () => Promise<Result> {
  let shared: Promise<Result> | null = null;
  return () => {
    shared ??= work().catch((error: unknown) => {
      shared = null;
      throw error;
    });
    return shared;
  };
}

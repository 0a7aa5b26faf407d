import { preferencesStorage } from '../../core/storage/preferences';
import { androidId, configuredVersion, deviceName } from '../../platform/appInfo';
import { randomUuid, sha256OfText } from '../../platform/crypto';
import { createDeviceIdentity } from './createDeviceIdentity';

export const { getInstallationId, getDeviceKey, loginDevice } = createDeviceIdentity({
  preferences: preferencesStorage,
  randomUuid,
  sha256OfText,
  androidId,
  deviceName,
  configuredVersion,
});

// The location manager on the phone's own services and the real backend.
import { readAppConfig } from '../../core/config/appConfig';
import { onServerClock, serverNow } from '../../core/http/serverClock';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { randomUuid } from '../../platform/crypto';
import {
  locationPermission,
  requestLocationPermission,
  reverseGeocodePosition,
} from '../../platform/location';
import { captureAndroidPosition, MAX_LOCATION_ACCURACY_M } from './capturePosition';
import { ForegroundLocationManager } from './ForegroundLocationManager';
import { keepLocating } from './keepLocating';
import { locationApi } from './locationApi';
import { pendingDisableStore } from './pendingDisableStore';

export function createPhoneManager(account: string, alive: () => boolean) {
  return new ForegroundLocationManager({
    ...locationApi,
    now: serverNow,
    alive,
    key: randomUuid,
    permission: async () => (await locationPermission()).granted,
    async requestPermission() {
      const standing = await locationPermission();
      return standing.granted ? standing : requestLocationPermission();
    },
    async locate(signal) {
      const fix = await captureAndroidPosition(signal, { maxAccuracyM: MAX_LOCATION_ACCURACY_M });
      const sampledAt = onServerClock(Date.parse(fix.sampled_at));
      return { ...fix, sampled_at: new Date(sampledAt).toISOString() };
    },
    async reverseGeocode({ latitude, longitude }) {
      const [address] = await reverseGeocodePosition({ latitude, longitude });
      if (!address) return undefined;
      const { isoCountryCode = null, region = null, city = null } = address;
      return { country_code: isoCountryCode, region, city };
    },
    // A withdrawal that was meant for one server is not replayed against another.
    pending: pendingDisableStore(`${readAppConfig().apiBaseUrl}|${account}`),
  });
}

export const followApp = (manager: ForegroundLocationManager) =>
  keepLocating(manager, { current: currentAppState, onChange: onAppStateChange });

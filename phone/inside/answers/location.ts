import { CodedError } from '../border/refuse';
import { device, time } from '../outside';
import { live } from './live';
import { askPermission, permission } from './permissions';

const ROUGH_M = 2000;
const MS_BETWEEN_FIXES = 1000;

/** What has been allowed so far; only the next question can change it. */
let allowed = device.location.allowed;

const accuracy = () => ({ android: { accuracy: allowed === 'exact' ? 'fine' : 'coarse' } });

const watches = new Map<number, () => void>();

/** The next of the fixes that the test has put down, as rough as the permission. */
function locationAt(turn: number) {
  const { fixes } = device.location;
  const fix = fixes[Math.min(turn, fixes.length - 1)];
  if (!fix) return null;
  const coords = {
    latitude: fix.latitude,
    longitude: fix.longitude,
    accuracy: allowed === 'exact' ? fix.accuracy : ROUGH_M,
    altitude: null,
    altitudeAccuracy: null,
    heading: null,
    speed: null,
  };
  return { coords, timestamp: time.now(), mocked: false };
}

function watch(watchId: number, turn = 0): void {
  const cancel = time.schedule(
    () => {
      const location = locationAt(turn);
      if (location) live('ExpoLocation').emit('Expo.locationChanged', { watchId, location });
      if (watches.has(watchId)) watch(watchId, turn + 1);
    },
    turn === 0 ? 20 : MS_BETWEEN_FIXES,
  );
  watches.set(watchId, cancel);
}

export const locationAnswers = {
  ExpoLocation: {
    getForegroundPermissionsAsync: () => permission('location', accuracy()),
    async requestForegroundPermissionsAsync() {
      const { location } = device.permissions;
      // Whoever allowed the approximate place is asked for the exact one.
      await askPermission('location', {}, location.status === 'granted' && allowed === 'exact');
      if (location.status === 'granted') allowed = device.location.allowed;
      return permission('location', accuracy());
    },
    hasServicesEnabledAsync: () => true,
    getProviderStatusAsync: () => ({
      locationServicesEnabled: true,
      gpsAvailable: true,
      networkAvailable: true,
      passiveAvailable: true,
      backgroundModeEnabled: false,
    }),
    getLastKnownPositionAsync: () => null,
    watchPositionImplAsync(watchId: number) {
      if (device.permissions.location.status !== 'granted')
        throw new CodedError(
          'ERR_LOCATION_UNAUTHORIZED',
          'Not authorized to use location services.',
        );
      watch(watchId);
    },
    removeWatchAsync(watchId: number) {
      watches.get(watchId)?.();
      watches.delete(watchId);
    },
    reverseGeocodeAsync: () => [
      { city: 'Vientiane', region: 'Vientiane', country: 'Laos', isoCountryCode: 'LA' },
    ],
  },
};

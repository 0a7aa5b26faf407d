import type { LocationObject, LocationPermissionResponse } from 'expo-location';
import {
  type Coordinates,
  type ForegroundLocation,
  type GeocodedAddress,
  type LocationPermission,
  PositionAccuracy,
  type PositionFix,
} from './locationTypes';
import { createForegroundLocation } from './positionCapture';

export * from './locationTypes';

// Loaded with the first call, so that what merely imports this file stays light.
const library = () => require('expo-location') as typeof import('expo-location');

const permissionOf = (answer: LocationPermissionResponse): LocationPermission => ({
  ...answer,
  exact: answer.granted && answer.android?.accuracy !== 'coarse',
});

export const locationPermission = async (): Promise<LocationPermission> =>
  permissionOf(await library().getForegroundPermissionsAsync());

/** Asks also whoever has allowed only the approximate position: the phone then offers the exact one. */
export const requestLocationPermission = async (): Promise<LocationPermission> =>
  permissionOf(await library().requestForegroundPermissionsAsync());

export const reverseGeocodePosition = async ({
  latitude,
  longitude,
}: Coordinates): Promise<GeocodedAddress[]> =>
  library().reverseGeocodeAsync({ latitude, longitude });

const fixOf = ({ coords, timestamp }: LocationObject): PositionFix => ({
  latitude: coords.latitude,
  longitude: coords.longitude,
  accuracy_m: coords.accuracy ?? Number.NaN,
  timestamp,
});

const capturer = createForegroundLocation({
  isPermitted: async () => (await locationPermission()).granted,
  async isSwitchedOn(gpsOnly) {
    const status = await library().getProviderStatusAsync();
    return status.locationServicesEnabled && !(gpsOnly && status.gpsAvailable === false);
  },
  async watch({ gpsOnly, maxAgeMs, onFix, onFailure }) {
    // Without positions from the network, only the finer level wakes the satellite receiver.
    const fine = gpsOnly || (await library().getProviderStatusAsync()).networkAvailable === false;
    const subscription = await library().watchPositionAsync(
      {
        accuracy: fine ? PositionAccuracy.High : PositionAccuracy.Balanced,
        timeInterval: 1000,
        // Somebody who stands still must get a better fix too.
        distanceInterval: 0,
        mayShowUserSettingsDialog: false,
      },
      // It has just been taken. Its own time is the satellites', which a phone's clock may be far from.
      (position) => onFix({ ...fixOf(position), timestamp: Date.now() }),
      (reason) => onFailure('ERR_LOCATION_UNAVAILABLE', reason),
    );
    // A remembered position does not tell where it came from, so it can't stand for the satellites.
    if (!gpsOnly) {
      library()
        .getLastKnownPositionAsync({ maxAge: maxAgeMs })
        .then(
          (position) => position && onFix(fixOf(position)),
          () => 'the watch goes on without it',
        );
    }
    return () => subscription.remove();
  },
});

/** Does the work of the module `QuorvelinForegroundLocation`; null where a build can't locate. */
export function foregroundLocation(): ForegroundLocation | null {
  const { optionalNativeModule } = require('./nativeModules') as typeof import('./nativeModules');
  return optionalNativeModule('ExpoLocation') ? capturer : null;
}

import type { Coordinates, ForegroundLocation, GeocodedAddress } from './locationTypes';
import { type PermissionAnswer, trialPermission } from './permission';
import { createForegroundLocation, type PositionWatch } from './positionCapture';
import { sampleTownNear, VIENTIANE } from './sampleTowns';
import { isTrialBuild, trialSwitch } from './trialSwitches';

export * from './locationTypes';

/** A desk computer often knows its country at best, or searches for ever. */
const USABLE_ACCURACY_M = 5000;
const PATIENCE_MS = 5000;

export async function locationPermission(): Promise<PermissionAnswer> {
  const access = trialSwitch('location');
  if (access !== 'browser') return trialPermission(access);
  const { state } = await navigator.permissions.query({ name: 'geolocation' });
  if (state === 'prompt') return { granted: false, status: 'undetermined', canAskAgain: true };
  return trialPermission(state === 'granted' ? 'granted' : 'blocked');
}

export async function requestLocationPermission(): Promise<PermissionAnswer> {
  const before = await locationPermission();
  if (before.status !== 'undetermined') return before;
  // A browser asks only when it is asked for a position. The time limit runs from the answer on.
  await new Promise((answered) =>
    navigator.geolocation.getCurrentPosition(answered, answered, { timeout: 1 }),
  );
  return locationPermission();
}

export async function reverseGeocodePosition(position: Coordinates): Promise<GeocodedAddress[]> {
  const town = isTrialBuild() ? sampleTownNear(position) : undefined;
  return town ? [town.address] : [];
}

function watchBrowser({ gpsOnly, maxAgeMs, onFix, onFailure }: PositionWatch): () => void {
  const trial = isTrialBuild();
  const report = ({ latitude, longitude }: Coordinates, accuracy_m: number) =>
    onFix({ latitude, longitude, accuracy_m, timestamp: Date.now() });
  const makeUp = () => report(VIENTIANE, 20);

  const position = trialSwitch('position');
  if (position === 'unavailable') onFailure('ERR_LOCATION_UNAVAILABLE');
  if (position === 'inaccurate') report(VIENTIANE, 4 * USABLE_ACCURACY_M);
  if (position !== 'found') return () => {};

  const timer = trial ? setTimeout(makeUp, PATIENCE_MS) : undefined;
  const id = navigator.geolocation.watchPosition(
    ({ coords }) => {
      if (trial && coords.accuracy > USABLE_ACCURACY_M) makeUp();
      else report(coords, coords.accuracy);
    },
    (error) => {
      const refused = error.code === error.PERMISSION_DENIED;
      if (refused && trialSwitch('location') === 'browser') onFailure('ERR_LOCATION_PERMISSION');
      else if (trial) makeUp();
      else onFailure('ERR_LOCATION_UNAVAILABLE', error);
    },
    { enableHighAccuracy: gpsOnly, maximumAge: maxAgeMs },
  );
  return () => {
    clearTimeout(timer);
    navigator.geolocation.clearWatch(id);
  };
}

const capturer = createForegroundLocation({
  isPermitted: async () => (await locationPermission()).granted,
  isSwitchedOn: async () => trialSwitch('position') !== 'servicesOff',
  watch: async (watch) => watchBrowser(watch),
});

export const foregroundLocation = (): ForegroundLocation | null =>
  'geolocation' in navigator ? capturer : null;

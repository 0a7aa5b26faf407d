/*
 * Answers location questions from the browser's geolocation, with trial switches able to replace
 * the permission and the outcome of a watch. `watchBrowser` turns what the browser reports into
 * fixes and failures, and `createForegroundLocation` gets it along with the checks of permission
 * and service. In a trial build, a made-up fix in Vientiane steps in when the browser is slow,
 * vague or fails without a refusal.
 */
import type {
  Coordinates,
  ForegroundLocation,
  GeocodedAddress,
  LocationPermission,
} from './locationTypes';
import { trialPermission } from './permission';
import { createForegroundLocation, type PositionWatch } from './positionCapture';
import { sampleTownNear, VIENTIANE } from './sampleTowns';
import { isTrialBuild, trialSwitch } from './trialSwitches';

export * from './locationTypes';

/** A desk computer often knows its street or its country at best, or searches for ever. */
const USABLE_ACCURACY_M = 5000;
const SATELLITE_ACCURACY_M = 100;
const PATIENCE_MS = 5000;

/**
 * Any switch value but 'browser' is itself the answer. A state of 'prompt' has to come out as
 * 'undetermined', since `requestLocationPermission` goes on to ask for that status alone.
 */
export async function locationPermission(): Promise<LocationPermission> {
  const answer = (access: Parameters<typeof trialPermission>[0]) => ({
    ...trialPermission(access),
    exact: access === 'granted',
  });
  const access = trialSwitch('location');
  if (access !== 'browser') return answer(access);
  const { state } = await navigator.permissions.query({ name: 'geolocation' });
  if (state !== 'prompt') return answer(state === 'granted' ? 'granted' : 'blocked');
  return { granted: false, status: 'undetermined', canAskAgain: true, exact: false };
}

export async function requestLocationPermission(): Promise<LocationPermission> {
  const before = await locationPermission();
  if (before.status !== 'undetermined') return before;
  // A browser asks only when it is asked for a position. The time limit runs from the answer on.
  await new Promise((answered) =>
    navigator.geolocation.getCurrentPosition(answered, answered, { timeout: 1 }),
  );
  // Both callbacks above only end the wait, so the state is read anew: a grant counts even when
  // the position itself timed out.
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
  // 20 metres lies within both limits, so a made-up fix is good enough with or without `gpsOnly`.
  const makeUp = () => report(VIENTIANE, 20);

  const usableM = gpsOnly ? SATELLITE_ACCURACY_M : USABLE_ACCURACY_M;

  const position = trialSwitch('position');
  if (position === 'unavailable') onFailure('ERR_LOCATION_UNAVAILABLE');
  if (position === 'inaccurate') report(VIENTIANE, 4 * USABLE_ACCURACY_M);
  // By now the failure or the fix of 20,000 metres has been reported, before the caller holds the
  // function that stops the watch.
  if (position !== 'found') return () => {};

  // Only the returned function clears this timer; a fix from the browser leaves it running.
  const timer = trial ? setTimeout(makeUp, PATIENCE_MS) : undefined;
  const id = navigator.geolocation.watchPosition(
    ({ coords }) => {
      // With `gpsOnly`, a fix of 150 metres is replaced in a trial build; otherwise it is passed
      // on with its own accuracy.
      if (trial && coords.accuracy > usableM) makeUp();
      else report(coords, coords.accuracy);
    },
    (error) => {
      const refused = error.code === error.PERMISSION_DENIED;
      if (refused && trialSwitch('location') === 'browser') onFailure('ERR_LOCATION_PERMISSION');
      else if (trial) makeUp();
      else onFailure('ERR_LOCATION_UNAVAILABLE', error);
    },
    // As on the phone: a remembered position can't stand for the satellites.
    { enableHighAccuracy: gpsOnly, maximumAge: gpsOnly ? 0 : maxAgeMs },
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

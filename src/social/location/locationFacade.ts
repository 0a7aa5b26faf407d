import {
  locationPermission,
  PositionAccuracy,
  requestLocationPermission,
  reverseGeocodePosition,
} from '../../platform/location';
import { type CaptureOptions, captureAndroidPosition } from './capturePosition';

export interface CurrentPosition {
  readonly coords: {
    readonly latitude: number;
    readonly longitude: number;
    /** In metres. */
    readonly accuracy: number;
    readonly altitude: null;
    readonly altitudeAccuracy: null;
    readonly heading: null;
    readonly speed: null;
  };
  readonly timestamp: number;
}

interface WantedPosition extends Pick<CaptureOptions, 'maxAccuracyM'> {
  readonly accuracy?: PositionAccuracy;
}

const UNMEASURED = { altitude: null, altitudeAccuracy: null, heading: null, speed: null };

/** Positions and addresses for the chat, post and dates screens. */
export const locationFacade = {
  PositionAccuracy,
  locationPermission,
  requestLocationPermission,
  reverseGeocodePosition,

  async currentPosition(
    { accuracy = PositionAccuracy.Balanced, ...limits }: WantedPosition = {},
    signal = new AbortController().signal,
  ): Promise<CurrentPosition> {
    const gpsOnly = accuracy >= PositionAccuracy.High;
    const fix = await captureAndroidPosition(signal, { ...limits, gpsOnly });
    const { latitude, longitude, accuracy_m, sampled_at } = fix;
    return {
      coords: { latitude, longitude, accuracy: accuracy_m, ...UNMEASURED },
      timestamp: Date.parse(sampled_at),
    };
  },

  /** There never is one: callers then ask for the current position. */
  lastKnownPosition: async (_options?: {
    readonly maxAge?: number;
    readonly requiredAccuracy?: number;
  }): Promise<CurrentPosition | null> => null,
};

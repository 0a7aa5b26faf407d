import type { PermissionAnswer } from './permission';

export interface LocationPermission extends PermissionAnswer {
  /** False where only the neighbourhood may be known, two kilometres wide. */
  readonly exact: boolean;
}

export interface Coordinates {
  readonly latitude: number;
  readonly longitude: number;
}

export interface PositionFix extends Coordinates {
  /** Radius in metres. */
  readonly accuracy_m: number;
  /** Milliseconds since the epoch. */
  readonly timestamp: number;
}

export interface GeocodedAddress {
  readonly name?: string | null;
  readonly street?: string | null;
  readonly district?: string | null;
  readonly city?: string | null;
  readonly region?: string | null;
  readonly country?: string | null;
  readonly isoCountryCode?: string | null;
}

/** From coarse to fine. */
export const PositionAccuracy = {
  Lowest: 1,
  Low: 2,
  Balanced: 3,
  High: 4,
  Highest: 5,
  BestForNavigation: 6,
} as const;

export type PositionAccuracy = (typeof PositionAccuracy)[keyof typeof PositionAccuracy];

export type LocationFailureCode =
  | 'ERR_LOCATION_PERMISSION'
  | 'ERR_LOCATION_SERVICES'
  | 'ERR_LOCATION_TIMEOUT'
  | 'ERR_LOCATION_ACCURACY'
  | 'ERR_LOCATION_UNAVAILABLE'
  | 'ERR_LOCATION_CANCELLED';

export class LocationFailure extends Error {
  override readonly name = 'LocationFailure';

  constructor(
    readonly code: LocationFailureCode,
    cause?: unknown,
  ) {
    super(code, { cause });
  }
}

/** Takes single positions while the app is in front. Captures are independent of each other. */
export interface ForegroundLocation {
  /** Fails with a `LocationFailure`. Never asks for the permission. */
  capture(
    requestId: string,
    maxAccuracyM: number,
    maxAgeMs: number,
    timeoutMs: number,
    gpsOnly: boolean,
  ): Promise<PositionFix>;
  cancel(requestId: string): Promise<void>;
}

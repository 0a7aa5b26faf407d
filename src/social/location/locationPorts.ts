import type { LocationGeography, LocationSample, locationApi } from './locationApi';
import type { PendingDisableStore } from './pendingDisableStore';

/** What the location manager needs from outside. */
export interface LocationPorts extends Readonly<typeof locationApi> {
  /** The server's time, which its state and the samples are dated in. */
  readonly now: () => number;
  /** The account and session that the manager was made for are still signed in. */
  readonly alive: () => boolean;
  readonly key: () => string;
  /** Never asks. */
  readonly permission: () => Promise<boolean>;
  /** The only port that may ask the person. */
  readonly requestPermission: (
    signal: AbortSignal,
  ) => Promise<boolean | { readonly granted: boolean; readonly canAskAgain: boolean }>;
  readonly locate: (signal: AbortSignal) => Promise<LocationSample>;
  readonly reverseGeocode?: (sample: LocationSample) => Promise<LocationGeography | undefined>;
  readonly pending: PendingDisableStore;
}

import type { LocationGeography, LocationState } from './locationApi';

export type LocationIssue =
  | 'pending-disable'
  | 'storage'
  | 'permission'
  | 'eligibility'
  | 'accuracy'
  | 'location'
  | 'location-timeout'
  | 'services'
  | 'network'
  | 'authorization'
  | 'unavailable';

export interface LocationSnapshot {
  /** Null until the server was first read. */
  readonly state: LocationState | null;
  /** The stored withdrawal, if any, has been read. */
  readonly ready: boolean;
  /** The location is not usable: not permitted, not shared, being withdrawn, or not yet known. */
  readonly hidden: boolean;
  readonly busy: boolean;
  readonly issue: LocationIssue | null;
  /** The issue came from something the person did, not from a periodic pass. */
  readonly issueFromUser?: boolean;
  /** Rises whenever the shared location or the consent changes. */
  readonly revision: number;
  /** Also false while the location is not shared. */
  readonly permissionGranted: boolean;
  /** Before the first check, and while the app is in the background. */
  readonly permissionChecking: boolean;
  readonly canAskAgain: boolean;
  /** Of the last uploaded fix. */
  readonly geography?: LocationGeography | null;
}

export const INITIAL_LOCATION: LocationSnapshot = {
  state: null,
  ready: false,
  hidden: true,
  busy: false,
  issue: null,
  revision: 0,
  permissionGranted: false,
  permissionChecking: true,
  canAskAgain: true,
};

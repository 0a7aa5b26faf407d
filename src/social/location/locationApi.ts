import { isRecord } from '../../core/http/envelope';
import { type Signal, socialRecord, socialWrite } from '../api/socialRequests';
import { isDistanceList } from '../api/socialShapes';

/** The server's view of the account's location sharing. */
export interface LocationState {
  /** The person has consented. */
  readonly enabled: boolean;
  readonly eligible: boolean;
  readonly consent_version: number;
  readonly sampled_at: string | null;
  readonly expires_at: string | null;
}

export interface LocationGeography {
  readonly country_code: string | null;
  readonly region: string | null;
  readonly city: string | null;
}

export interface LocationSample {
  readonly latitude: number;
  readonly longitude: number;
  readonly accuracy_m: number;
  readonly sampled_at: string;
  readonly geography?: LocationGeography;
}

export interface ProfileDistance {
  /** "available" or "hidden"; any other value counts as no distance. */
  readonly status: string;
  readonly approximate_km?: number;
  readonly less_than_km?: number;
  readonly expires_at?: string;
}

interface ProfileDistances {
  readonly items: readonly { readonly profile_id: string; readonly distance?: ProfileDistance }[];
}

export const locationApi = {
  state: (signal?: Signal) => socialRecord<LocationState>('/me/location', isRecord, signal),

  consent: (enabled: boolean, expectedVersion: number, key: string, signal?: Signal) =>
    socialWrite('/me/location/consent', { enabled, expected_version: expectedVersion }, key, {
      signal,
    }),

  upload: (sample: LocationSample, consentVersion: number, signal?: Signal) =>
    socialWrite('/me/location', { ...sample, consent_version: consentVersion }, null, {
      signal,
      background: true,
    }),

  distances: (profileIds: readonly string[], signal?: Signal) =>
    socialWrite<ProfileDistances>('/distances', { profile_ids: profileIds }, null, {
      signal,
      validate: isDistanceList,
      background: true,
    }),
};

/*
 * Keeps, for each account, whether it shares its location, a consent version and the last
 * position. Owners write through consent and upload, which both demand the current version, while
 * place sets a position without those checks. Readers go through positionOf, which treats an
 * expired sample as absent: kilometres returns the exact figure, and distance a rounded one after
 * the privacy checks.
 */
import type {
  LocationGeography,
  LocationSample,
  LocationState,
  ProfileDistance,
} from '../../../src/social/location/locationApi';
import { Failure } from '../../answers';
import { kilometresBetween, type Position } from './geography';
import type { Social } from './Social';

const SAMPLE_LIFE_MS = 3_600_000;

/**
 * The two times have different sources: for an upload, sampledAt is what the sender stated and
 * expiresAt is counted on the backend's clock. For a placed position expiresAt is Infinity.
 */
export interface KeptPosition extends Position {
  sampledAt: number;
  expiresAt: number;
  geography: LocationGeography | null;
}

interface Sharing {
  enabled: boolean;
  /**
   * Starts at 0 and rises with each accepted consent call, even one that repeats the present
   * choice.
   */
  version: number;
  sample: KeptPosition | null;
}

/** Who shares their location, and where they were last. Coordinates never leave the backend. */
export class Locations {
  private readonly sharings = new Map<string, Sharing>();

  constructor(private readonly social: Social) {}

  /**
   * Shows the stored sample even after it has expired, so expires_at can lie in the past. Both
   * times are null without a sample.
   */
  state(accountId: string): LocationState {
    const { enabled, version, sample } = this.sharingOf(accountId);
    return {
      enabled,
      eligible: this.social.eligibility(accountId).interact,
      consent_version: version,
      sampled_at: sample && this.social.clock.iso(sample.sampledAt),
      expires_at: sample && this.endOf(sample),
    };
  }

  consent(accountId: string, enabled: boolean, expectedVersion: number): void {
    const sharing = this.sharingOf(accountId);
    // Only switching on needs eligibility, so an account that may not interact can still withdraw
    // its consent.
    if (enabled) this.social.assertMayInteract(accountId);
    // Comes before the first change, so a refused call leaves everything as it was. Enabling with
    // version 0 makes it 1, and a second call that still says 0 fails.
    assertVersion(sharing, expectedVersion);
    sharing.enabled = enabled;
    sharing.version += 1;
    // Withdrawing forgets the position at once; consenting again does not bring it back.
    if (!enabled) sharing.sample = null;
  }

  upload(accountId: string, sample: LocationSample, consentVersion: number): void {
    const sharing = this.sharingOf(accountId);
    if (!sharing.enabled) throw new Failure('FORBIDDEN', 'The location is not shared.');
    this.social.assertMayInteract(accountId);
    // Refuses an upload that was prepared under an earlier consent, even if sharing has been
    // switched off and on again since.
    assertVersion(sharing, consentVersion);
    // Replaces the previous sample. Its hour runs from its arrival, however old the sample says it
    // is.
    sharing.sample = {
      latitude: sample.latitude,
      longitude: sample.longitude,
      sampledAt: Date.parse(sample.sampled_at),
      expiresAt: this.social.clock.now() + SAMPLE_LIFE_MS,
      geography: sample.geography ?? null,
    };
  }

  /** Puts somebody somewhere for good, with their consent; null takes the position away. */
  place(accountId: string, position: Position | null): void {
    const sharing = this.sharingOf(accountId);
    // The version rises only if sharing was off, so moving somebody who already shares does not
    // make the version held by a phone stale.
    if (!sharing.enabled) sharing.version += 1;
    sharing.enabled = true;
    // With null the sample is cleared, but sharing stays on.
    sharing.sample = position && {
      ...position,
      sampledAt: this.social.clock.now(),
      expiresAt: Number.POSITIVE_INFINITY,
      geography: null,
    };
  }

  /** Null without a sample that is still valid. */
  positionOf(accountId: string): KeptPosition | null {
    const { sample } = this.sharingOf(accountId);
    return sample && sample.expiresAt > this.social.clock.now() ? sample : null;
  }

  /** Exact, and regardless of privacy: for filters and orders, not for the wire. */
  kilometres(one: string, other: string): number | null {
    const [from, to] = [this.positionOf(one), this.positionOf(other)];
    return from && to ? kilometresBetween(from, to) : null;
  }

  /** What the viewer is told. */
  distance(viewer: string, other: string): ProfileDistance {
    const { profiles, relationships } = this.social;
    // Asked before any position is read, so a hidden location looks the same whether or not there
    // is a sample.
    if (profiles.of(other)?.hideLocation || relationships.isBlocked(viewer, other)) {
      return { status: 'hidden' };
    }
    const [from, to] = [this.positionOf(viewer), this.positionOf(other)];
    // One answer for several causes, so the viewer does not learn which side lacks a position or
    // whether the profile can be seen.
    if (!from || !to || !this.social.canSee(viewer, other)) return { status: 'unavailable' };
    const kilometres = kilometresBetween(from, to);
    // 0.4 km is told as less than 1, and 12.4 km as about 12. The answer lasts as long as the
    // sample that ends first.
    return {
      status: 'available',
      ...(kilometres < 1 ? { less_than_km: 1 } : { approximate_km: Math.round(kilometres) }),
      expires_at: this.endOf(from.expiresAt < to.expiresAt ? from : to),
    };
  }

  /** A position that lasts for good always has its whole hour ahead. */
  private endOf({ expiresAt }: KeptPosition): string {
    const { clock } = this.social;
    // The cap also turns an endless expiry into a finite time, as Infinity cannot be written as a
    // date.
    return clock.iso(Math.min(expiresAt, clock.now() + SAMPLE_LIFE_MS));
  }

  /**
   * Stores the default on first use, so that what callers change on the returned object is kept.
   */
  private sharingOf(accountId: string): Sharing {
    const sharing = this.sharings.get(accountId) ?? { enabled: false, version: 0, sample: null };
    this.sharings.set(accountId, sharing);
    return sharing;
  }
}

function assertVersion({ version }: Sharing, expected: number): void {
  if (version !== expected) throw new Failure('STALE_VERSION_CONFLICT', 'The consent has changed.');
}

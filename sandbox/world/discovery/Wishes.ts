import type {
  DiscoveryPreferences,
  PartnerSettings,
  SocialPreferencesRecord,
} from '../../../src/social/api/discoveryRecords';
import { Failure, invalid } from '../../answers';
import type { Social } from '../social/Social';

export interface StoredSettings {
  version: number;
  settings: PartnerSettings;
}

const ANYBODY: SocialPreferencesRecord = {
  version: 0,
  min_age: null,
  max_age: null,
  genders: [],
  countries: [],
  goals: [],
};

function assertVersion(stored: { version: number }, expected: number): void {
  if (stored.version !== expected) throw new Failure('STALE_VERSION_CONFLICT', 'It has changed.');
}

function assertOrdered(min: number | null | undefined, max: number | null | undefined): void {
  if (min && max && min > max) throw invalid('The ages are out of order.');
}

/** Whom each person wants to meet: the deck's own settings, and the preferences that bind both sides. */
export class Wishes {
  private readonly settings = new Map<string, StoredSettings>();
  private readonly preferences = new Map<string, SocialPreferencesRecord>();

  constructor(private readonly social: Social) {}

  settingsOf(accountId: string): StoredSettings {
    const { hideAge, hideLocation } = this.social.profiles.of(accountId) ?? {};
    const privacy = {
      ...(hideAge && { hide_age: true }),
      ...(hideLocation && { hide_location: true }),
    };
    return (
      this.settings.get(accountId) ?? {
        version: 0,
        settings: { filters: {}, sort: 'default', ...privacy },
      }
    );
  }

  /** Never NOT_FOUND: the app would take it for a loss of access and drop the draft. */
  saveSettings(accountId: string, settings: PartnerSettings, expectedVersion: number): void {
    const { profiles, places, regions, changes } = this.social;
    const { age_min, age_max, place_id, region } = settings.filters;
    const profile = profiles.of(accountId);
    if (!profile) throw invalid('There is no profile yet.');
    assertOrdered(age_min, age_max);
    if (place_id !== undefined && region) throw invalid('A place or a region, not both.');
    if (place_id !== undefined && !places.byId(place_id)) throw invalid('No such place.');
    if (region && !regions.isKnown(region)) throw invalid('No such region.');
    assertVersion(this.settingsOf(accountId), expectedVersion);

    this.settings.set(accountId, { version: expectedVersion + 1, settings });
    profile.hideAge = settings.hide_age === true;
    profile.hideLocation = settings.hide_location === true;
    changes.notify(accountId, null);
  }

  /** As a second phone would that saves the settings as they are. */
  moveVersion(accountId: string): void {
    const { settings, version } = this.settingsOf(accountId);
    this.saveSettings(accountId, settings, version);
  }

  preferencesOf(accountId: string): SocialPreferencesRecord {
    return this.preferences.get(accountId) ?? ANYBODY;
  }

  savePreferences(accountId: string, wanted: DiscoveryPreferences, expectedVersion: number): void {
    assertOrdered(wanted.min_age, wanted.max_age);
    assertVersion(this.preferencesOf(accountId), expectedVersion);
    this.preferences.set(accountId, { ...wanted, version: expectedVersion + 1 });
  }
}

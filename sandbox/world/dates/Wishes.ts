/*
 * Keeps the filters and sort order of each account in memory, and accepts a save only from a
 * caller who names the version it replaces.
 */
import {
  type DateFilters,
  type DateSettings,
  defaultDateSettings,
} from '../../../src/social/dates/dateSettings';
import { Failure, invalid } from '../../answers';
import { places } from '../social/places';
import { regions } from '../social/regions';

interface Saved {
  version: number;
  settings: DateSettings;
}

export function assertKnown({ place_id, region }: DateFilters): void {
  if (place_id !== undefined && !places.byId(place_id)) throw invalid('这个地点不存在。');
  if (region && !regions.isKnown(region)) throw invalid('这个地区不存在。');
}

/** Each account's filters and sort order. */
export class Wishes {
  private readonly saved = new Map<string, Saved>();

  of(accountId: string): Saved {
    // An account that never saved reads as version 0, without an entry being stored, so its first
    // save must expect 0 and gives 1.
    return this.saved.get(accountId) ?? { version: 0, settings: defaultDateSettings() };
  }

  /** Gives the new version. */
  save(accountId: string, settings: DateSettings, expectedVersion: number): number {
    assertKnown(settings.filters);
    if (this.of(accountId).version !== expectedVersion) {
      throw new Failure('STALE_VERSION_CONFLICT', '筛选设置已在别处更改。');
    }
    this.saved.set(accountId, { version: expectedVersion + 1, settings });
    return expectedVersion + 1;
  }
}

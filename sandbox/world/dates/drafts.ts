// Bodies of new dates, for samples and switches.
import type { NewDate } from '../../../src/social/dates/dateRecords';
import { dateActivityForTitle } from '../../../src/social/dates/dateSettings';
import type { Learnable } from '../people';
import { places } from '../social/places';
import { HOUR } from './policy';

/**
 * The keys are those of a draft, so the result can be spread into one. An unknown place throws at
 * once.
 */
export function venueAt(placeId: string, language: Learnable = 'zh') {
  const place = places.byId(placeId, language);
  if (!place) throw new Error(`There is no place called ${placeId}.`);
  return { venue: place.name, venue_latitude: place.latitude, venue_longitude: place.longitude };
}

/** Two hours over coffee, open to anybody, unless `given` says otherwise. */
export function draftOf(startAt: number, given: Partial<NewDate> = {}): NewDate {
  // Taken out of `given` first, because the activity follows from the title and the end from the
  // start: a start at 10:00 ends at 12:00.
  const { title = '咖啡', start_at = new Date(startAt).toISOString() } = given;
  // `given` comes last and so wins, even over the guest that a 2v2 draft is provided with.
  return {
    title,
    activity: dateActivityForTitle(title),
    format: '1v1',
    start_at,
    end_at: new Date(Date.parse(start_at) + 2 * HOUR).toISOString(),
    ...venueAt('vte-champa-cafe'),
    bill: 'split',
    required_gender: 'any',
    required_pair_gender: 'any',
    min_age: 18,
    max_age: 60,
    ...(given.format === '2v2' && { host_guest_gender: 'female', host_guest_age: 26 }),
    ...given,
  };
}

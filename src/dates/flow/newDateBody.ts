import type { Coordinates, GeocodedAddress } from '../../platform/locationTypes';
import { type DateDraft, draftBill } from '../../social/dates/dateDraft';
import type { NewDate } from '../../social/dates/dateRecords';
import { dateActivityForTitle } from '../../social/dates/dateSettings';

export function venuePointOf(draft: DateDraft): Coordinates | undefined {
  const { venueLatitude: latitude, venueLongitude: longitude } = draft;
  return latitude === undefined || longitude === undefined ? undefined : { latitude, longitude };
}

export function newDateBody(
  draft: DateDraft,
  times: Pick<NewDate, 'start_at' | 'end_at'>,
  address: GeocodedAddress | undefined,
): NewDate {
  const title = draft.activity.trim();
  const activity = dateActivityForTitle(title);
  const isDouble = draft.format === '2v2';
  return {
    title,
    format: draft.format,
    ...times,
    venue: draft.venue.trim(),
    // A checked draft has its point. Without one, null is sent, which the server refuses.
    venue_latitude: draft.venueLatitude ?? Number.NaN,
    venue_longitude: draft.venueLongitude ?? Number.NaN,
    ...(activity && { activity }),
    ...(address && {
      venue_geography: {
        country_code: address.isoCountryCode ?? null,
        region: address.region ?? null,
        city: address.city ?? null,
      },
    }),
    bill: draftBill(draft.bill),
    required_gender: isDouble ? 'any' : draft.requiredGender,
    required_pair_gender: isDouble ? draft.requiredPairGender : 'any',
    min_age: Number(draft.minAgeText),
    max_age: Number(draft.maxAgeText),
    ...(isDouble && {
      host_guest_gender: draft.guestGender,
      host_guest_age: Number(draft.guestAgeText),
    }),
  };
}

// Which open dates somebody is shown, and in what order.
import { dateInZone } from '../../../src/social/dates/dateDays';
import type { DatesDiscoveryPage } from '../../../src/social/dates/dateRecords';
import type { DateFilters, DateSettings } from '../../../src/social/dates/dateSettings';
import type { Order } from '../../paging';
import { kilometresBetween } from '../social/geography';
import { places } from '../social/places';
import { regions } from '../social/regions';
import type { Dates } from './Dates';
import type { MeetUp } from './date';
import { DAY } from './policy';
import { shownTraits } from './views';
import { assertKnown } from './Wishes';

/** For a date without a map point. A cursor is JSON, which has no infinity. */
const FARTHEST = Number.MAX_SAFE_INTEGER;

interface Found {
  dates: MeetUp[];
  order: Order<MeetUp>;
  locationStatus: DatesDiscoveryPage['location_status'];
}

export function search(dates: Dates, viewer: string, { filters, sort }: DateSettings): Found {
  assertKnown(filters);
  const { social } = dates.world;
  const now = dates.now();
  const position = social.locations.positionOf(viewer);
  const kilometresTo = ({ point }: MeetUp) =>
    position && point ? kilometresBetween(position, point) : FARTHEST;
  const orders: Record<DateSettings['sort'], Order<MeetUp>> = {
    upcoming: (date) => [date.startAt, date.id],
    newest: (date) => [-date.createdAt, date.id],
    nearest: (date) => [kilometresTo(date), date.startAt, date.id],
  };
  const order = orders[sort];
  const needsPosition = sort === 'nearest' || filters.max_distance_km !== undefined;
  if (needsPosition && !position) return { dates: [], order, locationStatus: 'unavailable' };

  const found = dates.all.filter(
    (date) =>
      date.status === 'open' &&
      date.startAt > now &&
      date.hostId !== viewer &&
      social.canSee(viewer, date.hostId) &&
      !social.relationships.isBlocked(viewer, date.hostId) &&
      kilometresTo(date) <= (filters.max_distance_km ?? FARTHEST) &&
      isOfKind(date, filters) &&
      isOnDay(date, filters, now) &&
      liesIn(date, filters) &&
      hasHost(dates, date, filters),
  );
  return { dates: found, order, locationStatus: needsPosition ? 'available' : 'not_required' };
}

function isOfKind(date: MeetUp, { format, activities, bills }: DateFilters): boolean {
  return (
    (!format || date.format === format) &&
    (!activities || (date.activity !== null && activities.includes(date.activity))) &&
    (!bills || bills.includes(date.bill))
  );
}

function isOnDay({ startAt, timeZone }: MeetUp, filters: DateFilters, now: number): boolean {
  const { when, date_from: from = '', date_to: to = '' } = filters;
  if (!when) return true;
  const day = dateInZone(startAt, timeZone);
  if (when === 'range') return from <= day && day <= to;
  const today = new Date(dateInZone(now, timeZone));
  const ahead = (Date.parse(day) - today.getTime()) / DAY;
  if (when !== 'weekend') return ahead === (when === 'today' ? 0 : 1);
  const untilSunday = (7 - today.getUTCDay()) % 7;
  return ahead === untilSunday || ahead === untilSunday - 1;
}

function liesIn({ point, countryCode }: MeetUp, { place_id, region }: DateFilters): boolean {
  const place = place_id === undefined ? undefined : places.byId(place_id);
  if (place && !(point && places.contains(place, point))) return false;
  if (!region) return true;
  const own = point && regions.at(point);
  return (
    region.country === (own?.country ?? countryCode) &&
    (!region.admin1 || region.admin1 === own?.admin1) &&
    (!region.city || region.city === own?.city)
  );
}

/** By what the list shows of the host: a filter must not give a hidden age away. */
function hasHost(dates: Dates, { hostId, hostGuest }: MeetUp, filters: DateFilters): boolean {
  const { age_min = 0, age_max, gender: wanted, pair_gender } = filters;
  const { gender, age } = shownTraits(dates, hostId);
  const ages = hostGuest ? [age, hostGuest.age] : [age];
  if (age_max && !ages.every((each) => each && each >= age_min && each <= age_max)) return false;
  if (!hostGuest) return !wanted || gender === wanted;
  const pairs = { twoMen: 'male male', twoWomen: 'female female', mixed: 'female male' };
  return !pair_gender || pairs[pair_gender] === [gender, hostGuest.gender].sort().join(' ');
}

// Who is recommended to whom, and in which order.
import { searchKey } from '../../../src/core/i18n/laoSpelling';
import type {
  DiscoveryListFilters,
  PartnerFilters,
  PartnerRegion,
  PartnerSettings,
  PartnerSort,
} from '../../../src/social/api/discoveryRecords';
import { ageIn, type Profile } from '../social/profile';
import type { Social } from '../social/Social';
import type { Wishes } from './Wishes';

/**
 * Null and undefined both leave that side of an age range open, so stored preferences and optional
 * filters can go through the same check.
 */
type Bound = number | null | undefined;

export class Matching {
  constructor(
    private readonly social: Social,
    private readonly wishes: Wishes,
  ) {}

  deck(viewer: Profile, { filters, sort = 'default' }: PartnerSettings): Profile[] {
    // The mutual check in candidates comes first; the deck's filters can only narrow it further,
    // never bring back someone whom either side's preferences exclude.
    const fitting = this.candidates(viewer).filter((other) =>
      this.fitsDeck(viewer, other, filters),
    );
    return sorted(fitting, (other) => this.rank(other, sort));
  }

  list(viewer: Profile, filters: DiscoveryListFilters): Profile[] {
    const fitting = this.candidates(viewer).filter((other) => this.fitsList(other, filters));
    // Nearest first. Someone whose distance is unknown is kept but ranked last, because
    // Number.MAX_VALUE is above any real distance.
    return sorted(
      fitting,
      (other) =>
        this.social.locations.kilometres(viewer.accountId, other.accountId) ?? Number.MAX_VALUE,
    );
  }

  private candidates(viewer: Profile): Profile[] {
    const { social } = this;
    const learns = social.accounts.byId(viewer.accountId)?.learns;
    // Preferences must hold both ways. If A accepts ages 20 to 30 and B is 25, B still drops out
    // when B's own wishes exclude A.
    return social.profiles.all.filter(
      (other) =>
        other !== viewer &&
        other.fields.languages.some((own) => own.is_native && own.language_code === learns) &&
        social.eligibility(other.accountId).discover &&
        !social.relationships.isBlocked(viewer.accountId, other.accountId) &&
        this.accepts(viewer, other) &&
        this.accepts(other, viewer),
    );
  }

  /**
   * The wishes come from the first profile and the facts from the second, so swapping the
   * arguments asks a different question.
   */
  private accepts({ accountId }: Profile, other: Profile): boolean {
    const { min_age, max_age, genders, countries, goals } = this.wishes.preferencesOf(accountId);
    const { gender, country_code, relationship_goals } = other.fields;
    // An empty list of wishes allows everyone. Otherwise one shared code is enough, and a null of
    // the other person's matches none of the wanted codes.
    const allows = (wanted: readonly string[], ...own: (string | null)[]) =>
      wanted.length === 0 || wanted.some((code) => own.includes(code));
    return (
      this.isAged(other, min_age, max_age) &&
      allows(genders, gender) &&
      allows(countries, country_code) &&
      allows(goals, ...relationship_goals)
    );
  }

  private isAged(profile: Profile, min: Bound, max: Bound): boolean {
    // An unknown age counts as 0, so it fails a minimum of 18 but passes when no minimum is set.
    const age = ageIn(profile, this.social.clock.now()) ?? 0;
    // Both ends are inclusive. Without a maximum the age is compared with itself, which holds for
    // whatever age it is.
    return age >= (min ?? 0) && age <= (max ?? age);
  }

  private fitsDeck(viewer: Profile, other: Profile, filters: PartnerFilters): boolean {
    const { locations, places } = this.social;
    const { age_min, age_max, gender, place_id, region, max_distance_km: reach } = filters;
    const place = place_id && places.byId(place_id);
    const position = locations.positionOf(other.accountId);
    // The gate's preview asks before the viewer has a position: no distance can be held against them.
    const limitsDistance = reach !== undefined && locations.positionOf(viewer.accountId) !== null;
    // Once a distance limit applies, an unknown distance fails it; a distance equal to the limit
    // passes.
    const kilometres = locations.kilometres(viewer.accountId, other.accountId);
    return (
      this.isAged(other, age_min, age_max) &&
      (!gender || other.fields.gender === gender) &&
      (!place || (position !== null && places.contains(place, position))) &&
      (!region || this.livesIn(other, region)) &&
      (!limitsDistance || (kilometres !== null && kilometres <= reach))
    );
  }

  /** By where the person is, else by the town that their profile names. */
  private livesIn(
    { accountId, fields }: Profile,
    { country, admin1, city }: PartnerRegion,
  ): boolean {
    const { locations, regions } = this.social;
    const position = locations.positionOf(accountId) ?? regions.city(fields.city ?? '')?.centre;
    // Only the country can fall back on the profile's own code. When no region is found, a filter
    // that names an admin1 or a city fails.
    const own = position && regions.at(position);
    return (
      (own?.country ?? fields.country_code) === country &&
      (!admin1 || own?.admin1 === admin1) &&
      (!city || own?.city === city)
    );
  }

  /**
   * The region here is typed text, not a record as in the deck: both sides go through searchKey,
   * and part of a name is enough.
   */
  private fitsList(other: Profile, filters: DiscoveryListFilters): boolean {
    const { age_min, age_max, gender, language, region } = filters;
    const { fields } = other;
    return (
      this.isAged(other, age_min, age_max) &&
      (!gender || fields.gender === gender) &&
      (!language || fields.languages.some(({ language_code }) => language_code === language)) &&
      (!region ||
        this.homeNames(other).some((name) => searchKey(name ?? '').includes(searchKey(region))))
    );
  }

  /** The profile's region and city, in every language that the catalogue has them in. */
  private homeNames({ fields }: Profile): (string | null | undefined)[] {
    const { regions } = this.social;
    const centre = regions.city(fields.city ?? '')?.centre;
    // The city's centre is looked up again as a region, which gives the ids under which the
    // catalogue holds the names. With no known city, only the profile's own two texts remain.
    const home = centre && regions.at(centre);
    const known = home ? [regions.byId(home.admin1), regions.byId(home.city)] : [];
    return [
      fields.region,
      fields.city,
      ...known.flatMap((item) => [item?.name, item?.name_zh, item?.name_lo]),
    ];
  }

  /**
   * Lower ranks come first, so larger-is-better values are negated: 12 followers give -12 and come
   * before 3 followers at -3. The default sort gives everyone 0 and so leaves the order alone.
   */
  private rank({ accountId, createdAt }: Profile, sort: PartnerSort): number {
    if (sort === 'online') return this.social.isOnline(accountId) ? 0 : 1;
    if (sort === 'popular') return -this.social.relationships.list(accountId, 'followers').length;
    return sort === 'new' ? -createdAt : 0;
  }
}

/** Lowest first; equals keep the order in which their profiles were made. */
function sorted(profiles: Profile[], rankOf: (profile: Profile) => number): Profile[] {
  // Each rank is worked out once, before sorting, and the first map makes a new array, so the
  // caller's list is not reordered. Keeping the order of equals relies on the sort being stable.
  return profiles
    .map((profile) => ({ profile, rank: rankOf(profile) }))
    .sort((one, other) => one.rank - other.rank)
    .map(({ profile }) => profile);
}

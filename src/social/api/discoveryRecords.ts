import { z } from 'zod';
import { maybeTexts } from '../../core/http/shapeParts';
import type { Gender, SocialPage, SocialProfileRecord } from './profileRecords';

/** Whom a person wants to meet. Null and an empty list mean anybody. */
export interface DiscoveryPreferences {
  readonly min_age: number | null;
  readonly max_age: number | null;
  readonly genders: readonly string[];
  readonly countries: readonly string[];
  readonly goals: readonly string[];
}

export interface SocialPreferencesRecord extends DiscoveryPreferences {
  readonly version: number;
}

export interface PartnerRegion {
  readonly country: string;
  readonly admin1?: string | undefined;
  /** Only together with `admin1`. */
  readonly city?: string | undefined;
}

/** An absent member restricts nothing. Members unknown to this version are sent back unchanged. */
export interface PartnerFilters {
  readonly age_min?: number;
  readonly age_max?: number;
  readonly gender?: Gender;
  /** Never together with `region`. */
  readonly place_id?: string;
  readonly region?: PartnerRegion;
  readonly max_distance_km?: number;
  readonly [further: string]: unknown;
}

export type PartnerSort = 'default' | 'online' | 'popular' | 'new';

export interface PartnerSettings {
  readonly filters: PartnerFilters;
  readonly sort?: PartnerSort;
  readonly hide_age?: boolean;
  readonly hide_location?: boolean;
  readonly [further: string]: unknown;
}

export interface PartnerSettingsRecord {
  /** Opaque: the next save sends it back as `expected_version`. */
  readonly version: unknown;
  readonly settings: PartnerSettings;
}

export const regionShape = z.object(maybeTexts('name', 'name_zh', 'name_lo'));

export interface PartnerRegionItem extends z.infer<typeof regionShape> {
  readonly id: string;
  readonly kind: 'country' | 'admin1' | 'city';
  readonly country_code: string;
}

export interface PartnerRegionPage {
  readonly items: readonly PartnerRegionItem[];
  readonly has_more: boolean;
  readonly next_offset: number | null;
}

/** What narrows the people list. A member that is not set is absent, never null. */
export interface DiscoveryListFilters {
  readonly age_min?: number;
  readonly age_max?: number;
  readonly region?: string;
  readonly language?: string;
  readonly gender?: string;
}

/** "single" is the partner deck, "list" the people list. */
export type DiscoveryMode = 'single' | 'list';

export type DiscoveryBody = { readonly cursor?: string } & (
  | { readonly mode: 'single'; readonly surface: 'partner' }
  | { readonly mode: 'list'; readonly filters: DiscoveryListFilters }
);

export interface DiscoveryPage extends SocialPage<SocialProfileRecord> {
  /** Names the server's recommendation run. */
  readonly recommendation_key: string;
}

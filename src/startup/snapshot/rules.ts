// What may be kept of an account for the next cold start, and what stored data must look like.
import { hashKey } from '@tanstack/react-query';
import { endsAccess } from '../../core/errors/appError';
import { isRecord } from '../../core/http/envelope';
import { MAIN_TABS, type MainTab } from './types';

export type QueryKey = readonly unknown[];

const SOCIAL_READS: ReadonlySet<unknown> = new Set([
  'profile',
  'feed',
  'my-posts',
  'profile-stat-posts',
  'profile-stat-following',
  'profile-stat-followers',
  'me',
  'verification',
  'capabilities',
  'relationship',
  'image',
  'partner-settings',
]);

const VIEWS = {
  'discovery-section': ['users', 'dates'],
  'profile-tab': ['all', 'photos', 'videos'],
  'profile-visibility': ['all', 'public', 'followers'],
} as const;

export type ViewName = keyof typeof VIEWS;
export type ViewValue<Name extends ViewName> = (typeof VIEWS)[Name][number];

export function isViewValue(name: string, value: unknown): boolean {
  return Object.hasOwn(VIEWS, name) && VIEWS[name as ViewName].some((known) => known === value);
}

export function isMainTab(tab: unknown): tab is MainTab {
  return MAIN_TABS.some((known) => known === tab);
}

/** Keys of learning data carry the account and the session's generation, as "account:3". */
function isOfSession(owner: unknown, account: string): boolean {
  return typeof owner === 'string' && owner.startsWith(`${account}:`);
}

/** Whether the data of a query key may be stored for an account. */
export function permitted([family, owner, part, kind]: QueryKey, account: string): boolean {
  switch (family) {
    case 'feature-access':
    case 'daily-sentence':
      return true;
    case 'learning':
      return isOfSession(owner, account) && part === 'today';
    case 'recent-course':
    case 'course-progress':
      return isOfSession(owner, account);
    case 'date-settings':
    case 'dates-discovery':
    case 'identity-account':
      return owner === account;
    case 'social':
      if (owner !== account) return false;
      return part === 'discovery' ? kind === 'single' : SOCIAL_READS.has(part);
    default:
      return false;
  }
}

export function chatListHash(account: string): string {
  return hashKey(['chat', account, 'list']);
}

/** Whether the list of a query key may keep its scroll position. */
export function permittedAnchor(key: QueryKey, account: string): boolean {
  return permitted(key, account) || hashKey(key) === chatListHash(account);
}

export interface PageItem {
  readonly id: string;
}

export interface PagedData {
  readonly pages: readonly { readonly items: readonly PageItem[] }[];
  readonly pageParams: readonly unknown[];
}

export const isDiscovery = ([family, , part]: QueryKey): boolean =>
  family === 'social' && part === 'discovery';

export const isImage = ([family, , part]: QueryKey): boolean =>
  family === 'social' && part === 'image';

export function isPaged([family, , part]: QueryKey): boolean {
  return (
    family === 'dates-discovery' ||
    (family === 'social' && (part === 'feed' || part === 'my-posts' || part === 'discovery'))
  );
}

function isPage(page: unknown): page is { readonly items: readonly PageItem[] } {
  return (
    isRecord(page) &&
    Array.isArray(page.items) &&
    page.items.every((item) => isRecord(item) && typeof item.id === 'string')
  );
}

export function isPagedData(data: unknown): data is PagedData {
  if (!isRecord(data)) return false;
  const { pages, pageParams } = data;
  return (
    Array.isArray(pages) &&
    pages.length > 0 &&
    Array.isArray(pageParams) &&
    pageParams.length === pages.length &&
    pages.every(isPage)
  );
}

function isDiscoveryPage(page: unknown): boolean {
  return (
    isRecord(page) &&
    typeof page.recommendation_key === 'string' &&
    isRecord(page.pagination) &&
    typeof page.pagination.has_more === 'boolean'
  );
}

/** Whether data is of the kind that screens expect under a permitted key. */
export function validData(key: QueryKey, data: unknown): boolean {
  const [family] = key;
  if (family === 'feature-access') return typeof data === 'boolean';
  if (family === 'recent-course') return typeof data === 'object';
  if (isImage(key)) return typeof data === 'string';
  if (isPaged(key)) {
    return isPagedData(data) && (!isDiscovery(key) || data.pages.every(isDiscoveryPage));
  }
  if (!isRecord(data)) return false;
  if (family !== 'date-settings') return true;
  const { settings, version } = data;
  return (
    isRecord(settings) &&
    isRecord(settings.filters) &&
    typeof settings.sort === 'string' &&
    typeof version === 'number'
  );
}

export interface ReadState {
  readonly queryKey: QueryKey;
  readonly state: { readonly data: unknown; readonly error: unknown };
}

/** Whether a read says that social data is closed to the account. */
export function denied({ queryKey, state: { data, error } }: ReadState): boolean {
  const [family, , part] = queryKey;
  if (family === 'feature-access') return part === 'community' && data === false;
  if (family !== 'social') return false;
  return (
    endsAccess(error) || (part === 'capabilities' && isRecord(data) && data.community === false)
  );
}

/**
 * A new process begins with session generation 0; restored data must be found under it. Lists keep
 * their place under the same key.
 */
export function restoredKey(key: QueryKey, account: string): QueryKey {
  const [family, owner, ...rest] = key;
  switch (family) {
    case 'learning':
    case 'recent-course':
    case 'course-progress':
      return [family, `${account}:0`, ...rest];
    case 'identity-account':
      return [family, owner, 0, ...rest.slice(1)];
    case 'dates-discovery':
      // Without the day and the position: by then there are others.
      return key.slice(0, 3);
    default:
      return key;
  }
}

/** Data that a first screen can draw. */
export function isScreenData([family]: QueryKey): boolean {
  return family === 'social' || family === 'daily-sentence' || family === 'learning';
}

/** The URLs of all images that a value names, at any depth. */
export function imageUrls(value: unknown): string[] {
  if (typeof value !== 'object' || value === null) return [];
  return Object.entries(value).flatMap(([name, member]) => {
    const own =
      name === 'image_urls' && isRecord(member)
        ? Object.values(member).filter((url) => typeof url === 'string' && url !== '')
        : [];
    return [...(own as string[]), ...imageUrls(member)];
  });
}

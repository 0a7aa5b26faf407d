import { readAppConfig } from '../config/appConfig';

const PUBLIC_IMAGE_PATH = '/api/v1/social/public-images/';

export type SocialImageVariant = 'original' | 'feed' | 'avatar';

export interface SocialImageItem {
  readonly image_urls?: Partial<Record<SocialImageVariant, string | null>> | null | undefined;
}

/** The URL of a social image. Plain paths stand for the local server and work outside production. */
export function publicSocialImageUrl(
  path: string,
  { isProduction, apiBaseUrl } = readAppConfig(),
): string | undefined {
  if (path.startsWith('https://')) return path;
  if (isProduction || !path.startsWith(PUBLIC_IMAGE_PATH)) return undefined;
  return apiBaseUrl.replace(/\/$/, '') + path;
}

/** The tail of a query key; whoever queries puts the account in front. */
export function socialImageQueryKey(imageUrl: string, version?: unknown): readonly unknown[] {
  return version === undefined ? ['image', imageUrl] : ['image', imageUrl, version];
}

export function socialImageUrl(
  item: SocialImageItem | null | undefined,
  variant: SocialImageVariant = 'original',
): string {
  const url = item?.image_urls?.[variant];
  return typeof url === 'string' ? url : '';
}

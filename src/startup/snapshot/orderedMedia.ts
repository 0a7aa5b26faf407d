import { hashKey } from '@tanstack/react-query';
import type { PublicImageRecord } from '../../core/images/publicImageCache';
import { publicSocialImageUrl } from '../../core/images/socialImages';
import type { ReadSnapshot } from './readRecord';
import { imageUrls, isDiscovery, isPagedData } from './rules';

/** The stored image files, those of the first discovery card in front. */
export function orderedMedia(
  account: string,
  { media, entries }: Pick<ReadSnapshot, 'media' | 'entries'>,
): PublicImageRecord[] {
  if (!Array.isArray(media)) return [];
  const deck = [...entries.values()].find(({ key }) => isDiscovery(key))?.data;
  const card = isPagedData(deck) ? deck.pages[0]?.items[0]?.id : undefined;
  const profile = entries.get(hashKey(['social', account, 'profile', card]))?.data;
  const urls = new Set(imageUrls(profile).map((path) => publicSocialImageUrl(path)));
  const isFirst = (record: Partial<PublicImageRecord> | null) => urls.has(record?.url);
  return [...media.filter(isFirst), ...media.filter((record) => !isFirst(record))];
}

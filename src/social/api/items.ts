import type { Removable, SocialPhoto, SocialProfileRecord } from './profileRecords';

/** The entries of a list that have not been removed, in their order. */
export function activeItems<Item extends Removable>(
  items: readonly Item[] | null | undefined,
): Item[] {
  return (items ?? []).filter((item) => item.deleted !== true && !item.deleted_at);
}

/** Lets an item change places with the one `delta` away; at an end, the very same list. */
export function moveItem<Item>(list: readonly Item[], index: number, delta: number) {
  const target = index + delta;
  if ([index, target].some((place) => place < 0 || place >= list.length)) return list;
  const moved = [...list];
  moved[index] = list[target] as Item;
  moved[target] = list[index] as Item;
  return moved;
}

export function primaryPhoto(
  profile: Pick<SocialProfileRecord, 'photos'> | null | undefined,
): SocialPhoto | undefined {
  return activeItems(profile?.photos).find((photo) => photo.position === 1);
}

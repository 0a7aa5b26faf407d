import type { FavoriteMutation } from './FavoriteMutation';
import { membershipApi } from './membershipApi';
import type { FavoriteState, TranslationHistoryItem } from './translationTypes';

export type WholeBookmark = Pick<TranslationHistoryItem, 'bookmarked' | 'bookmarkId'>;

/** Whether a translation is saved as a whole. Only the list of all bookmarks can tell. */
export async function readTranslationFavorite(requestId: string): Promise<FavoriteState> {
  let cursor: string | null = null;
  do {
    const page = await membershipApi.translationBookmarks(cursor);
    const found = page.items.find((item) => item.id === requestId && !item.bookmarkSide);
    if (found) return { id: found.bookmarkId, bookmarked: found.bookmarked };
    cursor = page.nextCursor;
  } while (cursor);
  return { id: null, bookmarked: false };
}

/** A bookmark is removed by its own id: without one there is nothing to press. */
export const canToggleFavorite = ({ bookmarked, bookmarkId }: WholeBookmark): boolean =>
  !bookmarked || Boolean(bookmarkId);

/** Saves or unsaves a whole translation, and gives its confirmed state. */
export async function toggleTranslationFavorite(
  favorites: FavoriteMutation,
  { id, bookmarked, bookmarkId }: WholeBookmark & { readonly id: string },
): Promise<WholeBookmark> {
  const result = await favorites.run(
    id,
    !bookmarked,
    () =>
      bookmarked && bookmarkId
        ? membershipApi.removeTranslationBookmark(bookmarkId)
        : membershipApi.addTranslationBookmark(id),
    () => readTranslationFavorite(id),
  );
  return { bookmarked: result.bookmarked, bookmarkId: result.bookmarked ? result.id : null };
}

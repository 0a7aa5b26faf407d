import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useAutomaticReadRecovery } from '../../core/query';
import { useController } from '../../core/state/useController';
import { onAppStateChange } from '../../platform/appState';
import { useCanSend } from '../../startup/auth/useAccountScope';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { learningApi } from '../data/learningApi';
import { useLearningScope } from '../data/useLearningScope';
import { BookmarkController } from './BookmarkController';

/** Without an initial value the bookmark is read whenever somebody comes to look at it. */
export function useBookmark(contentId: string, initial?: boolean): BookmarkController {
  const scope = useLearningScope();
  const [{ readError }, controller] = useController(
    () => new BookmarkController(scope, contentId, learningApi, initial),
    [scope.key, contentId, initial],
  );
  const reads = initial === undefined && scope.authenticated;
  useFocusEffect(
    useCallback(() => {
      if (!reads) return undefined;
      void controller.load();
      return onAppStateChange((phase) => {
        if (phase === 'active') void controller.load();
      });
    }, [controller, reads]),
  );
  useAutomaticReadRecovery(readError, controller.load, reads);
  return controller;
}

/** The `FavoriteButton` of an item. While the sign-in is being restored, a press tries that again. */
export function useFavorite(contentId: string) {
  const favorite = favoriteOf(useBookmark(contentId));
  const requestSignIn = useSignInRequest();
  if (useCanSend()) return favorite;
  return { ...favorite, selected: favorite.selected ?? false, onPress: requestSignIn };
}

/** What a `FavoriteButton` shows of a bookmark, and what its press does. */
export function favoriteOf(bookmark: BookmarkController) {
  const { value, desired, busy, error } = bookmark.state;
  return {
    selected: value,
    target: desired ?? undefined,
    busy,
    error: Boolean(error),
    uncertain: bookmark.uncertain,
    onPress: () => void (error ? bookmark.retry() : bookmark.toggle()),
  };
}

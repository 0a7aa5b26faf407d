import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useController } from '../../core/state/useController';
import { onAppStateChange } from '../../platform/appState';
import { learningApi } from '../data/learningApi';
import { useLearningScope } from '../data/useLearningScope';
import { BookmarkController } from './BookmarkController';

/** Without an initial value the bookmark is read whenever somebody comes to look at it. */
export function useBookmark(contentId: string, initial?: boolean): BookmarkController {
  const scope = useLearningScope();
  const [, controller] = useController(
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
  return controller;
}

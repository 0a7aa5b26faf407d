import { useEffect, useEffectEvent } from 'react';
import { useAutomaticReadRecovery } from '../../core/query';
import type { LessonProgressHandle } from '../../learning/progress/lessonProgress';

/**
 * A reading session that failed to start does not start again by itself. This tries as a failed
 * read would, and whenever the lesson begins to load.
 */
export function useStartRecovery(progress: LessonProgressHandle, loading: boolean): void {
  useAutomaticReadRecovery(progress.startFailure, progress.retry);
  const retryIfFailed = useEffectEvent(() => {
    if (progress.startFailure) void progress.retry();
  });
  useEffect(() => {
    if (loading) retryIfFailed();
  }, [loading]);
}

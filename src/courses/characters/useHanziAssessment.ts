import { useEffect } from 'react';
import { useAutomaticReadRecovery } from '../../core/query';
import { useController } from '../../core/state/useController';
import { useLearningScope } from '../../learning/data/useLearningScope';
import { useAccount } from '../../startup/auth/useAccountScope';
import { createHanziMarks, type HanziAssessmentHandle } from './hanziMarks';

export function useHanziAssessment(
  courseId: string | undefined,
  lessonId: string,
  revisionId: string,
): HanziAssessmentHandle {
  const scope = useLearningScope();
  const account = useAccount();
  const [state, { getSnapshot, reload, save }] = useController(
    () => createHanziMarks(scope, courseId && account ? { courseId, lessonId, revisionId } : null),
    [scope.key, courseId, lessonId, revisionId],
  );
  useAutomaticReadRecovery(state.readError, reload);
  // A call that failed with the token's renewal.
  useEffect(() => {
    if (scope.authenticated && getSnapshot().error) void reload();
  }, [scope.authenticated, getSnapshot, reload]);
  return { ...state, reload, save };
}

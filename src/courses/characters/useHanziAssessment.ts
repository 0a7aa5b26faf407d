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
  const [state, { reload, save }] = useController(
    () => createHanziMarks(scope, courseId && account ? { courseId, lessonId, revisionId } : null),
    [scope.key, courseId, lessonId, revisionId],
  );
  return { ...state, reload, save };
}

import { useEffect } from 'react';
import { useAutomaticReadRecovery } from '../../core/query';
import { useController } from '../../core/state/useController';
import { secureStorage } from '../../core/storage';
import { useLearningScope } from '../../learning/data/useLearningScope';
import { useAccount } from '../../startup/auth/useAccountScope';
import { useTapShield } from '../../ui/tapShield/useTapShield';
import { type AttemptManner, createAttempt } from './attempt';

export interface ExerciseProps {
  readonly exerciseId: string;
  readonly revisionId: string;
  readonly lessonId: string;
  readonly courseId?: string | undefined;
}

/** The manner is taken once for an exercise. A running attempt stays while a session is restored. */
export function useAttempt(exercise: ExerciseProps, manner: AttemptManner) {
  const { exerciseId, revisionId, lessonId, courseId } = exercise;
  const scope = useLearningScope();
  const account = useAccount();
  const [state, attempt] = useController(
    () =>
      createAttempt({
        ...manner,
        scope,
        account,
        exerciseId,
        tokens: secureStorage,
        context: courseId ? { courseId, lessonId, exerciseRevisionId: revisionId } : undefined,
      }),
    [scope.key, exerciseId, revisionId, lessonId, courseId],
  );
  useTapShield(state);
  useAutomaticReadRecovery(state.readError, attempt.reopen);
  useEffect(() => {
    if (scope.authenticated) void attempt.restoreIfFailed();
  }, [attempt, scope.authenticated]);
  return [state, attempt] as const;
}

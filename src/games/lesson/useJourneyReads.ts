import { useEffect, useEffectEvent, useState } from 'react';
import { useQuery, useQueryClient, useReadVisibility } from '../../core/query';
import { useCanSend } from '../../startup/auth/useAccountScope';
import type { GameAttempt } from '../api/attemptRecords';
import { isGameContentUnavailable, isOutsideGameScope } from '../api/gameFailures';
import { gameKeys } from '../api/gameKeys';
import type { GameKnowledgeItem } from '../api/knowledgeRecords';
import { learningGamesApi } from '../api/learningGamesApi';
import { type LessonRoute, shownAttempt } from './journeyRules';

/** What the journey reads, and which attempt it shows. */
export function useJourneyReads(
  account: string,
  route: LessonRoute,
  pickerOpen: boolean,
  writeError: unknown,
) {
  const { courseId, lessonId } = route;
  const client = useQueryClient();
  const visible = useReadVisibility();
  const canSend = useCanSend();
  const [attemptId, setAttemptId] = useState(route.attemptId || undefined);
  const [adopted, setAdopted] = useState<GameAttempt>();
  const [held, setHeld] = useState<unknown>(null);
  const lessonKey = gameKeys.lesson(account, courseId, lessonId);
  const attemptKey = gameKeys.attempt(account, attemptId);
  const coursesKey = gameKeys.everyStage(account);

  const preferences = useQuery({
    queryKey: gameKeys.preferences(account),
    queryFn: () => learningGamesApi.preferences(),
    enabled: canSend && !attemptId,
  });
  const lesson = useQuery({
    queryKey: lessonKey,
    queryFn: () => learningGamesApi.lesson(courseId, lessonId),
    staleTime: 30_000,
    enabled: canSend && (!attemptId || pickerOpen) && !held,
  });
  const stored = useQuery({
    queryKey: attemptKey,
    queryFn: () => learningGamesApi.attempt(attemptId ?? ''),
    enabled: canSend && visible && Boolean(attemptId) && !held,
    staleTime: adopted && adopted.id === attemptId ? Number.POSITIVE_INFINITY : 0,
    refetchOnWindowFocus: 'always',
    refetchOnReconnect: 'always',
  });

  const failures = [held, lesson.error, stored.error, writeError];
  const missing = failures.find(isGameContentUnavailable);
  const attempt = missing ? undefined : shownAttempt(adopted, stored.data);

  const forgetContent = useEffectEvent(() => {
    client.removeQueries({ queryKey: lessonKey, exact: true });
    client.removeQueries({ queryKey: attemptKey, exact: true });
    void client.invalidateQueries({ queryKey: coursesKey, refetchType: 'none' });
  });
  if (missing && !held) setHeld(missing);
  useEffect(() => {
    if (held) forgetContent();
  }, [held]);
  // Also an answer that arrives while the screen is hidden: kept, it would prevent the read on return.
  if (adopted && !visible) setAdopted(undefined);

  /** A replayed answer or a slow read may be older than what is known by now. */
  function remember(answer: GameAttempt) {
    client.setQueryData<GameAttempt>(gameKeys.attempt(account, answer.id), (known) =>
      known && known.version > answer.version ? known : answer,
    );
  }

  const refreshCourses = () => void client.invalidateQueries({ queryKey: coursesKey });

  return {
    visible,
    canSend,
    attemptId,
    attempt,
    preferences,
    lesson,
    stored,
    unavailable: Boolean(missing),
    outsideScope: failures.some(isOutsideGameScope),
    remember,
    refreshCourses,
    refreshLesson: () => client.invalidateQueries({ queryKey: lessonKey }),

    adopt(answer: GameAttempt) {
      remember(answer);
      setAdopted(answer);
      setAttemptId(answer.id);
    },

    async refreshKnowledge({ id, revisionId }: GameKnowledgeItem) {
      if (!attempt) return undefined;
      try {
        const fresh = await learningGamesApi.attempt(attempt.id);
        remember(fresh);
        return fresh.knowledge.find((item) => item.id === id && item.revisionId === revisionId);
      } catch (failure) {
        if (isGameContentUnavailable(failure)) setHeld(failure);
        throw failure;
      }
    },
  };
}

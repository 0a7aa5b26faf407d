import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { isNotFound } from '../../core/errors/outcome';
import { useQuery, useQueryClient } from '../../core/query';
import { useController } from '../../core/state/useController';
import { preferencesStorage } from '../../core/storage';
import { useAccountScope, useCanSend } from '../../startup/auth/useAccountScope';
import { hasActiveStage, JOB_POLL_MS } from '../jobs/jobRules';
import { membershipApi } from '../jobs/membershipApi';
import { translationKeys } from '../jobs/translationKeys';
import { useFavoriteMutation } from '../jobs/useFavoriteMutation';
import { useSharedPlayer } from '../speech/useSharedPlayer';
import { createTextSession } from './textSession';

/** The session of the text screen, fed by its four reads. */
export function useTextSession() {
  const scope = useAccountScope();
  const signedIn = useCanSend();
  const queries = useQueryClient();
  const favorites = useFavoriteMutation(scope.account);
  const [playback, player] = useSharedPlayer({ updateIntervalMs: 100 });
  const [state, session] = useController(
    () => createTextSession({ scope, queries, storage: preferencesStorage, favorites, player }),
    [scope, queries, favorites, player],
  );
  const { jobId, resumeOpen } = state;

  const rules = useQuery({
    queryKey: translationKeys.rules,
    queryFn: membershipApi.translationRules,
    enabled: signedIn,
  });
  const history = useQuery({
    queryKey: translationKeys.history(scope.account, 'professional'),
    queryFn: () => membershipApi.translationHistory(),
    enabled: signedIn,
    // Translations also get ready while nobody is here.
    staleTime: 0,
  });
  const activeJobs = useQuery({
    queryKey: translationKeys.activeJobs(scope.account, 'professional'),
    queryFn: () => membershipApi.activeTranslationJobs(),
    enabled: signedIn && jobId === null && resumeOpen,
    staleTime: 0,
  });
  const job = useQuery({
    queryKey: translationKeys.job(scope.account, jobId),
    queryFn: () => membershipApi.translationJob(jobId ?? ''),
    enabled: signedIn && jobId !== null,
    refetchInterval: (query) => hasActiveStage(query.state.data) && JOB_POLL_MS,
  });

  // An earlier visit's answer names a job that may have long been followed by others.
  const isFresh = activeJobs.isFetchedAfterMount && activeJobs.isSuccess;
  const activeJobId = isFresh ? activeJobs.data.items[0]?.jobId : undefined;
  const jobIsGone = isNotFound(job.error);
  useEffect(() => {
    if (activeJobId) session.adopt(activeJobId);
  }, [session, activeJobId]);
  useEffect(() => {
    if (history.data) session.takeHistory(history.data.items);
  }, [session, history.data]);
  useEffect(() => {
    if (jobIsGone) session.loseJob();
    else if (job.data) session.takeJob(job.data);
  }, [session, job.data, jobIsGone]);

  useFocusEffect(
    useCallback(() => {
      void queries.invalidateQueries({ queryKey: translationKeys.rules }, { cancelRefetch: false });
      return player.pause;
    }, [queries, player]),
  );

  return {
    account: scope.account,
    state,
    session,
    signedIn,
    rules,
    history,
    jobError: job.error,
    playback,
    player,
  };
}

export type TextScreenModel = ReturnType<typeof useTextSession>;

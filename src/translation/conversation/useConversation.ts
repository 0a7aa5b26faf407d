/*
 * Connects the conversation session to React: it runs the reads for rules, jobs and history,
 * merges them with the session's state into the pairs to draw, and hands each new answer back to
 * the session. Data goes round in a circle: a submission gets a job id, the job is polled, its
 * text makes the session invalidate the history, and the new history marks the submission as
 * listed. Coming back into focus refreshes what other screens may have changed, and leaving stops
 * the sound.
 */
import { useFocusEffect } from '@react-navigation/native';
import type { Query } from '@tanstack/react-query';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { useQueries, useQuery, useQueryClient, useReadVisibility } from '../../core/query';
import { useController } from '../../core/state/useController';
import { useAccountScope, useCanSend } from '../../startup/auth/useAccountScope';
import { JOB_POLL_MS, jobIsActive } from '../jobs/jobRules';
import { membershipApi } from '../jobs/membershipApi';
import { translationKeys } from '../jobs/translationKeys';
import type { TranslationJob } from '../jobs/translationTypes';
import { useFavoriteMutation } from '../jobs/useFavoriteMutation';
import { useHistoryPages } from '../jobs/useHistoryPages';
import { useSharedPlayer } from '../speech/useSharedPlayer';
import { buildPairs, type ConversationSubmission, lookUpJobs } from './conversationPairs';
import { createConversationSession } from './conversationSession';
import { readJob } from './readJob';
import { useConversationEntryReady } from './useConversationEntryReady';

/**
 * Defined once outside the hook, so that the combined list is not computed anew merely because the
 * function is a new one.
 */
const dataOf = (reads: { data: TranslationJob | undefined }[]) => reads.map(({ data }) => data);

/** What is known of the jobs: from the two lists, and from a read of its own for each tracked one. */
function useJobs(
  subject: string | null,
  submissions: readonly ConversationSubmission[],
  enabled: boolean,
) {
  const visible = useReadVisibility();
  const { data: recent, isFetchedAfterMount: isRead } = useQuery({
    queryKey: translationKeys.recentJobs(subject, 'conversation'),
    queryFn: () => membershipApi.recentTranslationJobs('conversation'),
    enabled,
    // Polls only while some job in the list is active; an idle list is not read on a timer.
    refetchInterval: ({ state }) => (state.data?.items.some(jobIsActive) ? JOB_POLL_MS : false),
  });
  const { data: active } = useQuery({
    queryKey: translationKeys.activeJobs(subject, 'conversation'),
    queryFn: () => membershipApi.activeTranslationJobs('conversation'),
    enabled,
  });
  const queries = useMemo(() => {
    // Submissions still without a job id drop out here.
    const tracked = [...submissions, ...(active?.items ?? [])].flatMap(({ jobId }) => jobId ?? []);
    // A job that was sent from here and is also in the active list gets one query, not two with
    // the same key.
    return [...new Set(tracked)].map((jobId) => ({
      queryKey: translationKeys.job(subject, jobId) as readonly unknown[],
      queryFn: () => readJob(jobId),
      enabled: enabled && visible,
      // Polling ends when the job has settled or its read has failed.
      refetchInterval: ({ state }: Query<TranslationJob>) =>
        !state.error && jobIsActive(state.data) && JOB_POLL_MS,
    }));
  }, [subject, submissions, active, enabled, visible]);
  const own = useQueries({ queries, combine: dataOf });
  // The first answer about a job wins, so the recent list goes before the active one, and both
  // before the job's own read.
  const jobs = useMemo(
    () => lookUpJobs(recent?.items ?? [], active?.items ?? [], own),
    [recent, active, own],
  );
  return { jobs, isRead };
}

/** The session of the conversation screen, its reads, and the pairs they come to. */
export function useConversation() {
  const scope = useAccountScope();
  const ready = useConversationEntryReady();
  const enabled = useCanSend() && ready;
  const queries = useQueryClient();
  const favorites = useFavoriteMutation(scope.account);
  const [playback, player] = useSharedPlayer({ releaseOnBackground: true });
  // A change of account or of the other dependencies makes a new session; drafts and submissions
  // survive in the account's store.
  const [state, session] = useController(
    () => createConversationSession({ scope, queries, favorites, player }),
    [scope, queries, favorites, player],
  );
  const { submissions, bookmarks, removedIds } = state;

  const rules = useQuery({
    queryKey: translationKeys.rules,
    queryFn: membershipApi.translationRules,
    enabled,
  });
  const { jobs, isRead } = useJobs(scope.account, submissions, enabled);
  // What an earlier visit has sent is shown by its job: the history would list it a second time.
  const [awaitsJobs] = useState(submissions.length > 0);
  const history = useHistoryPages(
    scope.account,
    'conversation',
    enabled && (isRead || !awaitsJobs),
  );
  // Until the screen is ready the list is empty, even if the cache already holds pages.
  const pages = ready ? history.data?.pages : undefined;
  const items = useMemo(() => pages?.flatMap((page) => page.items) ?? [], [pages]);
  // The same list from key to key: typing draws no pair again.
  const entries = useMemo(
    () => buildPairs({ history: items, submissions, jobs, bookmarks, removedIds }),
    [items, submissions, jobs, bookmarks, removedIds],
  );
  // Runs after drawing because it may update the store. It settles by itself, since each
  // submission is marked as listed only once.
  useEffect(() => {
    if (ready) session.takeReads(jobs, items);
  }, [session, ready, jobs, items]);

  const wasFocused = useRef(false);
  useFocusEffect(
    useCallback(() => {
      // The first focus with reading enabled only sets the mark, as the queries are read then
      // anyway. Later ones refresh.
      if (enabled && wasFocused.current) session.refresh();
      wasFocused.current ||= enabled;
      // Runs when the screen loses focus, and also when one of the dependencies changes.
      return player.release;
    }, [enabled, session, player]),
  );

  return { state, session, ready, enabled, rules, history, entries, playback };
}

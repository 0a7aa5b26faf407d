/*
 * Joins route, account, server reads and the explanation session, and turns them into the props of
 * `WordExplanationView`. In `useExplanation` data runs in a circle: the session's `jobId` decides
 * which job is read, and effects hand each answer back to the session, which moves on to its next
 * phase. The phase is then adjusted to `shown`, since pending reads or a missing service can
 * overrule it. The screen component derives the feedback text, the audio and the report dialog
 * from that.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { toReadMessage } from '../../core/errors/messages';
import { useI18n } from '../../core/i18n/context';
import { type LanguageCode, oppositeLanguage } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import { useQuery, useQueryClient } from '../../core/query';
import { useController } from '../../core/state/useController';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useRouteParams, useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { useAccountScope, useCanSend } from '../../startup/auth/useAccountScope';
import { useFavoriteMutation } from '../../translation/jobs/useFavoriteMutation';
import { useCopy } from '../../ui/copy/useCopy';
import { useFeedback } from '../../ui/feedback';
import { errorText } from '../../ui/member/errorText';
import { explanationKeys, isJobActive } from './explanationRecords';
import { createExplanationSession, type ExplanationFailure } from './explanationSession';
import { ReportDialog } from './ReportDialog';
import { useWordExplanationAudio } from './useWordExplanationAudio';
import type { ExplanationViewState } from './viewProps';
import { WordExplanationView } from './WordExplanationView';
import { wordExplanationApi as api } from './wordExplanationApi';

const JOB_POLL_MS = 2000;

/**
 * A failed job gets one fixed text, as its failure isn't an error from a request. Failed reads and
 * other failed actions are worded by separate helpers.
 */
function failureText(failure: ExplanationFailure, language: LanguageCode): string {
  const { text } = textsFor(language);
  if (failure.of === 'job') return text('生成失败，请重试', 'ສ້າງບໍ່ສຳເລັດ ລອງໃໝ່');
  return failure.of === 'read'
    ? toReadMessage(failure.error, language)
    : errorText(failure.error, text);
}

/** The session, fed by the screen's three reads. */
function useExplanation(language: LanguageCode) {
  const { explanationId, jobId: routeJobId } = useRouteParams('WordExplanation');
  const scope = useAccountScope();
  const signedIn = useCanSend();
  const queries = useQueryClient();
  const favorites = useFavoriteMutation(scope.account);
  // The first direction runs from the other language to the interface language: a Chinese
  // interface starts with Lao as source. It is left out of the list below because it is only a
  // starting value; a change of interface language is no reason to lose the session and its draft.
  const sourceLanguage = oppositeLanguage(language);
  const [state, session] = useController(
    () => createExplanationSession({ scope, queries, favorites, sourceLanguage }),
    [scope, queries, favorites],
  );

  const configuration = useQuery({
    queryKey: explanationKeys.configuration(scope.account),
    queryFn: api.configuration,
    enabled: signedIn,
  });
  const saved = useQuery({
    queryKey: explanationKeys.explanation(scope.account, explanationId),
    // The empty string only satisfies the type. `enabled` holds the query back until there is an
    // id, and the job read below works the same way.
    queryFn: () => api.get(explanationId ?? ''),
    enabled: signedIn && Boolean(explanationId),
  });
  // Follows the session's job, whether it came from the route or from submitting here.
  const job = useQuery({
    queryKey: explanationKeys.job(scope.account, state.jobId),
    queryFn: () => api.job(state.jobId ?? ''),
    enabled: signedIn && state.jobId !== null,
    // Polls every 2000 ms while the job is active; false ends it once the job has settled.
    refetchInterval: (query) => isJobActive(query.state.data) && JOB_POLL_MS,
  });

  // Opened without an explanation or a job, the screen may take up unsent text. With either of
  // them that text would compete with the one about to be loaded.
  const isNew = !explanationId && !routeJobId;
  useEffect(() => {
    if (isNew) session.takeUnsent();
  }, [session, isNew]);
  // Not again for another account's session: the job is not theirs.
  const follow = useEffectEvent((jobId: string) => session.follow(jobId));
  useEffect(() => {
    if (routeJobId) follow(routeJobId);
  }, [routeJobId]);
  // `session` is a dependency, so a newly made session also receives data that has already been
  // read.
  useEffect(() => {
    if (saved.data) session.takeSaved(saved.data);
  }, [session, saved.data]);
  useEffect(() => {
    if (job.data) session.takeJob(job.data);
  }, [session, job.data]);
  useEffect(() => {
    if (job.error) session.takeJobError(job.error);
  }, [session, job.error]);

  // Once an explanation has been read, a later failed refresh no longer counts, and what is on
  // screen stays.
  const savedError = saved.data ? null : saved.error;
  // Until it is there the input rests: what is typed would be lost to it.
  const awaitsText =
    (Boolean(explanationId) && saved.isPending) || (state.jobId !== null && !job.data);
  // Only 'input' and 'error' can be overruled; a result already shown stays even if the service
  // becomes unavailable. Loading goes first: with an `explanationId` whose read is pending,
  // 'input' becomes 'loading'. If that read fails it is no longer pending, and `savedError` makes
  // it 'unavailable'. The configuration must say false outright; while it is unread, the input
  // stays visible.
  let shown: ExplanationViewState = state.phase;
  if (state.phase === 'input' || state.phase === 'error') {
    if (awaitsText) shown = 'loading';
    else if (!scope.account || configuration.data?.available === false || savedError) {
      shown = 'unavailable';
    }
  }
  return {
    scope,
    signedIn,
    state,
    session,
    configuration,
    job: job.data,
    savedError,
    shown,
    waiting: configuration.isPending || awaitsText,
  };
}

export function WordExplanationScreen() {
  const { lang } = useI18n();
  const { text } = textsFor(lang);
  const navigation = useSocialNavigation();
  const goBack = useGoBack();
  const toasts = useFeedback();
  const copy = useCopy();
  const { scope, signedIn, state, session, configuration, job, savedError, shown, waiting } =
    useExplanation(lang);
  const [reporting, setReporting] = useState(false);
  // Null in every other phase, so the audio hook has nothing to play and the report dialog is
  // unmounted.
  const result = shown === 'result' ? state.result : null;
  const audio = useWordExplanationAudio(scope.account, result, lang);

  const limit = configuration.data?.maxInputCodepoints;
  // Stricter than the test for 'unavailable': here the configuration must have said true. Until it
  // has been read, text can be typed but not submitted.
  const canSubmit = signedIn && !configuration.isError && configuration.data?.available === true;
  let feedback: string | undefined;
  // The first match wins: a failed read of the saved explanation, then the session's own failure,
  // then the configuration.
  if (savedError) feedback = toReadMessage(savedError, lang);
  else if (state.phase === 'error' && state.failure) feedback = failureText(state.failure, lang);
  else if (configuration.isError) {
    feedback = text('暂时无法读取词句详解配置', 'ຍັງໂຫຼດການຕັ້ງຄ່າບໍ່ໄດ້');
  }

  // `onSubmit` checks `canSubmit` itself as well, so it holds even if the view calls it while the
  // button is disabled. A rejected cancel is caught here and becomes a toast. The dialog's key
  // changes with account scope or result, which mounts a fresh one that looks up the text kept for
  // that pair.
  return (
    <>
      <WordExplanationView
        language={lang}
        sourceLanguage={state.sourceLanguage}
        draft={state.draft}
        inputLimit={limit}
        canSubmit={canSubmit}
        state={shown}
        jobStatus={job?.status}
        jobAttempt={job?.attempt}
        result={result}
        saved={Boolean(result?.bookmarkId)}
        saving={state.saving}
        waiting={waiting}
        feedback={feedback}
        audioState={audio.state}
        audioError={audio.error}
        onPlay={audio.play}
        onBack={goBack}
        onSwap={session.swap}
        onDraft={session.setDraft}
        onSubmit={() => canSubmit && session.submit(limit ?? 0)}
        onEdit={session.edit}
        onCopy={(value) => copy(value, { failed: text('复制失败', 'ຄັດລອກບໍ່ສຳເລັດ') })}
        onFavorite={session.toggleFavorite}
        onReport={() => setReporting(true)}
        onCancel={() => session.cancel().catch((error) => toasts.error(errorText(error, text)))}
        onOpenFavorites={() => navigation.navigate('WordExplanationFavorites')}
        onOpenHistory={() => navigation.navigate('WordExplanationHistory')}
      />
      {result && (
        <ReportDialog
          key={`${scope.key} ${result.id}`}
          explanationId={result.id}
          open={reporting}
          onClose={() => setReporting(false)}
        />
      )}
    </>
  );
}

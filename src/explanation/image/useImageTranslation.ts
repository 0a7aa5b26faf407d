import { useEffect } from 'react';
import { isNotFound } from '../../core/errors/outcome';
import { imageAudioPending, imageJobActive } from '../../core/images/imageUpload';
import { useQuery, useQueryClient } from '../../core/query';
import { useController } from '../../core/state/useController';
import { useAccountScope, useCanSend } from '../../startup/auth/useAccountScope';
import { type ImageFlowOptions, openImageFlow } from './imageFlow';
import { type ImageTranslationJob, imageKeys } from './imageRecords';
import { imageTranslationApi as api } from './imageTranslationApi';
import {
  discardPhoto,
  pickTranslationImage,
  readMaskedImage,
  reopenTranslationImage,
} from './translationPhotos';

const JOB_POLL_MS = 2000;
const RECORD_POLL_MS = 2500;

const photos = {
  pick: pickTranslationImage,
  read: readMaskedImage,
  reopen: reopenTranslationImage,
  discard: discardPhoto,
};

const isChanging = (job: ImageTranslationJob | undefined) =>
  !!job && (imageJobActive(job) || (job.status === 'succeeded' && imageAudioPending(job)));

/** The flow, fed by its three reads. `options` count only at its start. */
export function useImageTranslation(options: ImageFlowOptions) {
  const scope = useAccountScope();
  const signedIn = useCanSend();
  const queries = useQueryClient();
  const [state, flow] = useController(
    () => openImageFlow({ scope, queries, photos }, options),
    [scope, queries],
  );
  const keys = imageKeys(scope.key);
  const { jobId } = state;

  const rules = useQuery({
    queryKey: keys.rules,
    queryFn: ({ signal }) => api.rules(signal),
    enabled: signedIn,
  });
  const job = useQuery({
    queryKey: keys.job(jobId),
    queryFn: ({ signal }) => api.job(jobId ?? '', signal),
    enabled: signedIn && jobId !== null,
    refetchInterval: (query) => isChanging(query.state.data) && JOB_POLL_MS,
  });
  const resultId = state.resultId ?? job.data?.result_id ?? null;
  const record = useQuery({
    queryKey: keys.result(resultId),
    queryFn: ({ signal }) => api.result(resultId ?? '', signal),
    enabled: signedIn && resultId !== null,
    staleTime: 0,
    refetchInterval: ({ state: { data } }) => !!data && imageAudioPending(data) && RECORD_POLL_MS,
  });

  const gone = isNotFound(job.error) || isNotFound(record.error);
  const result = gone ? undefined : record.data;
  const hasResult = result !== undefined;
  useEffect(() => {
    if (job.data) flow.takeJob(job.data);
  }, [flow, job.data]);
  useEffect(() => {
    if (job.data && result) flow.takeSpeech(job.data, result);
  }, [flow, job.data, result]);
  useEffect(() => {
    if (hasResult) flow.takeResult();
  }, [flow, hasResult]);
  useEffect(() => {
    if (gone && !state.working) flow.takeGone();
  }, [flow, gone, state.working]);

  async function refresh(): Promise<void> {
    flow.clearError();
    if (!scope.canSend()) return;
    await Promise.all([rules.refetch(), jobId && job.refetch(), resultId && record.refetch()]);
  }

  return {
    flow,
    state,
    owner: scope.key,
    rules,
    job: job.data,
    result,
    gone,
    refresh,
    busy: state.working || !state.hydrated,
    requestError: state.error ?? job.error ?? record.error,
    detailLoading: (resultId !== null && !record.data) || (jobId !== null && !job.data),
  };
}

import { useEffect, useEffectEvent } from 'react';
import { imageJobActive } from '../../core/images/imageUpload';
import { useInfiniteQuery, useRefreshOnReturn } from '../../core/query';
import { useCanSend } from '../../startup/auth/useAccountScope';
import { imageKeys } from './imageRecords';
import { imageTranslationApi as api } from './imageTranslationApi';

const JOBS_POLL_MS = 2500;
const FIRST_PAGE = null as string | null;

export function useImageHistory(owner: string) {
  const enabled = useCanSend();
  const keys = imageKeys(owner);
  const history = useInfiniteQuery({
    queryKey: keys.history,
    queryFn: ({ pageParam, signal }) => api.history(pageParam, signal),
    initialPageParam: FIRST_PAGE,
    getNextPageParam: (last) => last.next_cursor,
    enabled,
  });
  const jobs = useInfiniteQuery({
    queryKey: keys.jobs,
    queryFn: ({ pageParam, signal }) => api.jobs(pageParam, signal),
    initialPageParam: FIRST_PAGE,
    getNextPageParam: (last) => last.next_cursor,
    enabled,
    refetchInterval: ({ state: { data } }) =>
      Boolean(data?.pages.some(({ items }) => items.some(imageJobActive))) && JOBS_POLL_MS,
  });
  useRefreshOnReturn(history, enabled);
  useRefreshOnReturn(jobs, enabled);

  const allJobs = jobs.data?.pages.flatMap(({ items }) => items) ?? [];
  const succeeded = allJobs.flatMap((job) => (job.status === 'succeeded' ? job.job_id : [])).join();
  const rereadHistory = useEffectEvent(() => enabled && history.refetch());
  useEffect(() => {
    if (succeeded) void rereadHistory();
  }, [succeeded]);

  return {
    history,
    jobs,
    finished: history.data?.pages.flatMap(({ items }) => items) ?? [],
    unfinished: allJobs.filter(({ status }) => status !== 'succeeded'),
    refresh(): void {
      if (enabled) void Promise.all([history.refetch(), jobs.refetch()]);
    },
  };
}

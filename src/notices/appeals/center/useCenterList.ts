import { useInfiniteQuery } from '../../../core/query';
import { appealApi } from '../appealApi';
import { useReadingRules } from '../appealReads';
import type { AppealPage } from '../appealRecords';
import type { CenterRecord } from './centerRows';

export type CenterTab = 'decisions' | 'appeals' | 'notices';

export function useCenterList(tab: CenterTab) {
  const { enabled, options } = useReadingRules(tab);
  const query = useInfiniteQuery({
    ...options,
    initialPageParam: undefined as string | undefined,
    queryFn: ({ pageParam, signal }): Promise<AppealPage<CenterRecord>> =>
      appealApi[tab](pageParam, signal),
    getNextPageParam: (page) => page.next_cursor ?? undefined,
  });
  return {
    /** Null until they were read. */
    records: query.data?.pages.flatMap(({ items }) => items) ?? null,
    error: query.error,
    readsMore: query.isFetchingNextPage,
    offersMore: query.hasNextPage && !query.isFetchingNextPage && !query.isError,
    readMore: () => void query.fetchNextPage(),
    refresh() {
      // Unlike the read itself, `refetch` does not ask whether it may run.
      if (enabled) void query.refetch();
    },
  };
}

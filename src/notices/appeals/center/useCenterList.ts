import { useInfiniteQuery } from '../../../core/query';
import { appealApi } from '../appealApi';
import { useReadingRules } from '../appealReads';
import type { AppealPage } from '../appealRecords';
import type { CenterRecord } from './centerRows';

export type CenterTab = 'decisions' | 'appeals' | 'notices';

export function useCenterList(tab: CenterTab) {
  const { owner, enabled, options } = useReadingRules(tab);
  const query = useInfiniteQuery({
    ...options,
    initialPageParam: undefined as string | undefined,
    queryFn: async ({ pageParam, signal }) => {
      const page: AppealPage<CenterRecord> = await appealApi[tab](pageParam, signal);
      return { owner, tab, page };
    },
    getNextPageParam: ({ page }) => page.next_cursor ?? undefined,
  });
  const pages = enabled ? query.data?.pages : undefined;
  const usable = pages?.every((each) => each.owner === owner && each.tab === tab);
  return {
    /** Null while there is nothing to show. */
    records: pages && usable ? pages.flatMap(({ page }) => page.items) : null,
    error: enabled ? query.error : null,
    readsMore: query.isFetchingNextPage,
    offersMore: query.hasNextPage && !query.isFetchingNextPage && !query.isError,
    readMore: () => void query.fetchNextPage(),
    refresh() {
      // Unlike the read itself, `refetch` does not ask whether it may run.
      if (enabled) void query.refetch();
    },
  };
}

import { useInfiniteQuery } from '../../core/query';
import { membershipApi } from './membershipApi';
import { translationKeys } from './translationKeys';
import type { TranslationSurface } from './translationTypes';

/** A surface's history, newest first, read again whenever it comes into use. */
export function useHistoryPages(
  subject: string | null,
  surface: TranslationSurface,
  enabled: boolean,
) {
  return useInfiniteQuery({
    queryKey: translationKeys.history(subject, surface),
    queryFn: ({ pageParam }) => membershipApi.translationHistory(pageParam, surface),
    initialPageParam: null as string | null,
    getNextPageParam: (page) => page.nextCursor || undefined,
    staleTime: 0,
    enabled,
  });
}

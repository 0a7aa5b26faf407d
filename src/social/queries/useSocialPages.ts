import { useMemo } from 'react';
import { useInfiniteQuery } from '../../core/query';
import type { SocialPage } from '../api/profileRecords';
import { joinedItems, keepsContent, nextSocialCursor } from './socialKeys';
import { type SocialReadExtra, useSocialRead } from './useSocialRead';
import { useSocialRefresh } from './useSocialRefresh';

/** A list read by cursor. `items` is withheld like a single read's `data`; the raw pages never are. */
export function useSocialPages<Page extends SocialPage<unknown>>(
  tail: readonly unknown[],
  read: (cursor: string | undefined, signal: AbortSignal) => Promise<Page>,
  enabled = true,
  keep = false,
  extra?: SocialReadExtra,
) {
  const { options, active, isFresh, isShown, assertReady } = useSocialRead(
    tail,
    enabled,
    keep,
    extra,
  );
  const query = useInfiniteQuery({
    ...options,
    initialPageParam: null as string | null,
    getNextPageParam: (page: Page) => nextSocialCursor(page),
    queryFn: ({ pageParam, signal }) => {
      assertReady();
      return read(pageParam ?? undefined, signal);
    },
  });
  useSocialRefresh(options.queryKey, query.refetch, active, isFresh);

  const pages = isShown && keepsContent(query.error) ? query.data?.pages : undefined;
  const items = useMemo(() => joinedItems<Page['items'][number]>(pages ?? []), [pages]);
  return { ...query, items };
}

import type { UseQueryResult } from '@tanstack/react-query';
import { useQuery } from '../../core/query';
import { keepsContent } from './socialKeys';
import { type SocialReadExtra, useSocialRead } from './useSocialRead';
import { useSocialRefresh } from './useSocialRefresh';

type Read<Data> = (signal: AbortSignal) => Promise<Data>;

/** Whatever the status says, `data` may be withheld. */
export type SocialQuery<Data> = Omit<UseQueryResult<Data>, 'data'> & {
  readonly data: Data | undefined;
};

/** Such a read draws its screen again for nothing else, not even when the screen is covered. */
export const DATA_AND_ERROR: SocialReadExtra = { notifyOnChangeProps: ['data', 'error'] };
export const DATA_ERROR_AND_STATUS: SocialReadExtra = {
  notifyOnChangeProps: ['data', 'error', 'status'],
};

/** One read below ["social", account]. With `keep`, any kind is cached across navigation. */
export function useSocialQuery<Data>(
  tail: readonly unknown[],
  read: Read<Data>,
  enabled = true,
  keep = false,
  extra?: SocialReadExtra,
): SocialQuery<Data> {
  const { options, active, isFresh, isShown, assertReady } = useSocialRead(
    tail,
    enabled,
    keep,
    extra,
  );
  const query = useQuery({
    ...options,
    queryFn: ({ signal }) => {
      assertReady();
      return read(signal);
    },
  });
  useSocialRefresh(options.queryKey, query.refetch, active, isFresh);
  return isShown && keepsContent(query.error) ? query : { ...query, data: undefined };
}

export function useSocialData<Data>(
  tail: readonly unknown[],
  read: Read<Data>,
  enabled = true,
): Data | undefined {
  return useSocialQuery(tail, read, enabled, false, DATA_AND_ERROR).data;
}

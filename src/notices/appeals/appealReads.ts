// What moderation says about somebody is read afresh for each showing, for its owner alone, and is
// kept no longer than it is on a screen.
import { useQuery } from '../../core/query';
import { useAccount, useCanSend } from '../../startup/auth/useAccountScope';
import { appealApi } from './appealApi';
import type { AppealCase } from './appealRecords';

export const appealsKey = (owner: string | null) => ['trust-appeals', owner] as const;

/** The rules of every appeal read. A null in the key is an id that the route did not give. */
export function useReadingRules(...key: readonly (string | null)[]) {
  const owner = useAccount();
  const enabled = useCanSend() && owner !== null && !key.includes(null);
  const queryKey = [...appealsKey(owner), ...key];
  return { owner, enabled, options: { queryKey, enabled, retry: false, staleTime: 0, gcTime: 0 } };
}

interface PrivateRead<Value> {
  readonly account: string | null;
  readonly enabled: boolean;
  readonly query: {
    readonly data: Value | undefined;
    readonly error: unknown;
    /** Also while the read may not run. */
    readonly isPending: boolean;
    readonly isError: boolean;
    readonly refetch: () => Promise<unknown>;
  };
}

export function usePrivateRead<Value>(
  name: 'decision' | 'decision-view' | 'detail',
  id: string | null,
  read: (id: string, signal: AbortSignal) => Promise<Value>,
): PrivateRead<Value> {
  const { owner, enabled, options } = useReadingRules(name, id);
  const { data, error, isPending, isError, refetch } = useQuery({
    ...options,
    queryFn: async ({ signal }) => ({ owner, value: await read(id ?? '', signal) }),
  });
  return {
    account: owner,
    enabled,
    query: {
      data: enabled && data?.owner === owner ? data.value : undefined,
      error,
      isPending: !enabled || isPending,
      isError: enabled && isError,
      refetch,
    },
  };
}

export const usePrivateAppeal = (appealId: string | null): PrivateRead<AppealCase> =>
  usePrivateRead('detail', appealId, appealApi.detail);

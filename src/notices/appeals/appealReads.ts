// What moderation says about somebody is read afresh for each showing, for its owner alone, and is
// kept no longer than it is on a screen.
import { useQuery } from '../../core/query';
import { useAccount, useCanSend } from '../../startup/auth/useAccountScope';
import { appealApi } from './appealApi';

export const appealsKey = (owner: string | null) => ['trust-appeals', owner] as const;

/** The rules of every appeal read. A null in the key is an id that the route did not give. */
export function useReadingRules(...key: readonly (string | null)[]) {
  const owner = useAccount();
  const enabled = useCanSend() && owner !== null && !key.includes(null);
  const queryKey = [...appealsKey(owner), ...key];
  return { owner, enabled, options: { queryKey, enabled, retry: false, staleTime: 0, gcTime: 0 } };
}

export function usePrivateRead<Value>(
  name: 'decision' | 'decision-view' | 'detail',
  id: string | null,
  read: (id: string, signal: AbortSignal) => Promise<Value>,
) {
  const { owner, enabled, options } = useReadingRules(name, id);
  const query = useQuery({ ...options, queryFn: ({ signal }) => read(id ?? '', signal) });
  return { account: owner, enabled, query };
}

export const usePrivateAppeal = (appealId: string | null) =>
  usePrivateRead('detail', appealId, appealApi.detail);

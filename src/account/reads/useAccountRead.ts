// The small records that the account screens show. Their keys hold the account and the session, so
// that no answer is ever shown to somebody else, and they grow old only when something tells so.

import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { NetworkError } from '../../core/errors/appError';
import { useQuery, useQueryClient } from '../../core/query';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { useAuth } from '../../startup/auth/AuthContext';
import { useAccount } from '../../startup/auth/useAccountScope';
import { type AccountReadKind, accountReadKey, accountReadsKey } from './accountReadKey';

/** A read without a network never begins, and so never fails: this says why there is nothing. */
export const OFFLINE = new NetworkError();

function useAccountSession() {
  const { session, service } = useAuth();
  const owner = useAccount();
  const signedIn = session.status === 'authenticated';
  return {
    owner,
    signedIn,
    generation: service.getGeneration(),
    getGeneration: service.getGeneration,
  };
}

/** Reads one record of the account while its screen has the focus; it stays through a restore. */
export function useAccountRead<Data>(
  kind: AccountReadKind,
  reader: (signal: AbortSignal) => Promise<Data>,
) {
  const { owner, signedIn, generation } = useAccountSession();
  const isFocused = useIsFocused();
  const enabled = signedIn && isFocused;
  const { data, error, isPending, isFetching, isPaused, refetch } = useQuery({
    queryKey: accountReadKey(owner, generation, kind),
    queryFn: ({ signal }) => reader(signal),
    enabled,
    staleTime: Number.POSITIVE_INFINITY,
    retry: false,
  });

  // Another device may have changed the account while this app was out of sight.
  useEffect(() => {
    let wasActive = currentAppState() === 'active';
    return onAppStateChange((state) => {
      const isActive = state === 'active';
      if (enabled && isActive && !wasActive) void refetch({ cancelRefetch: false });
      wasActive = isActive;
    });
  }, [enabled, refetch]);

  return {
    data: owner === null ? undefined : data,
    error: error ?? (isPaused && data === undefined ? OFFLINE : null),
    isPending,
    isFetching,
    refetch,
    owner,
  };
}

/** Gives a function that has all records of the current account and session read again. */
export function useInvalidateAccountReads(): () => void {
  const client = useQueryClient();
  const { owner, generation, getGeneration } = useAccountSession();
  return useCallback(() => {
    if (owner === null || generation !== getGeneration()) return;
    void client.invalidateQueries({ queryKey: accountReadsKey(owner, generation) });
  }, [client, owner, generation, getGeneration]);
}

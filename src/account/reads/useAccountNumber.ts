import { useEffect } from 'react';
import { endsAccess } from '../../core/errors/appError';
import { useQuery } from '../../core/query';
import { useNavigationPresentation } from '../../startup/presentation/useNavigationPresentation';
import { type AccountNumberRecord, accountApi } from './accountApi';
import { subscribeAccountChanged } from './accountChanges';
import { accountReadKey } from './accountReadKey';
import { OFFLINE, useAccountRead, useInvalidateAccountReads } from './useAccountRead';

interface AccountNumberRead {
  readonly account: AccountNumberRecord | null;
  readonly error: Error | null;
  readonly refresh: () => Promise<unknown>;
  readonly owner: string | null;
}

export function useAccountNumber(): AccountNumberRead {
  const { data, error, refetch, owner } = useAccountRead('number', accountApi.read);
  const invalidate = useInvalidateAccountReads();
  useEffect(() => subscribeAccountChanged(invalidate), [invalidate]);
  return { account: data ?? null, error, refresh: refetch, owner };
}

/** The number of the account that the app presents, also while its session is being restored. */
export function usePresentedAccountNumber(): {
  readonly accountNumber: string | null;
  readonly error: Error | null;
} {
  const { account, error: failure, owner } = useAccountNumber();
  // The page has its own word for a phone without a network.
  const error = failure === OFFLINE ? null : failure;
  const presented = useNavigationPresentation().account;
  const { data: restored } = useQuery({
    queryKey: accountReadKey(presented, 0, 'number'),
    queryFn: ({ signal }) => accountApi.read(signal),
    enabled: false,
    notifyOnChangeProps: ['data'],
  });

  // Then there is no number to show any more, whatever the phone remembers.
  if (presented === null || endsAccess(error)) return { accountNumber: null, error };
  const record = (owner === presented ? account : null) ?? restored;
  return { accountNumber: record?.account_number ?? null, error };
}

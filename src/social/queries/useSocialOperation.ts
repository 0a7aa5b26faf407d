import { useMemo } from 'react';
import { useMutation, useQueryClient } from '../../core/query';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { startupCache } from '../../startup/startupCache';
import { OperationKeys } from '../api/OperationKeys';
import { runSocialOperation, type SocialOperation } from './socialOperation';

const discardStored = () => startupCache.discardSocial();

/**
 * A write that is safe to repeat. `mutateAsync` settles after the cache has been refreshed, and a
 * reset may have unmounted the caller by then. `keys` are given where the input outlasts the screen.
 */
export function useSocialOperation<Input = void, Result = unknown>(
  name: string,
  write: SocialOperation<Input, Result>['write'],
  keys?: OperationKeys,
) {
  const cache = useQueryClient();
  const scope = useAccountScope();
  const ports = useMemo(
    () => ({ cache, scope, keys: keys ?? new OperationKeys(), discardStored }),
    [cache, scope, keys],
  );
  return useMutation({
    mutationFn: (input: Input) => runSocialOperation({ name, write }, input, ports),
  });
}

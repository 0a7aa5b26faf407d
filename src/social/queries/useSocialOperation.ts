import { useMemo } from 'react';
import { useMutation, useQueryClient } from '../../core/query';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { startupCache } from '../../startup/startupCacheInstance';
import { OperationKeys } from '../api/OperationKeys';
import { entryKeys } from './entryKeys';
import { addsEntry, runSocialOperation, type SocialOperation } from './socialOperation';

const discardStored = () => startupCache.discardSocial();

/**
 * A write that is safe to repeat. `mutateAsync` settles after the cache has been refreshed, and a
 * reset may have unmounted the caller by then.
 */
export function useSocialOperation<Input = void, Result = unknown>(
  name: string,
  write: SocialOperation<Input, Result>['write'],
  rules?: Pick<SocialOperation<Input, Result>, 'tellsOf' | 'onTaken' | 'renewed'>,
) {
  const cache = useQueryClient();
  const scope = useAccountScope();
  const outlasts = addsEntry(name);
  const ports = useMemo(() => {
    const keys = outlasts ? entryKeys(scope.key) : new OperationKeys();
    return { cache, scope, keys, discardStored };
  }, [cache, scope, outlasts]);
  return useMutation({
    mutationKey: [scope.key, name],
    mutationFn: (input: Input) => runSocialOperation({ name, write, ...rules }, input, ports),
  });
}

import { useMutationState } from '@tanstack/react-query';
import { useAccountScope } from '../../startup/auth/useAccountScope';

/** How the latest write of this name stands, also when a screen has sent it that is gone. */
export function useOperationState(name: string) {
  const mutationKey = [useAccountScope().key, name];
  const states = useMutationState({
    filters: { mutationKey },
    select: ({ state: { status, error } }) => ({ isPending: status === 'pending', error }),
  });
  return states.at(-1) ?? { isPending: false, error: null };
}

import { useController } from '../../core/state/useController';
import { randomUuid } from '../../platform/crypto';
import { useAuth } from '../../startup/auth/AuthContext';
import { useAccount } from '../../startup/auth/useAccountScope';
import { createGameWriter } from './gameWriter';

export function useGameOwner() {
  const { session } = useAuth();
  return { account: session.status === 'authenticated' ? session.subjectId : null };
}

export function useGameWrite() {
  const { service } = useAuth();
  // A write that waits for its retry outlasts a failed token renewal.
  const account = useAccount();
  const getGeneration = () => service.getGeneration();
  const [state, { write, retry }] = useController(
    () => createGameWriter({ owner: account, getGeneration, newId: randomUuid }),
    [account, service, getGeneration()],
  );
  return { ...state, write, retry };
}

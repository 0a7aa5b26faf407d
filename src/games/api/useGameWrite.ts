import { useController } from '../../core/state/useController';
import { randomUuid } from '../../platform/crypto';
import { useAuth } from '../../startup/auth/AuthContext';
import { createGameWriter } from './gameWriter';

export function useGameOwner() {
  const { session, service } = useAuth();
  return { account: session.status === 'authenticated' ? session.subjectId : null, service };
}

export function useGameWrite() {
  const { account, service } = useGameOwner();
  const getGeneration = () => service.getGeneration();
  const [state, { write, retry }] = useController(
    () => createGameWriter({ owner: account, getGeneration, newId: randomUuid }),
    [account, service, getGeneration()],
  );
  return { ...state, write, retry };
}

export type GameWrite = ReturnType<typeof useGameWrite>;

/*
 * Gives a component a game writer bound to its account and session. `useController` receives the
 * account, the service and the session generation as dependencies, and the writer's state is
 * returned together with `write` and `retry`.
 */
import { useController } from '../../core/state/useController';
import { randomUuid } from '../../platform/crypto';
import { useAuth } from '../../startup/auth/AuthContext';
import { useAccount } from '../../startup/auth/useAccountScope';
import { createGameWriter } from './gameWriter';

/** Whose games these are, also while the session is being restored. */
export function useGameOwner() {
  return { account: useAccount(), service: useAuth().service };
}

export function useGameWrite() {
  const { account, service } = useGameOwner();
  // Asks the service at each call, so the writer can notice a session that changed while a write
  // was running.
  const getGeneration = () => service.getGeneration();
  const [state, { write, retry }] = useController(
    () => createGameWriter({ owner: account, getGeneration, newId: randomUuid }),
    [account, service, getGeneration()],
  );
  return { ...state, write, retry };
}

import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import type { Observable } from '../../core/state/store';
import { useStore } from '../../core/state/useController';
import { useAuth } from '../../startup/auth/AuthContext';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import type { ForegroundLocationManager } from './ForegroundLocationManager';
import { INITIAL_LOCATION, type LocationSnapshot } from './locationSnapshot';

export interface UserLocationHandle {
  readonly manager: ForegroundLocationManager;
  readonly account: string;
  readonly generation: number;
  /** That account is signed in at this moment, in that session generation. */
  readonly alive: () => boolean;
}

const UserLocationContext = createContext<UserLocationHandle | null>(null);

const NO_MANAGER: Observable<LocationSnapshot> = {
  getSnapshot: () => INITIAL_LOCATION,
  subscribe: () => () => {},
};

// Loaded with the first sign-in: the sign-in screen needs none of it.
const phone = () => require('./phoneLocation') as typeof import('./phoneLocation');

/**
 * One location manager from a sign-in to its end. It rests while the session is being restored.
 * The children keep their place throughout: they are the whole app.
 */
export function UserLocationProvider({ children }: { readonly children?: ReactNode }) {
  const { isAuthenticated } = useAuth();
  const scope = useAccountScope();
  const [confirmed, setConfirmed] = useState<typeof scope | null>(null);
  if (isAuthenticated && confirmed !== scope) setConfirmed(scope);
  const hasSignedIn = confirmed === scope;

  const [made, setMade] = useState<UserLocationHandle | null>(null);
  useEffect(() => {
    const { account, generation, canSend: alive } = scope;
    if (!hasSignedIn || account === null) return undefined;
    const manager = phone().createPhoneManager(account, alive);
    setMade({ manager, account, generation, alive });
    return () => {
      manager.dispose();
      setMade(null);
    };
  }, [scope, hasSignedIn]);

  const isOwn = made?.account === scope.account && made.generation === scope.generation;
  const handle = isOwn ? made : null;
  useEffect(
    () => (handle && isAuthenticated ? phone().followApp(handle.manager) : undefined),
    [handle, isAuthenticated],
  );

  return <UserLocationContext value={handle}>{children}</UserLocationContext>;
}

export function useUserLocation(): {
  readonly value: UserLocationHandle | null;
  readonly snapshot: LocationSnapshot;
} {
  const value = use(UserLocationContext);
  return { value, snapshot: useStore(value?.manager ?? NO_MANAGER) };
}

import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import type { Observable } from '../../core/state/store';
import { useStore } from '../../core/state/useController';
import { useAuth } from '../../startup/auth/AuthContext';
import { type AccountScope, useAccountScope } from '../../startup/auth/useAccountScope';
import type { ForegroundLocationManager } from './ForegroundLocationManager';
import { INITIAL_LOCATION, type LocationSnapshot } from './locationSnapshot';
import { createPhoneManager, followApp } from './phoneLocation';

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

interface AuthenticatedLocationProps {
  readonly scope: AccountScope;
  readonly onHandle: (handle: UserLocationHandle | null) => void;
}

/** One location manager from a sign-in to its end. It rests while the session is being restored. */
function AuthenticatedLocation({ scope, onHandle }: AuthenticatedLocationProps) {
  const { isAuthenticated } = useAuth();
  const [manager, setManager] = useState<ForegroundLocationManager | null>(null);

  useEffect(() => {
    const { account, generation, canSend: alive } = scope;
    if (account === null) return undefined;
    const own = createPhoneManager(account, alive);
    setManager(own);
    onHandle({ manager: own, account, generation, alive });
    return () => {
      own.dispose();
      setManager(null);
      onHandle(null);
    };
  }, [scope, onHandle]);

  useEffect(() => {
    if (!manager || !isAuthenticated) return undefined;
    let current = true;
    let stop = () => {};
    // The version may be confirmed after the session; begun before, the manager would rest a minute.
    void scope.whenRestored().then(() => {
      if (current) stop = followApp(manager);
    });
    return () => {
      current = false;
      stop();
    };
  }, [scope, manager, isAuthenticated]);
  return null;
}

/** The manager stands beside the children: they are the whole app and keep their place. */
export function UserLocationProvider({ children }: { readonly children?: ReactNode }) {
  const { isAuthenticated } = useAuth();
  const scope = useAccountScope();
  const [confirmed, setConfirmed] = useState<AccountScope | null>(null);
  if (isAuthenticated && confirmed !== scope) setConfirmed(scope);

  const [made, setMade] = useState<UserLocationHandle | null>(null);
  const isOwn = made?.account === scope.account && made.generation === scope.generation;
  return (
    <UserLocationContext value={isOwn ? made : null}>
      {confirmed === scope && <AuthenticatedLocation scope={scope} onHandle={setMade} />}
      {children}
    </UserLocationContext>
  );
}

export function useUserLocation(): {
  readonly value: UserLocationHandle | null;
  readonly snapshot: LocationSnapshot;
} {
  const value = use(UserLocationContext);
  return { value, snapshot: useStore(value?.manager ?? NO_MANAGER) };
}

import { createContext, type ReactNode, use, useEffect, useLayoutEffect, useState } from 'react';
import { useAuth } from '../../startup/auth/AuthContext';
import { AdvertisingVisitScope } from './AdvertisingVisitScope';
import { watchConditions } from './watchConditions';

const ScopeContext = createContext<AdvertisingVisitScope | null>(null);

/** One scope for the life of the calling component. */
export function useCreateAdvertisingVisitScope(): AdvertisingVisitScope {
  const [scope] = useState(() => new AdvertisingVisitScope());
  return scope;
}

export function useAdvertisingVisitScope(): AdvertisingVisitScope {
  const scope = use(ScopeContext);
  if (!scope) throw new Error('Advertising requires the common navigation visit owner');
  return scope;
}

interface AdvertisingVisitProviderProps {
  readonly scope: AdvertisingVisitScope;
  readonly children?: ReactNode;
}

/** Offers the scope, resets it for another identity, and lets its events out when they can go. */
export function AdvertisingVisitProvider({ scope, children }: AdvertisingVisitProviderProps) {
  const { status, subjectId } = useAuth().session;

  // biome-ignore lint/correctness/useExhaustiveDependencies: their change is what is reported.
  useLayoutEffect(() => scope.identityChanged(), [scope, status, subjectId]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another account waits for a fresh reading.
  useEffect(() => {
    if (status !== 'authenticated') return;
    const stop = watchConditions(({ foreground, online }) =>
      scope.events.setEnabled(foreground && online),
    );
    return () => {
      stop();
      scope.events.setEnabled(false);
    };
  }, [scope, status, subjectId]);

  useEffect(
    () => () => {
      scope.selectTab(false);
      scope.events.setEnabled(false);
      scope.events.clear();
      scope.recorder.reset();
    },
    [scope],
  );

  return <ScopeContext value={scope}>{children}</ScopeContext>;
}

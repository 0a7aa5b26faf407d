import { useEffect } from 'react';
import { useAuth } from '../../startup/auth/AuthContext';
import { useStartupReadOnly } from '../../startup/presentation/readOnly';
import { checkAppNavigationUpdate } from '../../startup/tabs/appNavigation';
import { recordAppNavigationEvent } from '../../startup/tabs/trace';
import { createUpdateCheck } from './navigationUpdate';

const beginUpdateCheck = createUpdateCheck(checkAppNavigationUpdate);

/** Asks once for newer tabs; the next start of the app shows them. */
export function useAppNavigationUpdate(ready: boolean): void {
  const { status } = useAuth().session;
  const readOnly = useStartupReadOnly();

  useEffect(() => {
    const gate = readOnly ? 'blocked' : 'admitted';
    const readiness = ready ? 'ready' : 'waiting';
    recordAppNavigationEvent({ event: `update-gate:${status}:${gate}:${readiness}` });
    if (!ready || readOnly || status !== 'authenticated') return undefined;
    return beginUpdateCheck();
  }, [status, readOnly, ready]);
}

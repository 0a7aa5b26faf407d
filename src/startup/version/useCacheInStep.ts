import { useEffect } from 'react';
import { useAuth } from '../auth/AuthContext';
import { startCleaning } from '../auth/accountCleanup';
import { useStartupSnapshot } from '../presentation/StartupProvider';
import { isAuthenticated } from '../session/sessionState';
import { startupCache } from '../startupCacheInstance';
import { decisionKind, type VersionDecision } from './versionDecision';

/**
 * A barred version keeps no content for its next start, which would show the app for a moment. Who
 * is let in again gets the cache back, whichever of session and decision came first.
 */
export function useCacheInStep(decision: VersionDecision | null, entered: boolean): void {
  const { account } = useStartupSnapshot();
  const { session } = useAuth();
  const kind = decision && decisionKind(decision);
  const barred = kind === 'required' || kind === 'unavailable';
  const subjectId = isAuthenticated(session) ? session.subjectId : null;
  const language = session.learningDirection?.learning_language;

  useEffect(() => {
    if (barred && account) void startCleaning(() => startupCache.clear());
  }, [barred, account]);

  // Not after every loss of the account: signing out clears the cache while the session still stands.
  useEffect(() => {
    if (!entered || !subjectId || startupCache.getSnapshot().account) return;
    startupCache.confirm(subjectId, language);
  }, [entered, subjectId, language]);
}

import { useEffect } from 'react';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { reportForegroundActivity } from '../identity/credentialApi';
import type { SessionService } from '../session/SessionService';
import { isAuthenticated, type SessionState } from '../session/sessionState';
import { ForegroundActivityReporter } from './ForegroundActivityReporter';

const HEARTBEAT_MS = 30_000;

/** Tells the backend, while somebody is signed in, whether they have the app in front of them. */
export function useForegroundActivity(
  session: SessionState,
  service: Pick<SessionService, 'getGeneration' | 'getSnapshot'>,
): void {
  const generation = service.getGeneration();
  const subjectId = isAuthenticated(session) ? session.subjectId : null;

  useEffect(() => {
    if (!subjectId) return;
    const request = new AbortController();
    const reporter = new ForegroundActivityReporter(async (foreground) => {
      if (service.getGeneration() !== generation || !isAuthenticated(service.getSnapshot())) return;
      await reportForegroundActivity(foreground, request.signal);
    });
    reporter.setForeground(currentAppState() === 'active');
    const unfollow = onAppStateChange((state) => reporter.setForeground(state === 'active'));
    const timer = setInterval(() => reporter.heartbeat(), HEARTBEAT_MS);
    return () => {
      clearInterval(timer);
      unfollow();
      reporter.stop();
      request.abort();
    };
  }, [subjectId, generation, service]);
}

import { currentAppState, onAppStateChange } from '../../platform/appState';

const FLUSH_INTERVAL_MS = 15_000;

/** Runs at every return to the front, and at intervals while the app is there. */
export function startFlushTimer(flush: () => unknown): () => void {
  const timer = setInterval(() => {
    if (currentAppState() === 'active') flush();
  }, FLUSH_INTERVAL_MS);
  const stopListening = onAppStateChange((phase) => {
    if (phase === 'active') flush();
  });
  return () => {
    clearInterval(timer);
    stopListening();
  };
}

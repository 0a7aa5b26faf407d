import { useEffect } from 'react';
import { networkState } from '../../core/network/networkState';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { versionController } from '../../startup/version/appVersion';

const RETRY_MS = 15_000;

interface Recovery {
  /** Something is still missing before the app is fully there. */
  readonly waits: boolean;
  readonly sessionRetryable: boolean;
  readonly versionUnconfirmed: boolean;
  readonly refreshSession: () => Promise<void>;
}

/** Keeps trying to confirm the session and the version for as long as somebody looks at the app. */
export function useSessionRecovery({
  waits,
  sessionRetryable,
  versionUnconfirmed,
  refreshSession,
}: Recovery): void {
  useEffect(() => {
    if (!waits) return undefined;
    const retry = () => {
      if (currentAppState() !== 'active') return;
      if (sessionRetryable) void refreshSession();
      if (versionUnconfirmed) void versionController.check();
    };
    const timer = setInterval(retry, RETRY_MS);
    const stopListening = onAppStateChange(retry);
    const isOffline = () => networkState.getSnapshot().connectivity === 'offline';
    let wasOffline = isOffline();
    const stopWatching = networkState.subscribe(() => {
      const isBack = wasOffline && !isOffline();
      wasOffline = isOffline();
      if (isBack) retry();
    });
    return () => {
      clearInterval(timer);
      stopWatching();
      stopListening();
    };
  }, [waits, sessionRetryable, versionUnconfirmed, refreshSession]);
}

import { DEFAULT_TIMEOUT_MS } from '../../core/http/httpClient';
import { networkState } from '../../core/network/networkState';
import type { AccountScope } from '../../startup/auth/useAccountScope';

/** A restore takes several requests. */
const LONGEST_MS = 2 * DEFAULT_TIMEOUT_MS;

/**
 * Waits while the session is being restored, as on a slow line after a tapped notification, and tells
 * whether it is. Who may not send afterwards could not be signed in.
 */
export function sessionRestored(
  session: Pick<AccountScope, 'canSend' | 'whenRestored'>,
): Promise<boolean> {
  return new Promise((resolve) => {
    function end(): void {
      clearTimeout(patience);
      stopListening();
      resolve(session.canSend());
    }
    function endOffline(): void {
      if (networkState.getSnapshot().connectivity === 'offline') end();
    }
    const patience = setTimeout(end, LONGEST_MS);
    const stopListening = networkState.subscribe(endOffline);
    void session.whenRestored().then(end);
    endOffline();
  });
}

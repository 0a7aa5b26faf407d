import { DEFAULT_TIMEOUT_MS } from '../../core/http/httpClient';
import { networkState } from '../../core/network/networkState';
import type { AccountScope } from '../../startup/auth/useAccountScope';

const LOOK_MS = 250;
/** A restore takes several requests. */
const LONGEST_MS = 2 * DEFAULT_TIMEOUT_MS;

/**
 * Waits while the session is being restored, as on a slow line after a tapped notification. Who may
 * not send afterwards could not be signed in.
 */
export async function sessionRestored(
  session: Pick<AccountScope, 'isCurrent' | 'canSend'>,
): Promise<void> {
  for (let waited = 0; waited < LONGEST_MS && !session.canSend(); waited += LOOK_MS) {
    if (!session.isCurrent() || networkState.getSnapshot().connectivity === 'offline') return;
    await new Promise((resolve) => setTimeout(resolve, LOOK_MS));
  }
}

import { createStore } from '../../../core/state/store';
import type { AccountScope } from '../../../startup/auth/useAccountScope';
import type { EvidenceContent } from '../appealRecords';

const SHOWN_TYPES = ['image/jpeg', 'image/png', 'image/webp'];

export type Evidence =
  | { readonly phase: 'unread' | 'reading' | 'failed' }
  | { readonly phase: 'read'; readonly address: string };

/** One image for one account: whatever it learns late can reach no other. */
export function createEvidenceReader(
  scope: Pick<AccountScope, 'canSend'>,
  fetchContent: () => Promise<EvidenceContent>,
) {
  const { getSnapshot, subscribe, set } = createStore<Evidence>({ phase: 'unread' });

  async function read(): Promise<void> {
    if (getSnapshot().phase !== 'unread' || !scope.canSend()) return;
    set({ phase: 'reading' });
    try {
      const { content_type: type, base64 } = await fetchContent();
      if (!SHOWN_TYPES.includes(type)) set({ phase: 'failed' });
      else set({ phase: 'read', address: `data:${type};base64,${base64}` });
    } catch {
      // A read that the session's interruption cut off is made again when the session is back.
      set({ phase: scope.canSend() ? 'failed' : 'unread' });
    }
  }

  return { getSnapshot, subscribe, read };
}

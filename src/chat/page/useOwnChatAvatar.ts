import { useEffect, useState } from 'react';
import { socialImageUrl } from '../../core/images/socialImages';
import { logFailure } from '../../core/logging/logger';
import { primaryPhoto } from '../../social/api/items';
import { socialApi } from '../../social/api/socialApi';
import { useCanSend } from '../../startup/auth/useAccountScope';

/** The person's own portrait. Without one, or after any failure, the circle shows its letter. */
export function useOwnChatAvatar(account: string | null): string | undefined {
  const canRead = useCanSend();
  const [found, setFound] = useState<{ readonly account: string; readonly url: string }>();

  useEffect(() => {
    if (account === null || !canRead) return;
    const reading = new AbortController();
    const { signal } = reading;
    async function read(owner: string): Promise<void> {
      const photo = primaryPhoto((await socialApi.me(signal)).profile);
      const url = photo && (await socialApi.image(socialImageUrl(photo, 'avatar'), signal));
      if (url && !signal.aborted) setFound({ account: owner, url });
    }
    read(account).catch(logFailure);
    return () => reading.abort();
  }, [account, canRead]);

  return found?.account === account ? found.url : undefined;
}

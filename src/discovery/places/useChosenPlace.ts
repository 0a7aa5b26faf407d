/*
 * Keeps one place record in state and reads another when the wanted id differs from it. A record
 * passed to `know` with the wanted id leaves nothing missing, so no request starts.
 */
import { useEffect, useState } from 'react';
import { useI18n } from '../../core/i18n/context';
import type { socialApi } from '../../social/api/socialApi';
import type { DatePlace } from '../../social/dates/datePlace';

/** The place that a filter names by its id. One that was just picked is told with `know`, unread. */
export function useChosenPlace(placeId: string | undefined, read: typeof socialApi.partnerPlace) {
  const { lang } = useI18n();
  const [known, know] = useState<DatePlace>();
  const [failed, setFailed] = useState(false);
  const place = known?.id === placeId ? known : undefined;
  const missingId = place ? undefined : placeId;

  useEffect(() => {
    setFailed(false);
    if (missingId === undefined) return undefined;
    // A new id, language or reader aborts this read, and both callbacks check the signal, so a
    // late answer changes neither the place nor the failure flag.
    const reading = new AbortController();
    const { signal } = reading;
    read(missingId, lang, signal).then(
      (found) => signal.aborted || know(found),
      () => signal.aborted || setFailed(true),
    );
    return () => reading.abort();
  }, [missingId, lang, read]);

  return { place, failed, know };
}

import { useEffect, useState } from 'react';
import { logFailure } from '../../../core/logging/logger';
import { datesApi } from '../../../social/dates/datesApi';

export interface CheckInWindow {
  readonly opensAt: number;
  readonly closesAt: number;
}

/** When the two of a confirmed meet-up can check in. The banner does without it if the read fails. */
export function useCheckInWindow(listingId: string | undefined, confirmed: boolean) {
  const [read, setRead] = useState<CheckInWindow & { readonly listingId: string }>();

  useEffect(() => {
    setRead(undefined);
    if (!listingId || !confirmed) return;
    let wanted = true;
    datesApi
      .checkIn(listingId)
      .then(({ opens_at, closes_at }) => {
        const [opensAt, closesAt] = [Date.parse(opens_at), Date.parse(closes_at)];
        if (wanted && opensAt < closesAt) setRead({ listingId, opensAt, closesAt });
      })
      .catch(logFailure);
    return () => {
      wanted = false;
    };
  }, [listingId, confirmed]);

  return read?.listingId === listingId ? read : undefined;
}

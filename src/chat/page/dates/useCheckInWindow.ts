import { datesApi } from '../../../social/dates/datesApi';
import { useSocialData } from '../../../social/queries/useSocialQuery';

export interface CheckInWindow {
  readonly opensAt: number;
  readonly closesAt: number;
}

/** When a meet-up that was agreed on begins: it can have been postponed since its chat was opened. */
export function useAgreedStart(listingId = '', agreed = false): number | undefined {
  return useSocialData(
    ['date', listingId],
    () => datesApi.detail(listingId),
    Boolean(listingId) && agreed,
  )?.startAt;
}

/** When the two of a confirmed meet-up can check in. The banner does without it if the read fails. */
export function useCheckInWindow(listingId = '', confirmed: boolean): CheckInWindow | undefined {
  const read = useSocialData(
    ['check-in', listingId],
    () => datesApi.checkIn(listingId),
    Boolean(listingId) && confirmed,
  );
  return read && { opensAt: Date.parse(read.opens_at), closesAt: Date.parse(read.closes_at) };
}

// The current time is always judged by the server's clock: the phone's plus the listing's offset.
import type { DateConfirmation, DateListing } from './dateRecords';

const LONGEST_WINDOW_SECONDS = 2 ** 31 - 1;

type ConfirmationPhase = 'pending' | 'expired' | 'legacy' | 'unknown';

export function isWindowSeconds(value: unknown): value is number {
  return Number.isInteger(value) && Number(value) >= 1 && Number(value) <= LONGEST_WINDOW_SECONDS;
}

export function isPolicyVersion(value: unknown): value is string {
  return typeof value === 'string' && /^[1-9]\d*$/.test(value);
}

export function validConfirmation(confirmation: DateConfirmation): boolean {
  const { acceptedAt, deadlineAt, windowSeconds, policyVersion } = confirmation;
  return (
    Number.isFinite(acceptedAt) &&
    Number.isFinite(deadlineAt) &&
    deadlineAt > acceptedAt &&
    isWindowSeconds(windowSeconds) &&
    deadlineAt <= acceptedAt + windowSeconds * 1000 &&
    isPolicyVersion(policyVersion)
  );
}

export function confirmationPhase(
  { confirmation, serverOffsetMs }: Pick<DateListing, 'confirmation' | 'serverOffsetMs'>,
  now: number,
): ConfirmationPhase {
  if (serverOffsetMs === undefined || !Number.isFinite(serverOffsetMs)) return 'unknown';
  if (confirmation === null) return 'legacy';
  if (!confirmation || !validConfirmation(confirmation)) return 'unknown';
  return now + serverOffsetMs >= confirmation.deadlineAt ? 'expired' : 'pending';
}

export function canFinallyConfirm(
  listing: DateListing,
  viewerIsHost: boolean,
  now = Date.now(),
): boolean {
  const phase = confirmationPhase(listing, now);
  return (
    !viewerIsHost &&
    Boolean(listing.applicationId) &&
    listing.applicationStatus === 'accepted' &&
    listing.status === 'awaiting_confirm' &&
    listing.startAt > now + (listing.serverOffsetMs ?? Number.NaN) &&
    (phase === 'pending' || phase === 'legacy')
  );
}

// Whether a cancellation counts as late is the server's to say; the app only shows the window.
import { isPolicyVersion, isWindowSeconds } from '../../social/dates/confirmation';
import type { DateListing, LateCancelRule } from '../../social/dates/dateRecords';

type Ruled = Pick<DateListing, 'lateCancelRule'>;

function ruleFrom(source: LateCancelRule['source'], { lateCancelRule: rule }: Ruled) {
  const isValid =
    rule?.source === source &&
    isPolicyVersion(rule.policyVersion) &&
    isWindowSeconds(rule.windowSeconds);
  return isValid ? rule : undefined;
}

/** The rule in force now, shown before the final confirmation. */
export const currentLateCancelRule = (date: Ruled) => ruleFrom('current_policy', date);

/** The rule that the final confirmation locked into the date. */
export const lockedLateCancelRule = (date: Ruled) => ruleFrom('confirmation_snapshot', date);

export function canCancelConfirmedDate(
  date: DateListing,
  viewerIsHost: boolean,
  now = Date.now(),
): boolean {
  const { startAt, serverOffsetMs = Number.NaN } = date;
  return (
    date.status === 'confirmed' &&
    (viewerIsHost || (Boolean(date.applicationId) && date.applicationStatus === 'confirmed')) &&
    [now, startAt, serverOffsetMs].every(Number.isFinite) &&
    startAt > now + serverOffsetMs &&
    (date.lateCancelRule === null || lockedLateCancelRule(date) !== undefined)
  );
}

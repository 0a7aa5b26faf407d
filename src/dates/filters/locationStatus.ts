import type { TextChooser } from '../../core/i18n/useText';
import { locationIssueCopy } from '../../discovery/locationGate/locationIssueCopy';
import type { LocationSnapshot } from '../../social/location/locationSnapshot';
import { LOCATION_COPY } from './filterCopy';

export const isSharing = ({ state, issue }: LocationSnapshot): boolean =>
  state?.enabled === true && issue !== 'pending-disable';

export const positionExpiry = ({ state }: LocationSnapshot): number =>
  Date.parse(state?.expires_at ?? '');

export function locationMessage({ issue }: LocationSnapshot, text: TextChooser): string | null {
  if (issue !== 'pending-disable' && issue !== 'permission' && issue !== 'eligibility') {
    return locationIssueCopy(issue, text);
  }
  const [zh, lo] = LOCATION_COPY[issue];
  return text(zh, lo);
}

export function locationStatusLine(
  snapshot: LocationSnapshot,
  now: number,
  text: TextChooser,
): string {
  const { hidden, issue, busy, geography } = snapshot;
  const sharing = isSharing(snapshot);
  const fresh = sharing && !hidden && issue === null && positionExpiry(snapshot) > now;
  const place = [...new Set([geography?.region, geography?.city])].filter(Boolean).join(' · ');
  if (fresh && place) return place;
  if (busy) return text(...LOCATION_COPY.locating);
  if (fresh) return text(...LOCATION_COPY.fresh);
  return sharing ? text(...LOCATION_COPY.outdated) : text(...LOCATION_COPY.off);
}

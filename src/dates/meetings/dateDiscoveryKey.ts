// The pane and the tab preloader both read under these keys, so that one finds what the other fetched.
import { relativeDateRevision } from '../../social/dates/dateDays';
import type { DateSettings } from '../../social/dates/dateSettings';
import { dependsOnLocation } from './meetingRules';

export const dateSettingsKey = (account: string) => ['date-settings', account] as const;

/** Of all that is read for the same settings, wherever and on whichever day: to people it is one list. */
export const dateListKey = (account: string, settings: DateSettings | undefined) =>
  ['dates-discovery', account, settings] as const;

/** `settings` is the member of the settings record, not the record. */
export function dateDiscoveryKey(
  account: string,
  settings: DateSettings | undefined,
  now: number,
  page: number,
  locationRevision: number,
) {
  const when = settings?.filters.when;
  const dayRevision = when && when !== 'range' ? relativeDateRevision(now) : null;
  const position = settings && dependsOnLocation(settings) ? locationRevision : null;
  return [...dateListKey(account, settings), dayRevision, page, position] as const;
}

import { isRecoverableReadError } from '../../core/network/readErrors';
import { dateInZone } from '../../social/dates/dateDays';
import type { DateListing, DatesDiscoveryPage } from '../../social/dates/dateRecords';
import type { DateSettings } from '../../social/dates/dateSettings';

/** Among the last zones in which a day ends. */
const LAST_ZONE = 'Pacific/Pago_Pago';

/** After any other failure the loaded dates may no longer be the viewer's to see. */
export const keepsItems = (error: unknown): boolean => !error || isRecoverableReadError(error);

/** A date that comes twice keeps its first place and takes its last data. */
export function listedDates(
  pages: readonly Pick<DatesDiscoveryPage, 'items'>[] | undefined,
  error: unknown,
): DateListing[] {
  if (!pages || !keepsItems(error)) return [];
  const dates = pages.flatMap(({ items }) => items);
  return [...new Map(dates.map((date) => [date.id, date])).values()];
}

export const isRangeExpired = ({ filters }: DateSettings, now: number): boolean =>
  filters.when === 'range' && !!filters.date_to && filters.date_to < dateInZone(now, LAST_ZONE);

export const dependsOnLocation = ({ sort, filters }: DateSettings): boolean =>
  sort === 'nearest' || filters.max_distance_km !== undefined;

import { hashKey, type InfiniteData, type Query, type QueryClient } from '@tanstack/react-query';
import type { DatesDiscoveryPage } from '../../social/dates/dateRecords';
import type { DateSettings } from '../../social/dates/dateSettings';
import { dateListKey } from './dateDiscoveryKey';
import { keepsItems } from './meetingRules';

/** A refusal is an answer, too, also while it is asked for again; a failure on the way is none. */
const answeredAt = ({ state: { error, dataUpdatedAt, errorUpdatedAt } }: Query) =>
  error && keepsItems(error) ? dataUpdatedAt : Math.max(dataUpdatedAt, errorUpdatedAt);

/** The list as last read, wherever and on whichever day, maybe in an earlier run; none once refused. */
export function lastMeetings(cache: QueryClient, account: string, settings?: DateSettings) {
  const list = hashKey(dateListKey(account, settings));
  const [last] = cache
    .getQueryCache()
    .findAll({
      queryKey: ['dates-discovery', account],
      // Given to `queryKey`, the settings would also match those with more filters.
      predicate: ({ queryKey }) => hashKey(queryKey.slice(0, 3)) === list,
    })
    .sort((one, other) => answeredAt(other) - answeredAt(one));
  if (!last || !keepsItems(last.state.error)) return undefined;
  return last.state.data as InfiniteData<DatesDiscoveryPage, string | null> | undefined;
}

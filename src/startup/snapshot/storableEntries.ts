// What of the query cache may outlast this run, and in which shape.

import { hashKey, type Query } from '@tanstack/react-query';
import { endsAccess } from '../../core/errors/appError';
import { isRecord } from '../../core/http/envelope';
import type { ListAnchors } from './ListAnchors';
import {
  isDiscovery,
  isPaged,
  isPagedData,
  type PagedData,
  permitted,
  type QueryKey,
  restoredKey,
  validData,
} from './rules';
import type { SnapshotEntry } from './types';

/** Of one list. With more, a slow phone would not open the snapshot in time, and show nothing of it. */
const MAX_PAGES = 3;

interface ShapeOptions {
  /** Discovery cards that the user has moved past. */
  readonly consumed: ReadonlySet<string>;
  /** The item at which the list of this key stands. */
  readonly anchorId: string | undefined;
}

function pickPages(data: PagedData, indexes: readonly number[]): PagedData {
  return {
    ...data,
    pages: indexes.flatMap((index) => data.pages[index] ?? []),
    pageParams: indexes.map((index) => data.pageParams[index]),
  };
}

/** The cards still to be seen; or the answer that there are none, which is worth keeping too. */
function shapeDiscovery(data: PagedData, consumed: ReadonlySet<string>): PagedData | undefined {
  const pages = data.pages.map((page) => ({
    ...page,
    items: page.items.filter(({ id }) => !consumed.has(id)),
  }));
  const filled = pages.flatMap((page, index) => (page.items.length > 0 ? [index] : []));
  if (filled.length > 0) {
    return pickPages({ ...data, pages }, filled.slice(0, MAX_PAGES));
  }
  const first: unknown = data.pages[0];
  const isExhausted =
    data.pages[0]?.items.length === 0 &&
    isRecord(first) &&
    isRecord(first.pagination) &&
    first.pagination.has_more === false;
  return isExhausted ? pickPages(data, [0]) : undefined;
}

/**
 * From the top to the anchor's page, with the next one where there is room; or the first page. A list
 * without its top would be read again without it, and nobody would see what is new.
 */
function shapeList(data: PagedData, anchorId: string | undefined): PagedData {
  const page = data.pages.findIndex(({ items }) => items.some(({ id }) => id === anchorId));
  const count = page < MAX_PAGES ? Math.min(page + 2, MAX_PAGES) : 1;
  return pickPages(data, [...data.pages.keys()].slice(0, count));
}

/** The part of a query's valid data that the next cold start needs, or none. */
export function shapeData(
  key: QueryKey,
  data: unknown,
  { consumed, anchorId }: ShapeOptions,
): unknown {
  if (isPaged(key) && isPagedData(data)) {
    return isDiscovery(key) ? shapeDiscovery(data, consumed) : shapeList(data, anchorId);
  }
  if (key[0] === 'date-settings' && isRecord(data)) {
    // Whether the account may take part is for the server to say afresh.
    const { can_participate: _, ...settings } = data;
    return settings;
  }
  return key[0] === 'learning' && isRecord(data) ? { ...data, items: [] } : data;
}

interface EntrySource {
  readonly account: string;
  /** What was last stored or restored, by key hash. */
  readonly persisted: ReadonlyMap<string, SnapshotEntry>;
  readonly revoked: ReadonlySet<string>;
  readonly consumed: ReadonlySet<string>;
  readonly anchors: ListAnchors;
}

function entryOf(
  { queryKey: key, queryHash, state }: Query,
  { account, revoked, consumed, anchors }: EntrySource,
): SnapshotEntry | undefined {
  if (!permitted(key, account) || revoked.has(queryHash)) return;
  if (state.data === undefined || !validData(key, state.data) || endsAccess(state.error)) return;
  const anchorId = isPaged(key) ? anchors.id(hashKey(restoredKey(key, account))) : undefined;
  const data = shapeData(key, state.data, { consumed, anchorId });
  return data === undefined ? undefined : { key, data, updatedAt: state.dataUpdatedAt };
}

/**
 * Each position and day gives the meet-ups another key: kept together, they would fill the snapshot.
 * None is kept that was read before a refusal.
 */
function keepLastMeetings(entries: Map<string, SnapshotEntry>, queries: readonly Query[]): void {
  const isOfMeetings = ([family]: QueryKey) => family === 'dates-discovery';
  const refusals = queries.filter(
    ({ queryKey, state }) => isOfMeetings(queryKey) && endsAccess(state.error),
  );
  const refusedAt = Math.max(...refusals.map(({ state }) => state.errorUpdatedAt));
  const [last, ...older] = [...entries]
    .filter(([, { key }]) => isOfMeetings(key))
    .sort(([, one], [, other]) => other.updatedAt - one.updatedAt);
  for (const [hash] of older) entries.delete(hash);
  if (last && last[1].updatedAt <= refusedAt) entries.delete(last[0]);
}

/** What was stored before, with the present state of each live query laid over it. */
export function storableEntries(
  queries: readonly Query[],
  source: EntrySource,
): Map<string, SnapshotEntry> {
  const entries = new Map(source.persisted);
  for (const hash of source.revoked) entries.delete(hash);
  for (const query of queries) {
    const entry = entryOf(query, source);
    if (entry) entries.set(query.queryHash, entry);
    else if (endsAccess(query.state.error) || isDiscovery(query.queryKey)) {
      entries.delete(query.queryHash);
    }
  }
  keepLastMeetings(entries, queries);
  return entries;
}

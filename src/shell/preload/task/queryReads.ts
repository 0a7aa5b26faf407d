// The two ways in which a recipe is answered: from the cache and, where that is not fresh, from the
// server; or, to see what a tab would show right now, from the cache alone.
import type { InfiniteData, Query, QueryClient, QueryKey } from '@tanstack/react-query';
import { warmRemaining } from '../../../core/query/preloadLeases';
import { queryByKey } from '../../../core/query/queryByKey';
import { type Dependencies, dependencyCategory, permitsPresentation } from './Dependencies';
import { type Fetches, isFetching } from './Fetches';
import type { PreloadQueue } from './PreloadQueue';
import { PreloadSkipped } from './PreloadSkipped';
import type { TaskGate } from './TaskGate';

export interface PagedList<Page> {
  readonly key: QueryKey;
  readonly read: (cursor: string | undefined, signal: AbortSignal) => Promise<Page>;
  readonly next: (page: Page) => string | undefined;
  readonly warmMs: number | ((page: Page) => number);
  /** The list's beginning, if it was just read under another key. */
  readonly beginning?: Page;
}

export interface QueryReads {
  query<Data>(
    key: QueryKey,
    read: (signal: AbortSignal) => Promise<Data>,
    warmMs: number,
  ): Promise<Data>;
  /** The first page or, with `extend`, that at `index`; nothing beyond the list's end. */
  page<Page>(list: PagedList<Page>, extend?: boolean, index?: number): Promise<Page | undefined>;
}

const NO_PAGES = { pages: [], pageParams: [] };

const pagesOf = <Page>(query: Query | undefined): InfiniteData<Page> =>
  (query?.state.data as InfiniteData<Page> | undefined) ?? NO_PAGES;

const warmTime = <Page>({ warmMs }: PagedList<Page>, page: Page) =>
  typeof warmMs === 'number' ? warmMs : warmMs(page);

const ageOf = (query: Query) => Date.now() - query.state.dataUpdatedAt;

/** An age below zero, after the clock was set back, tells nothing. */
function isFresh(query: Query, warmMs: number): boolean {
  const { data, isInvalidated } = query.state;
  return data !== undefined && !isInvalidated && ageOf(query) >= 0 && ageOf(query) < warmMs;
}

export function inspectingReads(client: QueryClient, dependencies: Dependencies): QueryReads {
  return {
    async query<Data>(key: QueryKey, _read: unknown, warmMs: number) {
      const query = queryByKey(client, key);
      if (!query || !permitsPresentation(query)) {
        throw new PreloadSkipped(`missing-query:${dependencyCategory(key)}`);
      }
      dependencies.remember(query, warmMs);
      return query.state.data as Data;
    },

    async page<Page>(list: PagedList<Page>, _extend = false, index = 0) {
      const query = queryByKey(client, list.key);
      const page = pagesOf<Page>(query).pages[index];
      if (!query || page === undefined || !permitsPresentation(query)) {
        throw new PreloadSkipped(`missing-page:${dependencyCategory(list.key)}`);
      }
      dependencies.remember(query, warmTime(list, page));
      return page;
    },
  };
}

interface FetchingParts {
  readonly gate: TaskGate;
  readonly queue: PreloadQueue;
  readonly fetches: Fetches;
  readonly dependencies: Dependencies;
}

export function fetchingReads(client: QueryClient, parts: FetchingParts): QueryReads {
  const { gate, queue, fetches, dependencies } = parts;

  /** The entry of a key, once any fetch that somebody else has under way is over. */
  async function settled(key: QueryKey) {
    await gate.whenReady();
    const query = queryByKey(client, key);
    const wasFetching = isFetching(query);
    if (wasFetching) {
      await query?.promise;
      await gate.whenReady();
    }
    return { query, wasFetching };
  }

  return {
    query: <Data>(key: QueryKey, read: (signal: AbortSignal) => Promise<Data>, warmMs: number) =>
      queue.run('data', async () => {
        const { query, wasFetching } = await settled(key);
        if (query?.state.data !== undefined && (wasFetching || isFresh(query, warmMs))) {
          dependencies.remember(query, warmMs);
          return query.state.data as Data;
        }
        const result = await fetches.fetch({
          key,
          read: (_cursor, signal) => read(signal),
          warmMs: () => warmMs,
        });
        return client.getQueryData<Data>(key) ?? result;
      }),

    async page<Page>(list: PagedList<Page>, extend = false, index = 0) {
      const { key, read, next } = list;
      const { query } = await settled(key);
      const { pages, pageParams } = pagesOf<Page>(query);
      const [first] = pages;

      if (query && first !== undefined) {
        const warmMs = warmTime(list, first);
        const fresh = isFresh(query, warmMs);
        if (fresh && (!extend || index < pages.length)) {
          dependencies.remember(query, warmMs);
          return pages[index];
        }
        // The person has paged through it and will come back to their place. One page in its stead
        // would lose that place, and one more would pass the old ones off as new.
        if (!fresh && pages.length > 1 && query.getObserversCount() > 0) {
          dependencies.remember(query, ageOf(query) + warmMs);
          return pages[index];
        }
      }

      let deadline = Infinity;
      if (extend) {
        const last = pages.at(-1);
        if (!query || last === undefined || !next(last)) return undefined;
        deadline = dependencies.untilOf(query) ?? Date.now() + warmRemaining(query);
      }
      const isBeginning = !extend && typeof pageParams[0] !== 'string';
      return queue.run('data', () =>
        fetches.fetch({
          key,
          read,
          warmMs: (page) => Math.min(warmTime(list, page), deadline - Date.now()),
          known: isBeginning ? list.beginning : undefined,
          paging: { next, extend },
        }),
      );
    },
  };
}

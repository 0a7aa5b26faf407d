import type { InfiniteData, QueryClient } from '@tanstack/react-query';
import { createStore } from '../../core/state/store';
import type { Cursor } from '../../learning/data/learningApi';
import { type LearningScope, scoped } from '../../learning/data/learningScope';
import type { FavoriteMutation } from '../../translation/jobs/FavoriteMutation';
import type { FavoriteState } from '../../translation/jobs/translationTypes';
import type { CollectionApi, CollectionItem, CollectionPage } from './collectionApi';

type Pages = InfiniteData<CollectionPage>;

interface Ports {
  readonly scope: LearningScope;
  readonly api: CollectionApi;
  readonly favorites: FavoriteMutation;
  readonly queries: QueryClient;
}

function without(list: Pages | undefined, id: string): Pages | undefined {
  if (!list?.pages.some(({ items }) => items.some((item) => item.id === id))) return undefined;
  const pages = list.pages.map((page) => ({
    ...page,
    items: page.items.filter((item) => item.id !== id),
    ...(page.total !== undefined && { total: Math.max(0, page.total - 1) }),
  }));
  return { ...list, pages };
}

/** Removes saved items, each once at a time. Its state is the ids of those being removed. */
export function createRemovals({ scope, api, favorites, queries }: Ports) {
  const { getSnapshot, subscribe, set } = createStore<readonly string[]>([]);

  /** No call asks for one saved item, so the whole section is looked through. */
  async function lookFor({ kind, id }: CollectionItem): Promise<FavoriteState> {
    let cursor: Cursor;
    do {
      const page: CollectionPage = await scoped(scope, () => api.load(kind, '', 'all', cursor));
      if (page.items.some((item) => item.id === id)) return { id, bookmarked: true };
      cursor = page.nextCursor;
    } while (cursor);
    return { id: null, bookmarked: false };
  }

  return {
    getSnapshot,
    subscribe,
    /** `leave` lets the row go once the server has agreed. Rejects for the row's button. */
    async remove(item: CollectionItem, leave: () => Promise<void>): Promise<void> {
      const { kind, id } = item;
      if (getSnapshot().includes(id) || !scope.current()) return;
      set([...getSnapshot(), id]);
      try {
        const write = () => scoped(scope, () => api.remove(item));
        await favorites.run(
          `${kind}:${id}`,
          false,
          () => write().then(() => ({ id, bookmarked: false })),
          () => lookFor(item),
        );
        if (!scope.current()) return;
        await leave();
        if (!scope.current()) return;
        // From the search results too: their faded row would otherwise wait for the network.
        queries.setQueriesData<Pages>(
          { queryKey: ['learning', scope.key, 'collections', kind] },
          (list) => without(list, id),
        );
        await queries.invalidateQueries({ queryKey: ['learning'] });
      } catch (failure) {
        if (scope.current()) throw failure;
      } finally {
        set(getSnapshot().filter((other) => other !== id));
      }
    },
  };
}

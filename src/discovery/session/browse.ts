// Where a person stands in the deck. It is kept above the location gate, which unmounts all that it
// holds at every trip to the background.
import { createStore } from '../../core/state/store';

export interface DiscoveryBrowseState {
  readonly index: number;
  /** The text of the settings or filters that `index` holds for. */
  readonly scope: string | null;
  /** The counts of loaded pages whose next page is being read. */
  readonly prefetchedPages: ReadonlySet<number>;
}

export type Browse = ReturnType<typeof createBrowse>;

export function createBrowse() {
  const { getSnapshot, subscribe, update } = createStore<DiscoveryBrowseState>({
    index: 0,
    scope: null,
    prefetchedPages: new Set(),
  });
  const restart = () => update({ index: 0, prefetchedPages: new Set() });

  return {
    getSnapshot,
    subscribe,
    restart,
    advance: () => update({ index: getSnapshot().index + 1 }),

    enter(scope: string): void {
      if (scope !== getSnapshot().scope) update({ scope, index: 0, prefetchedPages: new Set() });
    },

    /**
     * The count is free again however the read ends. After a page it is not asked for any more; after
     * a cancelled read, or when the pages were reset, it must be.
     */
    async readAhead(pageCount: number, read: () => Promise<unknown>): Promise<void> {
      const { prefetchedPages } = getSnapshot();
      if (prefetchedPages.has(pageCount)) return;
      update({ prefetchedPages: new Set([...prefetchedPages, pageCount]) });
      try {
        await read();
      } finally {
        const others = [...getSnapshot().prefetchedPages].filter((count) => count !== pageCount);
        update({ prefetchedPages: new Set(others) });
      }
    },
  };
}

/** Another scope begins at its first person from its very first drawing. */
export const indexIn = (
  { index, scope }: DiscoveryBrowseState,
  scopeText: string | null,
): number => (scopeText !== null && scopeText !== scope ? 0 : index);

// Where a person stands in the deck. It is kept above the location gate, which unmounts all that it
// holds when access ends.
import { createStore } from '../../core/state/store';

interface DiscoveryBrowseState {
  readonly index: number;
  /** The ids of the person at `index` and of the one behind, as far as they were seen. */
  readonly inView: readonly string[];
  /** The text of the settings or filters that `index` holds for. */
  readonly scope: string | null;
  /** The counts of loaded pages whose next page is being read. */
  readonly prefetchedPages: ReadonlySet<number>;
  /** When the answer came after which nobody was left; null while somebody is. */
  readonly endedAt: number | null;
}

export type Browse = ReturnType<typeof createBrowse>;

const beginning = () => ({
  index: 0,
  inView: [],
  prefetchedPages: new Set<number>(),
  endedAt: null,
});

export function createBrowse() {
  const { getSnapshot, subscribe, update } = createStore<DiscoveryBrowseState>({
    ...beginning(),
    scope: null,
  });

  return {
    getSnapshot,
    subscribe,
    restart: () => update(beginning()),
    advance: () => update({ index: getSnapshot().index + 1, inView: [] }),
    standAt: (index: number, inView: readonly string[]) => update({ index, inView, endedAt: null }),
    /** Each return to the app reads the same answer again, which makes it no younger. */
    end: (answeredAt: number) => update({ endedAt: getSnapshot().endedAt ?? answeredAt }),

    enter(scope: string): void {
      if (scope === getSnapshot().scope) return;
      update({ scope, ...beginning() });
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

/**
 * Another scope begins at its first person from its very first drawing. Within a scope the people
 * count before the index: pages restored at a cold start lack those who were passed, and a reset of
 * the pages brings them back. While `searchesOn`, the place of people not yet found is past the end.
 */
export function indexIn(
  { index, scope, inView }: DiscoveryBrowseState,
  scopeText: string | null,
  people: readonly { readonly id: string }[],
  searchesOn: boolean,
): number {
  if (scopeText !== null && scopeText !== scope) return 0;
  const found = inView.map((id) => people.findIndex((person) => person.id === id));
  return found.find((at) => at >= 0) ?? (searchesOn && found.length > 0 ? people.length : index);
}

import { createLatest } from '../../core/async/latest';
import { isOutcomeUnknown } from '../../core/errors/outcome';
import { createStore } from '../../core/state/store';
import type { CursorPage, DictionaryHistoryRecord } from '../../learning/data/learningRecords';
import { type LearningScope, scoped } from '../../learning/data/learningScope';
import { isHanzi } from '../letters/hanLetters';
import type { HanziEntry } from './hanziRecords';

export const RECENT_COUNT = 5;

interface HistoryPorts {
  history(cursor: string | null, signal: AbortSignal): Promise<CursorPage<DictionaryHistoryRecord>>;
  clearHistory(): Promise<void>;
  lookup(character: string, signal: AbortSignal): Promise<HanziEntry>;
}

interface HistoryState {
  readonly items: readonly DictionaryHistoryRecord[];
  /** The entries of recent single characters. */
  readonly details: ReadonlyMap<string, HanziEntry>;
  readonly nextCursor: string | null;
  readonly loading: boolean;
  readonly clearing: boolean;
  /** Which of the two failed last. */
  readonly error: 'load' | 'clear' | null;
  /** Why the first page is missing or old, until a read succeeds. */
  readonly readError: unknown;
}

const EMPTY = { items: [], details: new Map(), nextCursor: null, readError: null };

export const distinctQueries = (items: readonly DictionaryHistoryRecord[]): string[] => [
  ...new Set(items.map(({ queryText }) => queryText)),
];

export function createDictionaryHistory(scope: LearningScope, ports: HistoryPorts) {
  const { getSnapshot, subscribe, update } = createStore<HistoryState>({
    ...EMPTY,
    loading: false,
    clearing: false,
    error: null,
  });
  const loads = createLatest(scope.current);

  async function detailsOf(items: readonly DictionaryHistoryRecord[], signal: AbortSignal) {
    const letters = distinctQueries(items).filter(isHanzi).slice(0, RECENT_COUNT);
    const lookups = await Promise.allSettled(letters.map((one) => ports.lookup(one, signal)));
    return lookups.flatMap((lookup) =>
      lookup.status === 'fulfilled' ? [[lookup.value.character, lookup.value] as const] : [],
    );
  }

  async function read(append: boolean): Promise<void> {
    const { nextCursor, items, details } = getSnapshot();
    const { signal, isCurrent } = loads.begin();
    update({ loading: true, error: null });
    try {
      const page = await ports.history(append ? nextCursor : null, signal);
      if (!isCurrent()) return;
      update({
        items: append ? [...items, ...page.items] : page.items,
        nextCursor: page.nextCursor,
        ...(!append && { readError: null }),
      });
      const found = await detailsOf(page.items, signal);
      if (!isCurrent()) return;
      update({ details: new Map(append ? [...details, ...found] : found), loading: false });
    } catch (readError) {
      if (!isCurrent()) return;
      update({ error: 'load', loading: false, ...(!append && { readError }) });
    }
  }

  /** A first page replaces a running load; a further page gives way to it. */
  async function load(append = false): Promise<void> {
    const { clearing, loading, nextCursor } = getSnapshot();
    if (!scope.canSend() || !scope.current() || clearing) return;
    if (!append || (!loading && nextCursor !== null)) await read(append);
  }

  function suspend(): void {
    loads.cancel();
    update({ loading: false });
  }

  /** True when the list was emptied. */
  async function clear(): Promise<boolean> {
    if (getSnapshot().clearing || !scope.canSend() || !scope.current()) return false;
    loads.cancel();
    update({ loading: false, clearing: true, error: null });
    try {
      await scoped(scope, ports.clearHistory);
      // Also when the screen was left meanwhile: a return during the clear reads nothing anew.
      update({ ...EMPTY, clearing: false });
      return true;
    } catch (failure) {
      if (!scope.current()) return false;
      // Only the list can tell what became of a clear whose answer was lost.
      const reads = isOutcomeUnknown(failure);
      if (reads) await read(false);
      const { items, error } = getSnapshot();
      const emptied = reads && error === null && items.length === 0;
      update({ clearing: false, error: emptied ? null : (error ?? 'clear') });
      return emptied;
    }
  }

  return { getSnapshot, subscribe, load, clear, suspend };
}

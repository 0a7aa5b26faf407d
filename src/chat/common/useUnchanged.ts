import { useLayoutEffect, useMemo, useRef } from 'react';
import { replaceEqualDeep } from '../../core/query';

/**
 * Every read brings new objects. This hands back the former object of each item that says the same,
 * wherever it has moved to, and the former list if all do; memoised rows are then not drawn again.
 * `idOf` must not change between drawings.
 */
export function useUnchanged<Item>(
  items: readonly Item[],
  idOf: (item: Item) => string,
): readonly Item[] {
  const former = useRef(items);
  const kept = useMemo(() => {
    const before = former.current;
    const byId = new Map(before.map((item) => [idOf(item), item]));
    const next = items.map((item): Item => replaceEqualDeep(byId.get(idOf(item)), item));
    const isSame = next.length === before.length && next.every((item, at) => item === before[at]);
    return isSame ? before : next;
  }, [items, idOf]);
  useLayoutEffect(() => {
    former.current = kept;
  }, [kept]);
  return kept;
}

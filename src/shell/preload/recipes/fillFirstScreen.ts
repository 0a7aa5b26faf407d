/*
 * Decides how many items of a paged list make up its first screen. One function reads pages and
 * adds up weights until a target is met; the other wraps it for a task's list that may open at an
 * anchor, giving items before the anchor no weight. Gaps go to the task as partial results, and
 * the items found so far are still returned.
 */
import type { PreloadTask } from '../task/PreloadTask';
import type { PagedList } from '../task/queryReads';

const MAX_PAGES = 20;

interface ListPage<Item> {
  readonly items: readonly Item[];
  readonly next: string | undefined;
}

/** Reads page after page until the items weigh as much as the target; gives those items. */
export async function fillFirstScreen<Item>(
  readPage: (extend: boolean, index: number) => Promise<ListPage<Item> | undefined>,
  idOf: (item: Item) => string,
  weightOf: (item: Item) => number,
  target: number,
  reportGap: (reason: string) => void = () => {},
): Promise<Item[]> {
  const filled: Item[] = [];
  const ids = new Set<string>();
  const cursors = new Set<string>();
  let total = 0;

  function endWith(gap: string): Item[] {
    reportGap(gap);
    return filled;
  }

  // A target of zero or less reads nothing.
  for (let index = 0; total < target; index += 1) {
    if (index === MAX_PAGES) return endWith('pagination-window-limit');
    const page = await readPage(index > 0, index);
    if (!page) return endWith('missing-page');
    const known = ids.size;
    for (const item of page.items) {
      // Repeats are dropped, as pages can overlap when a list shifts between reads.
      if (total >= target || ids.has(idOf(item))) continue;
      ids.add(idOf(item));
      filled.push(item);
      total += Math.max(0, weightOf(item));
    }
    // Running out of pages is a normal end and reports no gap.
    if (total >= target || !page.next) break;
    // A further page is promised, yet this one brought no new item or its cursor was seen before.
    if (ids.size === known || cursors.has(page.next)) return endWith('pagination-no-progress');
    cursors.add(page.next);
  }
  return filled;
}

interface Screenful<Item> {
  /** The item at which the person left the list. */
  readonly anchor: string | null;
  readonly weightOf: (item: Item) => number;
  readonly target: number;
}

/** The items that a list opens with: from its anchor on or, when that is gone, from its top. */
export async function firstScreenOf<Page extends { readonly items: readonly { id: string }[] }>(
  task: PreloadTask,
  list: PagedList<Page>,
  { anchor, weightOf, target }: Screenful<Page['items'][number]>,
): Promise<Page['items'][number][]> {
  let isReached = anchor === null;
  const filled = await fillFirstScreen<Page['items'][number]>(
    async (extend, index) => {
      const page = await task.page(list, extend, index);
      return page && { items: page.items, next: list.next(page) };
    },
    ({ id }) => id,
    (item) => {
      // Relies on being called once per new item, in list order: from the anchor on, weights
      // count.
      isReached ||= item.id === anchor;
      return isReached ? weightOf(item) : 0;
    },
    target,
    (gap) => task.partial(gap),
  );

  const start = filled.findIndex(({ id }) => id === anchor);
  if (start >= 0) return filled.slice(start);
  // The anchor was null or never found, so weights are added afresh from the top, where the first
  // pass may have counted nothing.
  let total = 0;
  return filled.filter((item) => {
    const fits = total < target;
    total += weightOf(item);
    return fits;
  });
}

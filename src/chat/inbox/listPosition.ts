// Brings a new list back to where the last one stood. Until that is over, or the person takes the
// list in hand, the rows that pass by are not where they have scrolled to.

const SETTLE_MS = 200;
const RETRY_MS = 120;

interface Scroller {
  toOffset(offset: number): void;
  toIndex(index: number): void;
}

export function createListPosition(
  start: { readonly offset: number; readonly index: number },
  scroller: Scroller,
) {
  const timers: ReturnType<typeof setTimeout>[] = [];
  let placed = false;
  let settled = false;
  let retried = false;

  function cancel(): void {
    for (const timer of timers.splice(0)) clearTimeout(timer);
  }

  function settle(): void {
    cancel();
    settled = true;
  }

  return {
    cancel,
    settle,
    isSettled: () => settled,

    place(): void {
      if (placed || settled) return;
      placed = true;
      if (start.offset) scroller.toOffset(start.offset);
      else if (start.index > 0) scroller.toIndex(start.index);
      timers.push(setTimeout(settle, SETTLE_MS));
    },

    /** The row has not been measured yet. */
    missed({ index, averageItemLength }: { index: number; averageItemLength: number }): void {
      scroller.toOffset(index * averageItemLength);
      if (!retried) timers.push(setTimeout(() => scroller.toIndex(index), RETRY_MS));
      retried = true;
    },
  };
}

// Remembers which row of a plain scroll view lies under the top bars, and goes back to it once.

interface ScrollAnchorPorts {
  /** The row to go back to, if any. */
  readonly pending: string | null;
  readonly isEnabled: () => boolean;
  /** How much of the scroll view the top bars hide. */
  readonly topInset: () => number;
  readonly storedOffset: (id: string) => number;
  readonly store: (id: string, offset: number) => void;
  readonly clear: () => void;
  readonly scrollTo: (y: number) => void;
}

export function createScrollAnchor(ports: ScrollAnchorPorts) {
  let { pending } = ports;
  let section = 0;
  let list = 0;
  const rows = new Map<string, number>();

  function restore(): void {
    if (pending === null || !ports.isEnabled()) return;
    const id = pending;
    const top = rows.get(id);
    if (top === undefined || section <= 0) return;
    pending = null;
    ports.scrollTo(Math.max(0, section + list + top - ports.topInset() + ports.storedOffset(id)));
  }

  return {
    restore,
    isRestoring: () => pending !== null,
    // Each takes null for a view that is gone.
    sectionLayout(y: number | null): void {
      section = y ?? 0;
      restore();
    },
    listLayout(y: number | null): void {
      list = y ?? 0;
      restore();
    },
    rowLayout(id: string, y: number | null): void {
      if (y === null) rows.delete(id);
      else rows.set(id, y);
      restore();
    },
    onScrollBeginDrag(): void {
      pending = null;
    },
    onScroll(y: number): void {
      if (pending !== null || !ports.isEnabled()) return;
      const line = y + ports.topInset() - section - list;
      if (line < 0) {
        ports.clear();
        return;
      }
      let found: { id: string; top: number } | undefined;
      for (const [id, top] of rows) {
        if (top <= line + 1 && (!found || top > found.top)) found = { id, top };
      }
      if (found) ports.store(found.id, Math.max(0, line - found.top));
    },
  };
}

export type ScrollAnchor = ReturnType<typeof createScrollAnchor>;

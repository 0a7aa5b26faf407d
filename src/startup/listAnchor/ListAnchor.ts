// Keeps a list's place across a cold start: saves the row at the top while the user scrolls, and
// scrolls back to it once it is loaded again. Until that has ended nothing is saved, so that a
// half-finished return never overwrites the place.
import type { StartupCache } from '../snapshot/StartupCache';

const MAX_RETRIES = 4;
const RETRY_DELAY_MS = 120;
const ROUNDING = 2;

interface AnchoredList {
  scrollToOffset(params: { offset: number; animated: boolean }): void;
  scrollToIndex(params: { index: number; animated: boolean; viewOffset?: number }): void;
}

interface ListAnchorInputs {
  readonly key: readonly unknown[];
  readonly items: readonly { readonly id: string }[];
  readonly canSave: boolean;
  readonly canRestore: boolean;
}

type Anchors = Pick<StartupCache, 'anchor' | 'anchorOffset' | 'setAnchor' | 'clearAnchor'>;

export class ListAnchor {
  list: AnchoredList | null = null;
  inputs: ListAnchorInputs = { key: [], items: [], canSave: false, canRestore: false };
  private settled = false;
  private retries = 0;
  private target: string | null = null;
  private targetOffset = 0;
  private scrolling = false;
  private scrollOffset = 0;
  private firstVisible: string | null = null;
  private readonly rowTops = new Map<string, number>();
  private retryTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly anchors: Anchors) {}

  /** Another list, or the first: from its top. */
  reset(): void {
    this.cancelRetry();
    this.settled = false;
    this.retries = 0;
    this.target = null;
    this.scrolling = false;
    this.scrollOffset = 0;
    this.firstVisible = null;
    this.list?.scrollToOffset({ offset: 0, animated: false });
  }

  /** Begins to return to the stored row. Gives back a function that calls the scroll off. */
  restore(): (() => void) | undefined {
    const { key, items, canRestore } = this.inputs;
    if (this.settled || !canRestore || items.length === 0) return undefined;
    const id = this.anchors.anchor(key);
    if (id === null || !items.some((item) => item.id === id)) {
      this.settled = true;
      return undefined;
    }
    this.target = id;
    this.targetOffset = this.anchors.anchorOffset(key, id);
    const frame = requestAnimationFrame(() => this.scrollToTarget());
    return () => cancelAnimationFrame(frame);
  }

  cancelRetry(): void {
    clearTimeout(this.retryTimer);
  }

  private get isPending(): boolean {
    return !this.settled && this.inputs.canRestore;
  }

  private scrollToTarget(): void {
    const index = this.indexOf(this.target);
    if (!this.isPending || index < 0) return;
    this.scrolling = true;
    this.list?.scrollToIndex({
      index,
      animated: false,
      ...(this.targetOffset !== 0 && { viewOffset: -this.targetOffset }),
    });
    this.settleOnArrival();
  }

  /** A row that was at the top all along is reported by no event of its own. */
  private settleOnArrival(): void {
    if (!this.scrolling || this.target === null || this.firstVisible !== this.target) return;
    const top = this.rowTops.get(this.target);
    if (top === undefined || this.scrollOffset >= top + this.targetOffset - ROUNDING) {
      this.settled = true;
    }
  }

  /** The row was not laid out yet: goes near it, which makes the list draw it, and tries again. */
  scrollFailed(index: number, averageLength: number): void {
    this.scrolling = false;
    if (!this.isPending) return;
    this.list?.scrollToOffset({ offset: index * averageLength, animated: false });
    if (this.retries >= MAX_RETRIES) return;
    this.retries += 1;
    this.cancelRetry();
    this.retryTimer = setTimeout(() => this.scrollToTarget(), RETRY_DELAY_MS);
  }

  dragged(): void {
    this.cancelRetry();
    this.settled = true;
    this.target = null;
  }

  scrolled(offset: number): void {
    this.scrollOffset = offset;
    this.settleOnArrival();
    this.save();
  }

  visibleChanged(firstId: string | null): void {
    this.firstVisible = firstId;
    this.settleOnArrival();
    this.save();
  }

  rowLaidOut(id: string, top: number): void {
    this.rowTops.set(id, top);
    if (this.isPending && this.bringsNearer(id)) {
      this.cancelRetry();
      this.retryTimer = setTimeout(() => this.scrollToTarget(), 0);
    }
    this.save();
  }

  /**
   * A list that draws few rows at a time outlasts the retries. And it scrolls no further than it has
   * drawn, so the target gets to the top only once enough rows stand below it.
   */
  private bringsNearer(drawnId: string): boolean {
    if (!this.scrolling) return this.retries >= MAX_RETRIES;
    return this.indexOf(drawnId) >= this.indexOf(this.target);
  }

  private indexOf(rowId: string | null): number {
    return this.inputs.items.findIndex(({ id }) => id === rowId);
  }

  rowGone(id: string): void {
    this.rowTops.delete(id);
  }

  private save(): void {
    const { key, canSave } = this.inputs;
    const id = this.firstVisible;
    if (!this.settled || !canSave || id === null) return;
    const top = this.rowTops.get(id);
    // At the very top, with a header above the first row, there is no place to keep.
    if (this.scrollOffset <= 0 && top !== undefined && top > 0) this.anchors.clearAnchor(key);
    else if (top === undefined) this.anchors.setAnchor(key, id);
    else this.anchors.setAnchor(key, id, this.scrollOffset - top);
  }
}

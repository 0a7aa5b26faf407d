// Which row of a wheel is in the middle, and when the wheel rests there: no finger on it, no
// momentum, no scrolling.

const IDLE_MS = 180;
const ON_ROW = 0.5;

export interface WheelRows {
  readonly count: number;
  readonly rowHeight: number;
  /**
   * Another row may be the nearest to the middle now. Without a hand it may also be a late report of
   * a place that the wheel was put to earlier.
   */
  readonly onTurn?: (index: number, byHand: boolean) => void;
  readonly onRest: (index: number, byHand: boolean) => void;
}

export function createWheel(
  read: () => WheelRows,
  scrollTo: (offset: number, animated: boolean) => void,
) {
  let offset = 0;
  let motion: 'still' | 'drag' | 'momentum' | 'rolling' = 'still';
  let byHand = false;
  let idle: ReturnType<typeof setTimeout> | undefined;

  const stop = () => clearTimeout(idle);
  const offsetOf = (index: number) => index * read().rowHeight;

  function nearest(): number {
    const { count, rowHeight } = read();
    return Math.min(count - 1, Math.max(0, Math.round(offset / rowHeight)));
  }

  function rest(index: number, chosen: boolean): void {
    stop();
    motion = 'still';
    byHand = false;
    read().onRest(index, chosen);
  }

  function settle(): void {
    stop();
    const index = nearest();
    if (Math.abs(offset - offsetOf(index)) <= ON_ROW) {
      rest(index, byHand);
      return;
    }
    motion = 'rolling';
    scrollTo(offsetOf(index), true);
  }

  function awaitRest(): void {
    stop();
    idle = setTimeout(settle, IDLE_MS);
  }

  return {
    stop,
    /** Puts a row in the middle without anybody having chosen it. A wheel that turns is left alone. */
    place(index: number): void {
      if (motion !== 'still') return;
      offset = offsetOf(index);
      scrollTo(offset, false);
    },
    /** A tapped row is chosen at once. */
    pick: (index: number): void => rest(index, true),
    /** A tapped row is chosen when the wheel has rolled there. */
    rollTo(index: number): void {
      stop();
      motion = 'rolling';
      if (Math.abs(offset - offsetOf(index)) <= ON_ROW) settle();
      else scrollTo(offsetOf(index), true);
    },
    begin(kind: 'drag' | 'momentum'): void {
      stop();
      motion = kind;
      byHand = true;
    },
    scrolled(to: number): void {
      if (motion === 'still') {
        if (Math.abs(to - offset) < 1) return;
        motion = 'rolling';
      }
      offset = to;
      read().onTurn?.(nearest(), byHand);
      if (motion === 'rolling') awaitRest();
    },
    dragEnded(at: number): void {
      motion = 'rolling';
      offset = at;
      awaitRest();
    },
    momentumEnded(at: number): void {
      // A finger that catches a rolling wheel ends its momentum, too.
      if (motion === 'drag') return;
      offset = at;
      settle();
    },
  };
}

export function wheelRowHeight(isLao: boolean, fontScale: number): number {
  return Math.ceil(Math.max(48, (isLao ? 30 : 24) * fontScale + 16));
}

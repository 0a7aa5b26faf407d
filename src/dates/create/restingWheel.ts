// A wheel that names its row only once it is still: no finger on it, no momentum, no scrolling.
const IDLE_MS = 180;
const ON_ROW = 0.5;

export interface WheelRows {
  readonly count: number;
  readonly rowHeight: number;
  /** Another row may be the nearest to the middle now. */
  readonly onTurn?: (index: number) => void;
  readonly onRest: (index: number) => void;
}

export function createRestingWheel(
  read: () => WheelRows,
  scrollTo: (offset: number, animated: boolean) => void,
) {
  let offset = 0;
  let motion: 'none' | 'placed' | 'drag' | 'momentum' = 'none';
  let idle: ReturnType<typeof setTimeout> | undefined;

  const stop = () => clearTimeout(idle);
  const offsetOf = (index: number) => index * read().rowHeight;

  function nearest(): number {
    const { count, rowHeight } = read();
    return Math.min(count - 1, Math.max(0, Math.round(offset / rowHeight)));
  }

  function settle(): void {
    stop();
    const index = nearest();
    if (Math.abs(offset - offsetOf(index)) > ON_ROW) scrollTo(offsetOf(index), true);
    else read().onRest(index);
  }

  function awaitRest(): void {
    stop();
    idle = setTimeout(settle, IDLE_MS);
  }

  return {
    stop,
    /** Puts a row in the middle without anybody having chosen it. */
    place(index: number): void {
      stop();
      motion = 'placed';
      offset = offsetOf(index);
      scrollTo(offset, false);
    },
    rollTo(index: number): void {
      stop();
      motion = 'none';
      scrollTo(offsetOf(index), true);
    },
    begin(kind: 'drag' | 'momentum'): void {
      stop();
      motion = kind;
    },
    scrolled(to: number): void {
      if (motion === 'placed') {
        if (Math.abs(to - offset) < 1) return;
        motion = 'none';
      }
      offset = to;
      read().onTurn?.(nearest());
      if (motion === 'none') awaitRest();
    },
    dragEnded(at: number): void {
      motion = 'none';
      offset = at;
      awaitRest();
    },
    momentumEnded(at: number): void {
      // A finger that catches a rolling wheel ends its momentum, too.
      if (motion === 'drag') return;
      motion = 'none';
      offset = at;
      settle();
    },
  };
}

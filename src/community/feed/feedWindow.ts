// Which rows of the feed may load: those on screen, one screen behind, and more screens ahead the
// faster the person scrolls.
import { changes, createStore } from '../../core/state/store';

const MOST_ROWS_AHEAD = 16;
const RESTING_SCREENS = 2;
const REST_AFTER_MS = 800;
const JITTER = 2;

function preloadScreens(screensPerSecond: number): number {
  if (screensPerSecond >= 3) return 4;
  return screensPerSecond >= 1 ? 3 : RESTING_SCREENS;
}

/** Both ends count; `end` may lie beyond the last row. */
export function feedPreloadRange(first: number, last: number, direction: number, screens: number) {
  const span = Math.max(1, last - first + 1);
  const ahead = Math.min(MOST_ROWS_AHEAD, span * screens);
  const [above, below] = direction === 1 ? [span, ahead] : [ahead, span];
  return { start: Math.max(0, first - above), end: last + below };
}

export interface FeedWindowState {
  readonly first: number;
  readonly last: number;
  /** 1 downwards, -1 upwards. */
  readonly direction: number;
  readonly screens: number;
  /** Until the first frames are drawn, only rows on screen load. */
  readonly settled: boolean;
}

export function rowLoad(state: FeedWindowState, index: number): 'visible' | 'prefetch' | 'off' {
  const { first, last, direction, screens, settled } = state;
  if (index >= first && index <= last) return 'visible';
  const { start, end } = feedPreloadRange(first, last, direction, screens);
  return settled && index >= start && index <= end ? 'prefetch' : 'off';
}

export function createFeedWindow() {
  const store = createStore<FeedWindowState>({
    first: 0,
    last: 1,
    direction: 1,
    screens: RESTING_SCREENS,
    settled: false,
  });
  let focused = false;
  let focusedBefore = false;
  let offset = 0;
  let sampledAt: number | null = null;
  let rest: ReturnType<typeof setTimeout> | undefined;

  function change(next: Partial<FeedWindowState>): void {
    if (changes(store.getSnapshot(), next)) store.update(next);
  }

  return {
    getSnapshot: store.getSnapshot,
    subscribe: store.subscribe,
    settle: () => change({ settled: true }),

    /** Gives the offset to return to, from the second time on. */
    focus(): number | null {
      const returnTo = focusedBefore ? offset : null;
      focused = true;
      focusedBefore = true;
      sampledAt = null;
      return returnTo;
    },

    blur(): void {
      focused = false;
      clearTimeout(rest);
    },

    rowsShown(indexes: readonly number[]): void {
      change({ first: Math.min(...indexes), last: Math.max(...indexes) });
    },

    scrolled(y: number, viewportHeight: number): void {
      if (!focused) {
        // A hidden list may be scrolled to its top by the platform; that is no place to return to.
        if (!focusedBefore) offset = y;
        return;
      }
      const now = Date.now();
      const elapsed = now - (sampledAt ?? now);
      const moved = y - offset;
      offset = y;
      sampledAt = now;
      if (elapsed <= 0 || Math.abs(moved) <= JITTER) return;
      const speed = Math.abs(moved) / Math.max(1, viewportHeight) / (elapsed / 1000);
      change({ direction: moved > 0 ? 1 : -1, screens: preloadScreens(speed) });
      clearTimeout(rest);
      rest = setTimeout(() => change({ screens: RESTING_SCREENS }), REST_AFTER_MS);
    },
  };
}

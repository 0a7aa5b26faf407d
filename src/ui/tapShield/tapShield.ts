// The second of two quick taps lands on whatever the first has brought: the back arrow of the
// screen beneath, the scrim of a new dialog. So the spot of a tap that brought something new takes
// no touch for a moment. All the rest of the screen answers at once.
import { createStore } from '../../core/state/store';

export interface Spot {
  readonly x: number;
  readonly y: number;
}

/** How far from the first tap a finger comes down for the second. */
export const REACH = 24;
/** Android's own limit for a double tap. */
const SHIELD_MS = 300;
/** What appears later than this after a touch was not brought by it, even on a slow phone. */
const CAUSE_MS = 1000;
/** Unless it is what a server answered to the touch. */
const ANSWER_MS = 15_000;

export function createTapShield() {
  const { getSnapshot, subscribe, set } = createStore<Spot | null>(null);
  let lastTouch: { readonly spot: Spot; readonly at: number } | null = null;
  let scrolls = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function raiseWithin(ms: number): void {
    if (!lastTouch || performance.now() - lastTouch.at > ms) return;
    set(lastTouch.spot);
    clearTimeout(timer);
    timer = setTimeout(() => set(null), SHIELD_MS);
  }

  return {
    getSnapshot,
    subscribe,
    noteTouch(spot: Spot): void {
      lastTouch = { spot, at: performance.now() };
    },
    /** A touch has turned into scrolling. It may well begin where the last tap was. */
    noteScroll(): void {
      scrolls += 1;
    },
    /** What it gives tells later whether the finger has neither scrolled nor been elsewhere since. */
    follow(): () => boolean {
      const from = lastTouch?.spot;
      const before = scrolls;
      return () => {
        const to = lastTouch?.spot;
        if (scrolls !== before) return false;
        return !from || !to || Math.hypot(to.x - from.x, to.y - from.y) <= REACH;
      };
    },
    /** Something new has appeared. Without a touch before it, as after a key, nothing is shielded. */
    raise: () => raiseWithin(CAUSE_MS),
    /** The same for what may have waited for a server. */
    raiseOnAnswer: () => raiseWithin(ANSWER_MS),
  };
}

export const tapShield = createTapShield();

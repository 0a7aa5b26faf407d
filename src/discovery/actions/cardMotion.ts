// One person's card, and the one action that may move it at a time. Whoever wants to move the card
// takes a handle first; a reset makes every handle stale, so that a late animation or a late answer
// of the server never moves a card that nobody sees any more.
import { createStore } from '../../core/state/store';

const RETURN_MS = 220;
const DRAGGED_EXIT_MS = 280;
const EXIT_MS = 400;

export interface CardAction {
  current(): boolean;
  drag(offset: number): void;
  /** Returns the card to rest; it has no effect once the action has been committed. */
  release(): void;
  /** Answers whether the deck has moved on. */
  advance(direction: 'left' | 'right'): Promise<boolean>;
  /** Answers whether `open` has run. */
  openConversation(open: (token?: string) => void): boolean;
}

/** `progress` is how far the front card has left, `rear` how far the next has risen; both 0 to 1. */
export interface CardPose {
  face(sign: -1 | 1): void;
  /** Stops an animation too. */
  set(progress: number, rear: number): void;
  animate(target: 0 | 1, duration: number, done: (finished: boolean) => void): void;
}

export interface CardSurroundings {
  readonly width: number;
  readonly height: number;
  readonly reducedMotion: boolean;
  /** The card is active and seen, in the session that it was drawn in. */
  readonly mayAct: () => boolean;
  /** Exactly false keeps the person. */
  readonly onNext: () => boolean | Promise<boolean>;
  readonly onMoving: (moving: boolean) => void;
  readonly transition: { prepare(): string | undefined; clear(token: string): void } | null;
}

/** Far enough for the corner of a card that is turned by 10° to be out of sight. */
export const exitDistance = (width: number, height: number): number =>
  width + (height * Math.sin(Math.PI / 18)) / 2 + 32;

export function createCardMotion(pose: CardPose, now: () => CardSurroundings) {
  const locked = createStore(false);
  let holder: CardAction | null = null;
  let endExit: ((finished: boolean) => void) | null = null;
  let mounted = true;

  function unlock(): void {
    holder = null;
    locked.set(false);
    now().onMoving(false);
  }

  function reset(): void {
    unlock();
    pose.set(0, 0);
    endExit?.(false);
    endExit = null;
  }

  function exit(direction: 'left' | 'right', duration: number): Promise<boolean> {
    now().onMoving(true);
    pose.face(direction === 'left' ? -1 : 1);
    return new Promise((resolve) => {
      endExit = resolve;
      pose.animate(1, duration, resolve);
    });
  }

  async function commit(): Promise<boolean> {
    now().onMoving(false);
    try {
      return (await now().onNext()) !== false;
    } catch {
      // The deck tells why it could not move on; the card only has to come back.
      return false;
    }
  }

  function grant(): CardAction {
    let phase: 'held' | 'returning' | 'exiting' | 'closed' = 'held';
    let dragged = false;
    const holds = () => holder === action;
    const current = () => holds() && now().mayAct();

    const action: CardAction = {
      current,

      drag(offset) {
        if (phase !== 'held' || !current()) return;
        const { width, height, onMoving } = now();
        const travel = Math.abs(offset);
        if (!dragged) onMoving(true);
        dragged = true;
        pose.face(offset < 0 ? -1 : 1);
        pose.set(
          Math.min(travel / exitDistance(width, height), 0.9),
          Math.min(travel / width, 0.85),
        );
      },

      release() {
        if (phase === 'closed' || phase === 'returning' || !holds()) return;
        if (!dragged || !current() || now().reducedMotion) {
          reset();
          return;
        }
        phase = 'returning';
        pose.animate(0, RETURN_MS, () => {
          if (holds()) reset();
        });
      },

      async advance(direction) {
        if (phase !== 'held') return false;
        if (!current()) {
          action.release();
          return false;
        }
        phase = 'exiting';
        const isOut =
          now().reducedMotion || (await exit(direction, dragged ? DRAGGED_EXIT_MS : EXIT_MS));
        if (isOut && current()) {
          phase = 'closed';
          // The lock stays: the next person's card takes this one's place.
          if (await commit()) return true;
        }
        if (holds()) reset();
        return false;
      },

      openConversation(open) {
        if (phase !== 'held' || !current()) return false;
        const { transition } = now();
        const token = transition?.prepare();
        if (transition && token === undefined) return false;
        phase = 'closed';
        try {
          open(token);
          return true;
        } catch (failure) {
          phase = 'held';
          if (token !== undefined) transition?.clear(token);
          action.release();
          throw failure;
        }
      },
    };
    return action;
  }

  return {
    /** Whether an action holds the card. */
    getSnapshot: locked.getSnapshot,
    subscribe: locked.subscribe,
    reset,

    begin(): CardAction | undefined {
      if (holder || !mounted || !now().mayAct()) return undefined;
      holder = grant();
      locked.set(true);
      return holder;
    },

    activate(): void {
      mounted = true;
    },
    dispose(): void {
      mounted = false;
      reset();
    },
  };
}

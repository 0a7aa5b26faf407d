import { OVERLAY_TOKENS } from '../../design/tokens';

/** Along the sides of the window a swipe belongs to the system's back gesture. */
const EDGE = 24;
const STEEPNESS = 1.5;
/** Upward speed, in pixels per millisecond, that calls a dismissal off. */
const RECALL_SPEED = -0.1;

interface DragMove {
  dx: number;
  dy: number;
  /** Where the finger is now; 0 when the platform does not tell. */
  moveX: number;
  x0: number;
}

/** Whether a touch that began at `x` may drag the sheet at all. */
export const beginsInside = (x: number, windowWidth: number): boolean =>
  x > EDGE && x < windowWidth - EDGE;

/** Whether a moving finger pulls the sheet down, rather than scrolling or swiping sideways. */
export function pullsDown({ dx, dy, moveX, x0 }: DragMove, windowWidth: number): boolean {
  return (
    beginsInside(moveX > 0 ? moveX - dx : x0, windowWidth) &&
    dy > OVERLAY_TOKENS.swipeStart &&
    dy > STEEPNESS * Math.abs(dx)
  );
}

/** Whether a release after `dy` pixels, at `vy` pixels per millisecond, closes the sheet. */
export const dismisses = (dy: number, vy: number): boolean =>
  dy > OVERLAY_TOKENS.swipeDismiss && vy >= RECALL_SPEED;

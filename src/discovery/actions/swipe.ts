const CLAIM_TRAVEL = 12;
const FLING_TRAVEL = 36;
/** In points per millisecond. */
const FLING_SPEED = 0.65;

/** Anything steeper belongs to the scroll view around the card. */
export const claimsSwipe = (dx: number, dy: number, fingers: number): boolean =>
  fingers === 1 && Math.abs(dx) > CLAIM_TRAVEL && Math.abs(dx) > 1.5 * Math.abs(dy);

/** Where the card goes when the finger lifts. */
export function swipeOutcome(
  travel: number,
  velocity: number,
  width: number,
): 'back' | 'left' | 'right' {
  const threshold = Math.max(72, Math.min(120, 0.25 * width));
  const isFling =
    Math.abs(travel) >= FLING_TRAVEL && Math.abs(velocity) >= FLING_SPEED && travel * velocity > 0;
  if (Math.abs(travel) < threshold && !isFling) return 'back';
  return travel < 0 ? 'left' : 'right';
}

// What a finger does to the two sliders. A track is measured anew for every gesture, since its sheet
// slides and scrolls; the answer comes later, and counts only for the gesture that asked.
import { fractionOf, nearestThumb, snap } from '../../ui/fields/rangeSlider';
import { AGES } from './ages';

/** The right end means no limit. */
export const DISTANCES = { minimum: 1, maximum: 101, step: 1 } as const;
/** The rail's inset at each end of the distance track. */
export const GUTTER = 12;
/** A finger further than this from the distance thumb makes it jump. */
const JUMP = 24;

export interface Track {
  readonly left: number;
  readonly width: number;
}

/** Takes hold of a slider at a point; the result moves it by the way that the finger has gone since. */
export type Grip = (x: number, track: Track, isTap: boolean) => ((travel: number) => void) | null;

export function ageGrip(
  ages: () => readonly [number, number],
  setThumb: (thumb: number, age: number) => void,
): Grip {
  const span = AGES.maximum - AGES.minimum;
  return (x, { left, width }) => {
    if (width <= 0) return null;
    const start = AGES.minimum + (span * (x - left)) / width;
    const thumb = nearestThumb(ages(), start);
    return (travel) => setThumb(thumb, start + (span * travel) / width);
  };
}

export function distanceGrip(value: () => number, set: (kilometres: number) => void): Grip {
  const span = DISTANCES.maximum - DISTANCES.minimum;
  return (x, { left, width }, isTap) => {
    const rail = width - 2 * GUTTER;
    if (rail <= 0) return null;
    const finger = x - left - GUTTER;
    const jumps = Math.abs(finger - fractionOf(value(), DISTANCES) * rail) > JUMP;
    if (isTap && !jumps) return null;
    const start = jumps ? snap(DISTANCES.minimum + (span * finger) / rail, DISTANCES) : value();
    return (travel) => set(start + (span * travel) / rail);
  };
}

export function createTrackGesture(grip: Grip, measure: (answer: (track: Track) => void) => void) {
  let touchX: number | null = null;
  let hasDragged = false;
  let drag: { startX: number; travel: number; move: ReturnType<Grip> } | null = null;

  return {
    touch(x: number): void {
      touchX = x;
      hasDragged = false;
      drag = null;
    },

    grab(x: number): void {
      const startX = touchX ?? x;
      const own: typeof drag = { startX, travel: x - startX, move: null };
      drag = own;
      hasDragged = true;
      measure((track) => {
        if (drag !== own) return;
        own.move = grip(startX, track, false);
        own.move?.(own.travel);
      });
    },

    pull(x: number): void {
      if (!drag) return;
      drag.travel = x - drag.startX;
      drag.move?.(drag.travel);
    },

    stop(): void {
      drag = null;
    },

    /** A browser sends a click after a drag with the mouse as well, and one without any touch. */
    tap(): void {
      const x = touchX;
      touchX = null;
      if (x !== null && !hasDragged) measure((track) => grip(x, track, true)?.(0));
    },
  };
}

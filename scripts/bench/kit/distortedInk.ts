/*
 * Makes repeatable imitation handwriting from a character's strokes: one squeeze and slant for the
 * whole character, an offset for each stroke, a jitter for each point, then at most one slip. The
 * same seed and order of calls give the same ink.
 */
import type { Line } from '../../../src/platform/recogniser/inkShape';
import { linesOf } from '../../symbols/characterData';

/** The same numbers from −1 to 1 in every run. */
export function noise(seed: number): () => number {
  // A seed of 0 would stay 0 and give −1 for ever.
  let state = seed;
  return () => {
    state = (state * 48271) % 2147483647;
    return (state / 2147483647) * 2 - 1;
  };
}

export type Slip = 'none' | 'order' | 'backwards' | 'missing' | 'extra';

/** A character as a hasty hand writes it: slanted, squeezed, each stroke a little out of place. */
export function distortedInk(character: string, random: () => number, slip: Slip): Line[] {
  const [wide, high] = [1 + 0.2 * random(), 1 + 0.2 * random()];
  const [slant, tilt] = [0.15 * random(), 0.1 * random()];
  const lines = linesOf(character).map((line): Line => {
    const [offX, offY] = [40 * random(), 40 * random()];
    return line.map(([x, y]) => [
      0.25 * (wide * x + slant * y + offX + 15 * random()),
      0.25 * (high * y + tilt * x + offY + 15 * random()),
    ]);
  });
  // Drawn whatever the slip, so each slip uses up equally many random numbers.
  const at = Math.floor(Math.abs(random()) * lines.length);
  if (slip === 'order') return lines.reverse();
  if (slip === 'backwards')
    return lines.map((line, index) => (index === at ? [...line].reverse() : line));
  if (slip === 'missing' && lines.length > 4) lines.splice(at, 1);
  if (slip === 'extra') {
    const line = lines[at] ?? [];
    const middle = Math.floor(line.length / 2);
    // Both halves keep the middle point: five points become 0–2 and 2–4.
    lines.splice(at, 1, line.slice(0, middle + 1), line.slice(middle));
  }
  return lines;
}

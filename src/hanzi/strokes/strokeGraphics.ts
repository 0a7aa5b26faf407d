/** Outlines and centre lines lie in a square of 1024 units with y up, from −124 to 900. */
export interface StrokeGraphics {
  /** Only the dictionary's records say what they draw. */
  readonly character?: string;
  /** The filled outline of each stroke as an SVG path, in writing order. */
  readonly strokes: readonly string[];
  readonly medians: readonly (readonly (readonly [x: number, y: number])[])[];
  /** The strokes that form the radical. */
  readonly radStrokes?: readonly number[];
}

const SIDE = 1024;
const TOP = 900;

/** The SVG transform that puts outlines exactly where the engine draws them in such a box. */
export function strokeTransform(size: number, padding: number): string {
  const scale = (size - 2 * padding) / SIDE;
  return `translate(${padding}, ${padding + TOP * scale}) scale(${scale}, ${-scale})`;
}

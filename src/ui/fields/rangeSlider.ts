/** One value, or the lower and the upper one. */
export type SliderValues = readonly [number] | readonly [lower: number, upper: number];

export interface SliderScale {
  minimum: number;
  maximum: number;
  /** Counted from `minimum`. */
  step: number;
}

export function snap(raw: number, { minimum, maximum, step }: SliderScale): number {
  const stepped = minimum + Math.round((raw - minimum) / step) * step;
  // Steps such as 0.1 leave a trace of their binary form.
  return Math.min(maximum, Math.max(minimum, Number(stepped.toFixed(10))));
}

/** The values after a thumb was brought to a raw value: two thumbs may meet, never cross. */
export function moveThumb(
  values: SliderValues,
  thumb: number,
  raw: number,
  scale: SliderScale,
): SliderValues {
  const value = snap(raw, scale);
  const [lower, upper] = values;
  if (upper === undefined) return [value];
  return thumb === 0 ? [Math.min(value, upper), upper] : [lower, Math.max(value, lower)];
}

export function nearestThumb([lower, upper]: SliderValues, raw: number): number {
  if (upper === undefined) return 0;
  if (lower === upper) return raw >= upper ? 1 : 0;
  return Math.abs(raw - upper) < Math.abs(raw - lower) ? 1 : 0;
}

/** Where a value lies on the track, from 0 to 1. */
export function fractionOf(value: number, { minimum, maximum }: SliderScale): number {
  return maximum > minimum ? Math.min(1, Math.max(0, (value - minimum) / (maximum - minimum))) : 0;
}

/** A sideways pull; anything steeper belongs to the page. */
export const pullsSideways = (dx: number, dy: number): boolean =>
  Math.abs(dx) > 4 && Math.abs(dx) > 1.5 * Math.abs(dy);

const held = (value: number, lowest: number, highest: number) =>
  Math.min(highest, Math.max(lowest, value));

/** Nothing when the progress is not known. */
export const heldPercent = (value: number | undefined): number | undefined =>
  value !== undefined && Number.isFinite(value) ? held(value, 0, 100) : undefined;

export const heldFraction = (value: number | undefined): number =>
  value !== undefined && Number.isFinite(value) ? held(value, 0, 1) : 0;

/** One dash as long as the circle, moved back so that only the fraction of it shows. */
export function ringDash(radius: number, fraction: number) {
  const length = 2 * Math.PI * radius;
  return { strokeDasharray: [length, length] as const, strokeDashoffset: length * (1 - fraction) };
}

const SILENCE = -160;
const LEAST_HEIGHT = 6;
const BAR_FACTORS = [0.4, 0.7, 1, 0.8, 0.5, 0.9, 0.6];

/** Heights that follow the input level, given in decibels below the loudest. */
export function waveformHeights(isRecording: boolean, metering = SILENCE): number[] {
  if (!isRecording) return BAR_FACTORS.map(() => LEAST_HEIGHT);
  const peak = Math.max(10, heldFraction((metering + 60) / 60) * 36);
  return BAR_FACTORS.map((factor) => Math.max(LEAST_HEIGHT, peak * factor));
}

export function skeletonRows(rows: number): number {
  return Number.isFinite(rows) ? held(Math.round(rows), 1, 10) : 3;
}

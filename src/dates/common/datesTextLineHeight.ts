const LINE_HEIGHTS = new Map([
  [12, 16],
  [14, 20],
  [16, 24],
  [18, 28],
  [20, 28],
  [24, 32],
  [30, 36],
]);

/** Lao ignores the override: its marks above and below the letters need the room. */
export function datesTextLineHeight(fontSize: number, isLao: boolean, override?: number): number {
  if (isLao) return Math.ceil(fontSize * 1.7);
  return override ?? LINE_HEIGHTS.get(fontSize) ?? fontSize * 1.5;
}

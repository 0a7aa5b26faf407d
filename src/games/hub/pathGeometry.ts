export const ROW_GAP = 28;
export const RING = 4;

export function pathMetrics(windowWidth: number) {
  const wide = windowWidth >= 640;
  const shifts = wide ? [0, -64, -24, 64, 0] : [0, -48, -16, 48, 0];
  return { size: wide ? 72 : 64, shiftOf: (index: number) => shifts[index % 5] ?? 0 };
}

/**
 * The dashed line through the nodes, as far as their rows are measured. It goes by the rows'
 * heights, since a browser reports no layout for a row that has only been pushed down.
 */
export function pathLine(
  { size, shiftOf }: ReturnType<typeof pathMetrics>,
  width: number,
  top: number,
  heights: readonly (number | undefined)[],
): string {
  let y = top + size / 2 + RING;
  let line = '';
  for (const [index, height] of heights.slice(0, -1).entries()) {
    if (height === undefined || heights[index + 1] === undefined) break;
    const [from, to] = [width / 2 + shiftOf(index), width / 2 + shiftOf(index + 1)];
    const next = y + height + ROW_GAP;
    const middle = (y + next) / 2;
    line += `M${from} ${y}C${from} ${middle} ${to} ${middle} ${to} ${next}`;
    y = next;
  }
  return line;
}

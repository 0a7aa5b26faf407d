export function wheelRowHeight(isLao: boolean, fontScale: number): number {
  return Math.ceil(Math.max(48, (isLao ? 30 : 24) * fontScale + 16));
}

/** The value in the middle row; none where there are no values. */
export function valueAtOffset(
  values: readonly number[],
  offset: number,
  rowHeight: number,
): number | undefined {
  const index = Math.round(offset / rowHeight);
  return values[Math.min(values.length - 1, Math.max(0, index))];
}

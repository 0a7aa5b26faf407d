export function median(values: readonly number[]): number {
  const middle = [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)];
  if (middle === undefined) throw new Error('Nothing was measured.');
  return middle;
}

/** The middle one of several measurements, taken one after the other. */
export async function medianOf(
  count: number,
  measure: () => number | Promise<number>,
): Promise<number> {
  const values: number[] = [];
  while (values.length < count) values.push(await measure());
  return median(values);
}

/** Milliseconds that a piece of the app's rules usually takes. */
export function medianTime(count: number, work: () => unknown): Promise<number> {
  return medianOf(count, async () => {
    const started = performance.now();
    await work();
    return performance.now() - started;
  });
}

/**
 * Scaled text plus 16, at least 48: Lao at 1.5 gives 61.
 */
export function wheelRowHeight(isLao: boolean, fontScale: number): number {
  return Math.ceil(Math.max(48, (isLao ? 30 : 24) * fontScale + 16));
}

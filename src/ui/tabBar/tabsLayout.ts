import { NAVIGATION_TOKENS } from '../../design/tokens';

/** On either side of a label, inside its tab. */
export const TAB_PADDING = 16;

interface Strip {
  /** 0 until it was laid out. */
  width: number;
  labels: readonly string[];
  /** The width of each label that was measured. */
  measured: ReadonlyMap<string, number>;
}

/** Whether some label needs more than an equal share of the strip; false while that is unknown. */
export function overflows({ width, labels, measured }: Strip): boolean {
  if (width <= 0 || !labels.every((label) => measured.has(label))) return false;
  const share = width / labels.length;
  return labels.some((label) => {
    const needed = (measured.get(label) ?? 0) + 2 * TAB_PADDING;
    return Math.max(NAVIGATION_TOKENS.touchTarget, needed) > share;
  });
}

/** The scroll offset that brings a tab to the middle. */
export function centredOffset(tab: { x: number; width: number }, stripWidth: number): number {
  return Math.max(0, tab.x - (stripWidth - tab.width) / 2);
}

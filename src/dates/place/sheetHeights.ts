export type SheetStop = 'peek' | 'half' | 'expanded';
type SheetHeights = Readonly<Record<SheetStop, number>>;

const TAP_TRAVEL = 6;
/** Pixels a millisecond. */
const FLING_SPEED = 0.35;

/** The lowest stop holds two lines of text and nothing else, so it grows with them. */
export const sheetHeights = (window: number, bottomInset: number, fontScale = 1): SheetHeights => ({
  peek: 96 * Math.max(1, fontScale) + bottomInset,
  half: Math.min(360, Math.max(310, 0.4 * window)),
  expanded: Math.max(420, window - 112),
});

/** `travel` counts downward. */
export const draggedHeight = ({ peek, expanded }: SheetHeights, base: number, travel: number) =>
  Math.min(expanded, Math.max(peek, base - travel));

export function stopAfterDrag(
  heights: SheetHeights,
  from: { readonly stop: SheetStop; readonly height: number },
  { dy, vy }: { readonly dy: number; readonly vy: number },
): SheetStop {
  if (Math.abs(dy) < TAP_TRAVEL) return from.stop === 'expanded' ? 'peek' : 'expanded';
  if (Math.abs(vy) > FLING_SPEED) return vy < 0 ? 'expanded' : 'peek';
  const height = draggedHeight(heights, from.height, dy);
  const gap = (stop: SheetStop) => Math.abs(heights[stop] - height);
  return (['peek', 'expanded'] as const).reduce<SheetStop>(
    (nearest, stop) => (gap(stop) < gap(nearest) ? stop : nearest),
    'half',
  );
}

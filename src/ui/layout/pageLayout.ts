import type { ViewStyle } from 'react-native';
import type { ThemeColors } from '../../design/theme/resolveThemeColors';
import { LAYOUT_TOKENS } from '../../design/tokens';

/** "fluid" content takes the whole width of any window. */
export type ContentWidth = keyof typeof LAYOUT_TOKENS.maxWidth | 'fluid';

export const contentMaxWidth = (width: ContentWidth): number | undefined =>
  width === 'fluid' ? undefined : LAYOUT_TOKENS.maxWidth[width];

/** What a screen needs to draw its own list where a page would draw its scroll view. */
export interface PageScrollMetrics {
  top: number;
  bottom: number;
  /** The page gutter. */
  horizontal: number;
  /** Width of the column with its gutters; absent for fluid content. */
  maxWidth?: number;
}

export function pageScrollMetrics(
  width: ContentWidth,
  gutter: number,
  padding: { top: number; bottom: number },
): PageScrollMetrics {
  const column = contentMaxWidth(width);
  return {
    ...padding,
    horizontal: gutter,
    ...(column === undefined ? null : { maxWidth: column + 2 * gutter }),
  };
}

interface Span {
  top: number;
  height: number;
}

/** How far a text field lies under what covers the bottom of its page; not above 0 when it is free. */
export function fieldOverlap(field: Span, viewport: Span, coveredBottom: number): number {
  const visibleEnd = viewport.top + viewport.height - coveredBottom;
  return field.top + field.height + LAYOUT_TOKENS.spacing.tight - visibleEnd;
}

/** Where the reader of a part begins. One that is turned round begins at its bottom. */
export type ReadFrom = 'top' | 'bottom';

/** How far to scroll until a part is seen whole; of one taller than the page, its beginning. */
export function distanceToShow(part: Span, viewport: Span, from: ReadFrom = 'top'): number {
  const above = part.top - LAYOUT_TOKENS.spacing.tight - viewport.top;
  const below = fieldOverlap(part, viewport, 0);
  if (from === 'bottom') return below > 0 ? below : Math.max(below, Math.min(0, above));
  return above < 0 ? above : Math.min(above, Math.max(0, below));
}

interface ColumnsInput {
  width: number;
  gap: number;
  minColumnWidth: number;
  maxColumns: number;
  windowHeight: number;
  fontScale: number;
}

function columnCount(input: ColumnsInput): number {
  const { width, gap, minColumnWidth, maxColumns, windowHeight, fontScale } = input;
  if (windowHeight < LAYOUT_TOKENS.window.shortHeight) return 1;
  const needed = Math.max(1, minColumnWidth) * Math.max(1, fontScale);
  const fitting = Math.floor((width + gap) / (needed + gap));
  return Math.min(Math.max(1, Math.floor(maxColumns)), Math.max(1, fitting));
}

/** Layout adds up in less exact numbers: thirds that come out too wide would break the row. */
const LAYOUT_UNITS = 64;

/** Full width as long as nothing was measured. */
export function cellWidth(input: ColumnsInput): number | '100%' {
  const { width, gap } = input;
  if (width <= 0) return '100%';
  const count = columnCount(input);
  const exact = Math.max(0, (width - gap * (count - 1)) / count);
  return Math.floor(exact * LAYOUT_UNITS) / LAYOUT_UNITS;
}

export type FooterAppearance = 'canvas' | 'surface' | 'success' | 'error';

export function courseFooterStyle(
  appearance: FooterAppearance,
  colors: ThemeColors['semantic']['courseUi'],
): ViewStyle {
  const isAnswer = appearance === 'success' || appearance === 'error';
  const borders = { success: colors.primary, error: colors.errorAction };
  return {
    backgroundColor: colors[appearance],
    paddingTop: isAnswer ? 16 : 12,
    borderTopWidth: isAnswer ? 2 : appearance === 'surface' ? 1 : 0,
    borderTopColor: isAnswer ? borders[appearance] : colors.outline,
  };
}

export type SafeAreaEdge = 'top' | 'right' | 'bottom' | 'left';

const SIDES = {
  top: ['paddingTop', 'paddingVertical'],
  right: ['paddingRight', 'paddingHorizontal'],
  bottom: ['paddingBottom', 'paddingVertical'],
  left: ['paddingLeft', 'paddingHorizontal'],
} as const;

/** Adds the insets to the padding that the style asks for on the same sides. */
export function safeAreaPadding(
  style: ViewStyle,
  insets: Readonly<Record<SafeAreaEdge, number>>,
  edges: readonly SafeAreaEdge[],
): ViewStyle {
  const padding: ViewStyle = {};
  for (const edge of edges) {
    if (insets[edge] === 0) continue;
    const [side, axis] = SIDES[edge];
    const own = style[side] ?? style[axis] ?? style.padding;
    padding[side] = insets[edge] + (typeof own === 'number' ? own : 0);
  }
  return padding;
}

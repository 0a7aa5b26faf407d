import type { Insets, ViewStyle } from 'react-native';
import { BUTTON_METRICS } from '../../design/tokens';

const DECIDED_BY_GEOMETRY =
  /^(height|minHeight|maxHeight|border(.*)Radius|padding.*|transform|aspectRatio)$/;
const ON_SURFACE = /^(background|border|boxShadow|shadow|elevation|opacity|overflow)/;

interface ButtonStyleParts {
  /** Colours and borders of the button itself. */
  readonly surface: ViewStyle;
  /** Margins and placement, for the touch target around it. */
  readonly outer: ViewStyle;
}

export function splitButtonStyle(style: ViewStyle): ButtonStyleParts {
  const free = Object.entries(style).filter(([key]) => !DECIDED_BY_GEOMETRY.test(key));
  return {
    surface: Object.fromEntries(free.filter(([key]) => ON_SURFACE.test(key))),
    outer: Object.fromEntries(free.filter(([key]) => !ON_SURFACE.test(key))),
  };
}

export const withoutBorderWidths = (style: ViewStyle): ViewStyle =>
  Object.fromEntries(Object.entries(style).filter(([key]) => !/^border.*Width$/.test(key)));

/** Margins and the full width of the row together would reach out of it. */
export const hasSideMargin = (style: ViewStyle): boolean =>
  Object.entries(style).some(
    ([key, value]) => /^margin(Horizontal|Left|Right|Start|End)?$/.test(key) && Boolean(value),
  );

/** The blank between a low button and the edge of its touch target. */
export const touchMargin = (height: number): number =>
  Math.max(0, (BUTTON_METRICS.touchTarget - height) / 2);

/** Extends a low button to the full touch target, or further where the caller asks for it. */
export function buttonHitSlop(
  height: number,
  isCircle: boolean,
  own: Insets | number | null | undefined,
): Required<Record<'top' | 'bottom' | 'left' | 'right', number>> {
  const sides: Insets =
    typeof own === 'number' ? { top: own, bottom: own, left: own, right: own } : (own ?? {});
  const vertical = touchMargin(height);
  const horizontal = isCircle ? vertical : 0;
  return {
    top: Math.max(vertical, sides.top ?? 0),
    bottom: Math.max(vertical, sides.bottom ?? 0),
    left: Math.max(horizontal, sides.left ?? 0),
    right: Math.max(horizontal, sides.right ?? 0),
  };
}

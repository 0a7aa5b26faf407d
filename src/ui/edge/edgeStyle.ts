import type { ViewStyle } from 'react-native';
import { lucide } from './lucideInk';

const MINIMUM_TARGET = 48;

/** Whether a control shows its own shape on the bar; then that shape is what lines up. */
export function hasVisibleControlSurface(style: ViewStyle, surface: string): boolean {
  const { backgroundColor, borderWidth, borderColor } = style;
  if (backgroundColor && backgroundColor !== 'transparent' && backgroundColor !== surface) {
    return true;
  }
  return Boolean(borderWidth) && borderColor !== 'transparent';
}

/** Lets the content of a control end `inset` before its right edge, in a target of full size. */
export function trailingControlStyle(style: ViewStyle, inset: number): ViewStyle {
  const inRow = style.flexDirection === 'row' || style.flexDirection === 'row-reverse';
  const end = style.flexDirection === 'row-reverse' ? 'flex-start' : 'flex-end';
  return {
    minWidth: MINIMUM_TARGET,
    minHeight: MINIMUM_TARGET,
    paddingRight: inset,
    paddingEnd: inset,
    ...(inRow ? { justifyContent: end } : { alignItems: 'flex-end' }),
  };
}

/** The blank width between a line icon's right edge, stroke included, and that of its box. */
export function lucideTrailingInset(
  name: string,
  size = 24,
  strokeWidth = 2,
  absoluteStrokeWidth = false,
): number {
  const ink = Object.hasOwn(lucide, name) ? lucide[name] : undefined;
  if (!ink) return 0;
  const scale = size / 24;
  return Math.max(0, (24 - ink[1]) * scale - (strokeWidth / 2) * (absoluteStrokeWidth ? 1 : scale));
}

export function isLineIcon(name: string | undefined): name is string {
  return name !== undefined && Object.hasOwn(lucide, name);
}

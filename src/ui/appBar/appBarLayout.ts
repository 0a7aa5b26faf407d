import type { ColorValue } from 'react-native';
import { resolveTopAppBarTitleStyle } from '../../design/typography/typeScale';
import { getMaterialSymbolInkInsets, type MaterialSymbolName } from '../symbols/materialSymbols';

export const TOP_APP_BAR_BASE_HEIGHT = 56;

/** For a screen's own action targets in a bar. */
export const TOP_APP_BAR_ACTION_STYLE = {
  minWidth: 48,
  minHeight: 48,
  height: 'auto',
  paddingVertical: 0,
  margin: 0,
  alignItems: 'center',
  justifyContent: 'center',
  // A press shows in the same round shape as on the back button.
  borderRadius: 24,
} as const;

/** For the line icons in the bars of the main tabs. */
export const TAB_TOP_APP_BAR_ICON_PROPS = { size: 22, strokeWidth: 1.8 } as const;

export const BAR_TARGET = 48;
const GAP = 8;
const TITLE_MARGIN = 16;

/** Text needs air above and below; a control brings its own. */
export type TitleContentMode = 'text' | 'control';

export function resolveTopAppBarHeight(
  fontScale = 1,
  isLao = false,
  contentHeight = 0,
  mode: TitleContentMode = 'text',
): number {
  const { lineHeight } = resolveTopAppBarTitleStyle(isLao ? 'lo' : 'zh');
  return Math.max(
    TOP_APP_BAR_BASE_HEIGHT,
    Math.ceil(lineHeight * Math.max(1, fontScale) + TITLE_MARGIN),
    mode === 'control' ? contentHeight : contentHeight + TITLE_MARGIN,
  );
}

/** The gutter, or more, so that the bar ends where a centred column of content does. */
export function barPadding(windowWidth: number, gutter: number, contentMaxWidth?: number): number {
  if (contentMaxWidth === undefined) return gutter;
  return Math.max(gutter, (windowWidth - contentMaxWidth) / 2);
}

export function isVisibleOn(color: ColorValue | undefined, background: ColorValue): boolean {
  return Boolean(color) && color !== 'transparent' && color !== background;
}

/** How far inside its touch target a leading glyph, or the circle behind it, begins to paint. */
export function leadingInkOffset(
  circle: number | undefined,
  glyph: MaterialSymbolName,
  glyphSize: number,
): number {
  if (circle !== undefined) return (BAR_TARGET - circle) / 2;
  const opticalSize = Math.min(48, Math.max(20, glyphSize));
  const ink = getMaterialSymbolInkInsets(glyph, glyphSize, false, 400, 0, opticalSize);
  return (BAR_TARGET - glyphSize) / 2 + ink.left;
}

export type TitleAlignment = 'start' | 'center' | 'available';

export interface BarParts {
  variant: 'page' | 'tab';
  alignment: TitleAlignment;
  padding: number;
  /** Width of the leading button; 0 without one. */
  leading: number;
  /** What that button takes from the title: less than its width, since it reaches into the gutter. */
  leadingSpace: number;
  /** Width of the actions; 0 without any. */
  trailing: number;
}

interface TitlePlace {
  left: number;
  right: number;
  textAlign: 'left' | 'center';
}

const spaced = (width: number) => (width > 0 ? width + GAP : 0);

export function titlePlace(bar: BarParts): TitlePlace {
  const { variant, alignment, padding, leading, leadingSpace, trailing } = bar;
  if (variant === 'page' && alignment === 'center') {
    const side = padding + spaced(Math.max(leading, trailing));
    return { left: side, right: side, textAlign: 'center' };
  }
  return {
    left: padding + leadingSpace,
    right: padding + spaced(trailing),
    textAlign: variant === 'page' && alignment === 'available' ? 'center' : 'left',
  };
}

/** Something small stands in the middle of the bar: the title ends before it. */
export function titlePlaceBesideCentre(
  bar: BarParts,
  windowWidth: number,
  centreWidth: number,
): TitlePlace {
  return {
    left: bar.padding + bar.leadingSpace,
    right: windowWidth / 2 + centreWidth / 2 + GAP,
    textAlign: 'left',
  };
}

export function leadingSpace(
  labelWidth: number | undefined,
  shift: number,
  alignment: TitleAlignment,
): number {
  const own = labelWidth === undefined ? BAR_TARGET - shift : labelWidth + GAP;
  return alignment === 'available' ? own + GAP : own;
}

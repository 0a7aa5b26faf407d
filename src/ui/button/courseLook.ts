/*
 * Works out surface and label of course buttons from a few flags, as plain values. Colours are
 * picked by early returns in which selected comes before inactive, so a chosen answer keeps its
 * marking while it cannot be pressed. The surface is meant to be spread over a general button
 * style, where its undefined heights cancel a fixed one.
 */
import type { TextStyle, ViewStyle } from 'react-native';
import type { ThemeColors } from '../../design/theme/resolveThemeColors';

/** The chunky buttons of learning pages: a thick bottom edge that a press sinks into. */
export interface CourseButton {
  readonly palette: ThemeColors['semantic']['courseUi'];
  readonly variant: 'primary' | 'secondary' | 'outlined' | 'text' | 'destructive';
  readonly isText: boolean;
  readonly isCircle: boolean;
  readonly large: boolean;
  readonly inactive: boolean;
  readonly selected: boolean;
  readonly hasTrailingIcon: boolean;
}

const isFilled = ({ variant }: CourseButton) => variant === 'primary' || variant === 'destructive';

/** Answers to choose from, rather than an action. */
const isChoice = (button: CourseButton) => button.large && !isFilled(button);

function background({ palette, variant, isText, selected, inactive }: CourseButton): string {
  if (isText) return 'transparent';
  if (selected) return palette.selected;
  // An inactive primary button also loses its bottom edge, while the other variants with a surface
  // keep theirs.
  if (inactive) return variant === 'primary' ? palette.outline : palette.disabled;
  if (variant === 'primary') return palette.primary;
  return variant === 'destructive' ? palette.errorAction : palette.surface;
}

function edge({ palette, variant, selected, inactive }: CourseButton): string {
  if (selected) return palette.selectedOutline;
  if (inactive) return palette.outline;
  if (variant === 'primary') return palette.primaryEdge;
  return variant === 'destructive' ? palette.onError : palette.outline;
}

/**
 * The text shape is asked first, so even a large one stays at 44. An unfilled button with one
 * unscaled line needs exactly 48: 2 + 10 + 22 + 10 + 4.
 */
function leastHeight(button: CourseButton): number {
  if (button.isText) return 44;
  return isChoice(button) ? 80 : 48;
}

/**
 * The caller's minimum can raise the height but not lower it: 60 makes an ordinary button 60 high
 * and leaves a choice at 80. A percentage string counts as 0.
 */
export function courseSurface(button: CourseButton, ownMinHeight?: unknown) {
  const { variant, isText, isCircle, inactive } = button;
  // Filled buttons have an edge at the bottom alone; the others have 2 on the remaining sides as
  // well.
  const side = isText || isFilled(button) ? 0 : 2;
  const flat = isText || (variant === 'primary' && inactive);
  // A circle is too narrow for side paddings: they would cut its icon.
  const padding = isCircle ? 0 : 14 + (button.hasTrailingIcon ? 24 : 0);
  return {
    borderRadius: 16,
    minHeight: Math.max(typeof ownMinHeight === 'number' ? ownMinHeight : 0, leastHeight(button)),
    height: undefined,
    maxHeight: undefined,
    paddingHorizontal: padding,
    paddingVertical: isText ? 8 : 10,
    backgroundColor: background(button),
    borderColor: edge(button),
    borderWidth: side,
    borderBottomWidth: flat ? 0 : 4,
    opacity: 1,
  } satisfies ViewStyle;
}

export function courseLabelColor(button: CourseButton): string {
  const { palette } = button;
  if (button.selected) return palette.link;
  if (button.inactive) return palette.onDisabled;
  if (button.isText) return palette.link;
  return isFilled(button) ? palette.onPrimary : palette.ink;
}

/**
 * Both font sizes share a line height of 22, so a further unscaled line adds the same 22 to either
 * kind of button.
 */
export const courseLabelStyle = (button: CourseButton): TextStyle => ({
  fontSize: isChoice(button) && !button.isText ? 20 : 14,
  fontWeight: '800',
  lineHeight: 22,
});

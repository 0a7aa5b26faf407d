/*
 * Turns the facts about a button into plain style objects, without hooks or state. Height comes
 * from the tokens by shape and size, the radius from that height and the measured one, and the
 * colours from variant and theme. `surfaceStyle` lays these over each other together with the
 * caller's style, and adds the course look on top where it applies. Later layers replace earlier
 * ones, so the order of the spreads settles each conflict.
 */
import type { ColorValue, TextStyle, ViewStyle } from 'react-native';
import type { ThemeColors } from '../../design/theme/resolveThemeColors';
import {
  BUTTON_FULL_WIDTH_GEOMETRY,
  BUTTON_GEOMETRY,
  BUTTON_METRICS as METRICS,
} from '../../design/tokens';
import { withoutBorderWidths } from './buttonStyle';
import { type CourseButton, courseLabelColor, courseLabelStyle, courseSurface } from './courseLook';

type BaseVariant = 'primary' | 'secondary' | 'outlined' | 'text' | 'destructive';
export type ButtonVariant = BaseVariant | 'ghost' | 'tertiary' | 'danger';
export type ButtonShape = keyof typeof BUTTON_GEOMETRY;
export type ButtonSize = keyof typeof BUTTON_FULL_WIDTH_GEOMETRY;
export type ButtonContext = keyof ThemeColors['context'];

const SAME_AS: Partial<Record<ButtonVariant, BaseVariant>> = {
  ghost: 'text',
  tertiary: 'text',
  danger: 'destructive',
};

/**
 * An alias added to `ButtonVariant` but not to `SAME_AS` would pass the cast unnoticed, match no
 * case in `variantColors` and fail where that result is taken apart.
 */
export const baseVariant = (variant: ButtonVariant): BaseVariant =>
  SAME_AS[variant] ?? (variant as BaseVariant);

export interface ButtonLook {
  readonly variant: BaseVariant;
  readonly shape: ButtonShape;
  readonly size: ButtonSize;
  readonly fullWidth: boolean;
  /** The button grows with its label instead of keeping one height. */
  readonly adaptive: boolean;
  /** Disabled or busy. */
  readonly inactive: boolean;
  /**
   * Counts in courses alone.
   */
  readonly selected: boolean;
  readonly hasTrailingIcon: boolean;
  readonly isCourse: boolean;
  readonly textRole: 'default' | 'dialogAction';
  /**
   * Recolours the primary variant outside courses; the other variants do not read it.
   */
  readonly context?: ButtonContext | undefined;
  readonly disabledPalette?: { readonly text: string; readonly background: string } | undefined;
  readonly colors: ThemeColors;
}

/**
 * Such a button takes its height from the full-width table and, outside courses, has half-round
 * ends, whatever its shape was.
 */
const isStadium = ({ fullWidth, shape }: ButtonLook): boolean => fullWidth && shape !== 'text';

/**
 * The height planned from the tokens. The course minimums of 44, 48 and 80 are not part of it, so
 * a course button may measure more than this.
 */
export const buttonHeight = (look: ButtonLook): number =>
  isStadium(look)
    ? BUTTON_FULL_WIDTH_GEOMETRY[look.size].height
    : BUTTON_GEOMETRY[look.shape][look.size].height;

/**
 * Larger ends would cut off the first line of a tall label. A wider padding would not help: it
 * breaks the label into more lines, which ask for larger ends again.
 */
const LARGEST_ROUND_END = 50;

/** A full-width button keeps its round ends when its label makes it grow. */
export function buttonRadius(look: ButtonLook, measuredHeight: number): number {
  // The course radius is fixed, so the measured height plays no part in it.
  if (look.isCourse) return courseSurface(courseButton(look)).borderRadius;
  if (isStadium(look)) {
    // Before a button has grown, `measuredHeight` is 0 and the planned height decides: 44 gives
    // 22. Grown to 80 it gets 40, and from 100 upwards the limit of 50 holds.
    return Math.min(LARGEST_ROUND_END, Math.max(buttonHeight(look), measuredHeight) / 2);
  }
  return BUTTON_GEOMETRY[look.shape][look.size].radius;
}

/**
 * These are the colours of an active button outside courses; the callers replace them in the other
 * cases. Filled variants return a border colour too, though only the outlined variant is given a
 * border width there.
 */
function variantColors({ variant, context, colors }: ButtonLook) {
  const { semantic, status } = colors;
  switch (variant) {
    case 'primary': {
      const group = context && colors.context[context];
      const background = group ? group.emphasis : semantic.defaultButton.background;
      const label = group ? group.onEmphasis : semantic.defaultButton.text;
      return { background, label, border: background };
    }
    case 'secondary':
      return {
        background: semantic.secondaryButton.background,
        label: colors.onSurface,
        border: colors.outlineVariant,
      };
    case 'outlined':
      return { background: 'transparent', label: semantic.link, border: colors.outline };
    case 'text':
      return { background: 'transparent', label: semantic.link, border: 'transparent' };
    case 'destructive': {
      const { color, onColor } = status.error;
      return { background: color, label: onColor, border: color };
    }
  }
}

/**
 * Full width, context and text role are not handed on, so they do not affect the course colours.
 */
const courseButton = (look: ButtonLook): CourseButton => ({
  palette: look.colors.semantic.courseUi,
  variant: look.variant,
  isText: look.shape === 'text',
  isCircle: look.shape === 'circle',
  large: look.size === 'large',
  inactive: look.inactive,
  selected: look.selected,
  hasTrailingIcon: look.hasTrailingIcon,
});

function geometryStyle(look: ButtonLook, radius: number): ViewStyle {
  const { shape, fullWidth, adaptive } = look;
  const height = buttonHeight(look);
  // The room is added on both sides although the icon sits on the right, which keeps the label
  // centred: 18 + 28 = 46 each.
  const icon = look.hasTrailingIcon ? METRICS.iconSize + METRICS.contentGap : 0;
  const padding =
    shape === 'compact' && !fullWidth ? METRICS.compactPadding : METRICS.horizontalPadding;
  // An adaptive button gets a minimum height alone, so nothing caps a label of several lines. The
  // circle's widths must follow the general `maxWidth`, or it could be squeezed out of round. The
  // transparent background of the text shape replaces one that the caller has set.
  return {
    borderRadius: radius,
    minHeight: height,
    ...(adaptive ? null : { height, maxHeight: height }),
    paddingVertical: adaptive ? METRICS.adaptiveVerticalPadding : 0,
    paddingHorizontal: shape === 'circle' ? 0 : padding + icon,
    ...(fullWidth ? { width: '100%', alignSelf: 'stretch' } : { maxWidth: '100%' }),
    ...(shape === 'circle' ? { width: height, minWidth: height, maxWidth: height } : null),
    ...(shape === 'text' ? { backgroundColor: 'transparent' } : null),
  };
}

/** `own` is what the caller's style says about the surface, `ownMinHeight` counts in courses. */
export function surfaceStyle(
  look: ButtonLook,
  measuredHeight: number,
  own: ViewStyle,
  ownMinHeight: unknown,
): ViewStyle {
  const { variant, shape, inactive, disabledPalette } = look;
  const { background, border } = variantColors(look);
  const isText = shape === 'text';
  const outlined = variant === 'outlined' && !inactive && !isText;
  // A button without a fill while active gets no grey one while inactive.
  const bare = isText || variant === 'text' || variant === 'outlined';
  // The caller's colours beat the theme, the geometry beats the caller, and the inactive fill
  // beats the caller's background. In courses the caller's values are laid on once more, now with
  // border widths, which is how the bottom edge can be removed. The undefined heights from
  // `courseSurface` wipe out a fixed height set by the geometry. The palette for the inactive
  // state must stay last to win over the course.
  return {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: METRICS.touchTarget,
    backgroundColor: background,
    borderColor: border,
    ...withoutBorderWidths(own),
    ...geometryStyle(look, buttonRadius(look, measuredHeight)),
    borderWidth: outlined ? METRICS.outlineWidth : 0,
    ...(inactive && {
      opacity: 1,
      backgroundColor: bare ? 'transparent' : look.colors.semantic.colorSurface.disabled,
    }),
    ...(look.isCourse && { ...courseSurface(courseButton(look), ownMinHeight), ...own }),
    ...(inactive && disabledPalette && { opacity: 1, backgroundColor: disabledPalette.background }),
  };
}

/** Also the colour of the spinner, the playback glyph and the press. */
export function labelColor(look: ButtonLook, labelStyle: TextStyle): ColorValue {
  const { variant, inactive, disabledPalette, colors } = look;
  const { semantic } = colors;
  if (inactive && disabledPalette) return disabledPalette.text;
  // Courses leave here, so the caller's label colour has no effect in them.
  if (look.isCourse) return courseLabelColor(courseButton(look));
  if (inactive) return semantic.colorSurface.onDisabled;
  const { label } = variantColors(look);
  // Only an active button with a surface takes the caller's colour; a text shape goes on to the
  // fixed colours below.
  if (look.shape !== 'text') return labelStyle.color ?? label;
  if (variant === 'destructive') return semantic.colorSurface.destructiveText;
  if (look.textRole === 'dialogAction') return semantic.overlay.actionText;
  // The primary label colour is meant for a filled background, which the text shape does not have,
  // so the link colour replaces it.
  return variant === 'primary' ? semantic.link : label;
}

/**
 * `color` must follow the caller's style, or a colour that `labelColor` has turned down would come
 * back. The caller's font size and weight do replace those of the course.
 */
export const labelTextStyle = (look: ButtonLook, labelStyle: TextStyle): TextStyle => ({
  ...(look.isCourse && courseLabelStyle(courseButton(look))),
  ...labelStyle,
  color: labelColor(look, labelStyle),
});

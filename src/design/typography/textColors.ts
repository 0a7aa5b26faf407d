/*
 * Turns a colour variant into a colour string of the theme it is given. Variants named differently
 * from the theme's keys are matched by hand, and the rest serve as keys themselves.
 */
import type { ThemeColors } from '../theme/resolveThemeColors';

type ProductRole = 'chat' | 'dating' | 'learning' | 'action';

export type TextColorVariant =
  | 'primary'
  | 'secondary'
  | 'hint'
  | 'accent'
  | 'success'
  | 'error'
  | 'onPrimary'
  | 'onPrimaryContainer'
  | 'onError'
  | ProductRole
  | `${ProductRole}Container`
  | `on${Capitalize<ProductRole>}`
  | `on${Capitalize<ProductRole>}Container`
  | 'white'
  | 'inherit';

export function textColor(colors: ThemeColors, variant: TextColorVariant): string | undefined {
  switch (variant) {
    case 'primary':
      return colors.onSurface;
    case 'secondary':
      return colors.onSurfaceVariant;
    case 'hint':
      return colors.semantic.placeholder;
    case 'accent':
      return colors.semantic.link;
    case 'success':
      return colors.status.success.text;
    case 'white':
      return colors.inverseOnSurface;
    // Undefined makes the caller set no colour, so a nested text keeps its parent's.
    case 'inherit':
      return undefined;
    default:
      // Reached by names such as chat or onError; a new variant must be a key of the colours or
      // get its own case.
      return colors[variant];
  }
}

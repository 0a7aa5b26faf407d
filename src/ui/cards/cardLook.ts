/*
 * Turns a card's options into concrete measures and colours, as pure functions without React.
 * `cardLook` settles the variant first, since border, background and elevation follow from it, and
 * then derives padding and inner radius from the border width. `splitCardStyle` is the counterpart
 * for callers: it sorts their style into what the frame takes, what the content takes and what is
 * ignored.
 */
import type { ColorValue, ViewStyle } from 'react-native';
import type { CardRoles } from '../../design/theme/roles/surfaces';
import { CARD_TOKENS, DISABLED_STATE, SHAPE } from '../../design/tokens';
import type { CardSurface } from './cardSurface';

export type CardVariant = 'plain' | 'outlined' | 'filled' | 'elevated';
export type CardDensity = keyof typeof CARD_TOKENS.density;
export type CardShape = keyof typeof SHAPE;

/**
 * These keys act on a container's children, so they must reach the view that directly holds the
 * card's content. On the frame they would arrange the wrong children.
 */
const CONTENT_KEYS = new Set([
  'flexDirection',
  'alignItems',
  'justifyContent',
  'flexWrap',
  'gap',
  'rowGap',
  'columnGap',
]);

/** The card's own, whatever a caller says: one side or corner of them included. */
const OWN_KEYS = /^(padding|border|height$|maxHeight$)/;

/** A caller arranges the card among others and the content inside it with one style. */
export function splitCardStyle(style: ViewStyle): { frame: ViewStyle; content: ViewStyle } {
  // A key in neither list goes to the frame. So `marginTop` lands on the frame, `gap` on the
  // content, and `paddingLeft` in neither result.
  const entries = Object.entries(style);
  return {
    frame: Object.fromEntries(
      entries.filter(([key]) => !CONTENT_KEYS.has(key) && !OWN_KEYS.test(key)),
    ),
    content: Object.fromEntries(entries.filter(([key]) => CONTENT_KEYS.has(key))),
  };
}

interface CardLookInput {
  surface: CardSurface | undefined;
  variant?: CardVariant | undefined;
  density?: CardDensity | undefined;
  shape?: CardShape | undefined;
  surfaceColor?: ColorValue | undefined;
  contentInset?: number | undefined;
  /** The card wears the main tabs' shadow in place of a border. */
  mainTabLook: boolean;
  disabled: boolean;
  busy: boolean;
}

/** The look of a card that names none. */
export const variantOn = (surface: CardSurface | undefined): CardVariant =>
  surface === undefined || surface === 'page' ? 'outlined' : 'plain';

export function cardLook(colors: CardRoles, input: CardLookInput) {
  const variant = input.variant ?? variantOn(input.surface);
  const density = CARD_TOKENS.density[input.density ?? 'standard'];
  const radius = input.shape ? SHAPE[input.shape] : density.radius;
  // The main tab look removes the border even from a card that asks for "outlined", because its
  // shadow already draws the outline.
  const outlined = variant === 'outlined' && !input.mainTabLook;
  const borderWidth = outlined ? CARD_TOKENS.border : 0;
  const frame: ViewStyle = {
    width: '100%',
    borderRadius: radius,
    backgroundColor: input.surfaceColor ?? (variant === 'filled' ? colors.filled : colors.card),
    borderWidth,
    borderColor: outlined ? colors.border : 'transparent',
    opacity: input.disabled && !input.busy ? DISABLED_STATE.contentOpacity : 1,
  };
  // Border and padding always add up to the chosen inset: with an inset of 16 a border of 1 leaves
  // 15, and no border leaves 16. The inner radius shrinks by the same width and stops at 0 for
  // square corners.
  return {
    frame,
    elevated: variant === 'elevated' && !input.mainTabLook,
    radius,
    borderWidth,
    innerRadius: Math.max(0, radius - borderWidth),
    padding: (input.contentInset ?? density.padding) - borderWidth,
    gap: density.gap,
    adjacent: density.adjacent,
  };
}

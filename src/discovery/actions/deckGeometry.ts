// The card, its still preview and its skeleton share these, so that one replaces the other in place.
import type { ViewStyle } from 'react-native';

export const DISCOVERY_ACTION_METRICS = {
  size: 48,
  greetingMaxWidth: 160,
  gap: 14,
  inset: 16,
} as const;

export const CARD_RADIUS = 30;

/** Above this font scale the card grows, and its bio is shown whole. */
export const LARGE_TEXT = 1.2;

const { size, gap, inset } = DISCOVERY_ACTION_METRICS;

export const discoveryDeckSpacing: ViewStyle = {
  paddingHorizontal: 16,
  paddingTop: 0,
  paddingBottom: 12,
};

export const discoveryActionRowStyle: ViewStyle = {
  zIndex: 1,
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'center',
  gap,
  paddingHorizontal: inset,
  paddingBottom: inset,
  marginTop: -(size + inset),
};

/** From the identity to the card's edges: the actions below it, the distance above it. */
const aroundIdentity = (fontScale: number) => 114 + Math.ceil(18 * fontScale);

export function discoveryCardHeight(
  viewportHeight: number | undefined,
  fontScale: number,
  contentHeight = 0,
): number {
  const base = Math.max(510, (viewportHeight ?? 568) - 12);
  const forText = fontScale > LARGE_TEXT ? Math.ceil(120 * (fontScale - 1)) : 0;
  return Math.max(base + forText, contentHeight + aroundIdentity(fontScale));
}

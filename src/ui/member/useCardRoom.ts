import { useSafeAreaInsets } from 'react-native-safe-area-context';

/**
 * Distances above and below a card at the foot of a modal window. The window reaches under the
 * system's bars, the card must not.
 */
export function useCardRoom(above: number, below: number) {
  const { top, bottom } = useSafeAreaInsets();
  return { paddingTop: Math.max(above, top + 8), paddingBottom: below + bottom };
}

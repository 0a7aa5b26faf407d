import { useSyncExternalStore } from 'react';
import { currentFontScale, subscribeFontScale, textUnitPixels } from '../../platform/fontScaling';

/**
 * The system's font-size setting; 1 is normal. Draws its caller again when it changes, and when the
 * display size does.
 */
export function useFontScale(): number {
  useSyncExternalStore(subscribeFontScale, textUnitPixels, textUnitPixels);
  return currentFontScale();
}

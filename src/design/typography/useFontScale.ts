import { useSyncExternalStore } from 'react';
import { currentFontScale, subscribeFontScale } from '../../platform/fontScaling';

/** The system's font-size setting; 1 is normal. Draws its caller again when it changes. */
export const useFontScale = (): number =>
  useSyncExternalStore(subscribeFontScale, currentFontScale, currentFontScale);

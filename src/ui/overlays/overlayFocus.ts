import { type RefObject, useEffect } from 'react';
import { type FocusTarget, focusForScreenReader } from '../../platform/accessibility';
import { dismissKeyboard } from '../../platform/keyboard';
import { passesFocus } from '../../platform/passesFocus';

export type OverlayFocusRef = RefObject<FocusTarget | null>;

/** Leads the screen reader to an element, if it is there. */
export function focusOverlay(target: OverlayFocusRef): void {
  focusForScreenReader(target.current);
}

/** For a backdrop, which no keyboard can use. */
export const passesFocusTo = (heading: OverlayFocusRef) => passesFocus(() => focusOverlay(heading));

/**
 * When an overlay has gone, closes the keyboard and leads the screen reader back to the element
 * the overlay came from, unless that has been replaced meanwhile.
 */
export function useOverlayFocus(active: boolean, returnFocusRef?: OverlayFocusRef): void {
  useEffect(() => {
    if (!active) return undefined;
    const origin = returnFocusRef?.current;
    return () => {
      dismissKeyboard();
      // A closing window has the last word on the focus; this comes after it.
      queueMicrotask(() => {
        if (origin && returnFocusRef?.current === origin) focusForScreenReader(origin);
      });
    };
  }, [active, returnFocusRef]);
}

import { type RefObject, useEffect } from 'react';
import { Platform, type PressableProps } from 'react-native';
import { type FocusTarget, focusForScreenReader } from '../../platform/accessibility';
import { dismissKeyboard } from '../../platform/keyboard';

export type OverlayFocusRef = RefObject<FocusTarget | null>;

/** Leads the screen reader to an element, if it is there. */
export function focusOverlay(target: OverlayFocusRef): void {
  focusForScreenReader(target.current);
}

/**
 * For a backdrop in a browser: a keyboard leaves by Escape and passes it by, and what the browser
 * gives to the first thing it finds in a new window goes on to the heading.
 */
export const passesFocusTo = (heading: OverlayFocusRef): PressableProps | undefined =>
  Platform.OS === 'web'
    ? { tabIndex: -1, onFocus: () => queueMicrotask(() => focusOverlay(heading)) }
    : undefined;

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

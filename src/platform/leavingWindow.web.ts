import { type Ref, useInsertionEffect, useRef } from 'react';
import { type Modal, UIManager } from 'react-native';

// A closed window gives the focus back to the control that has opened it. The browser would scroll
// there too, away from wherever the choice made in the window has led. Fields are to be seen.
Object.assign(UIManager, {
  focus(node: HTMLElement): void {
    const focusable = node.tabIndex >= 0 || node.hasAttribute('tabindex');
    if (!focusable && node !== document.body) node.tabIndex = -1;
    node.focus({ preventScroll: !node.matches('input, textarea') });
  },
});

/**
 * In the browser a window pulls the focus back until it has faded out, also from a field that the
 * same tap has brought. So it is made inert first: before any field of that drawing is focused.
 */
export function useLeavingWindow(leaving: boolean): Ref<Modal> | undefined {
  const content = useRef<Modal>(null);
  useInsertionEffect(() => {
    const frame = content.current instanceof HTMLElement && content.current.parentElement;
    if (frame) frame.inert = leaving;
  }, [leaving]);
  return content;
}

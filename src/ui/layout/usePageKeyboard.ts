import { useEffect, useState } from 'react';
import {
  isKeyboardVisible,
  type KeyboardEvent,
  onKeyboardHide,
  onKeyboardShow,
} from '../../platform/keyboard';

/** Whether the keyboard is up, as far as an active page needs to know. */
export function usePageKeyboard(active = true, onShow?: (event: KeyboardEvent) => void): boolean {
  const [shown, setShown] = useState(false);
  useEffect(() => {
    if (!active) return undefined;
    // It may have gone while the page was not listening.
    setShown((before) => before && isKeyboardVisible());
    const stopShow = onKeyboardShow((event) => {
      setShown(true);
      onShow?.(event);
    });
    const stopHide = onKeyboardHide(() => setShown(false));
    return () => {
      stopShow();
      stopHide();
    };
  }, [active, onShow]);
  return shown;
}

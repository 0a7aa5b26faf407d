import { useMemo, useRef } from 'react';

export interface MenuDestination {
  /** Closes the menu and goes where the row leads, once per opening. */
  readonly select: (navigate: () => void) => void;
  /** The menu has left the screen. */
  readonly onExited: () => void;
  /** Before the menu opens again. */
  readonly cancel: () => void;
  /** The menu stays on screen until the chosen one covers it. */
  readonly leaving: boolean;
  /** The menu is covered and need not move out. */
  readonly exitImmediately: boolean;
}

export function useMenuDestination(close: () => void): MenuDestination {
  const chosen = useRef(false);
  return useMemo(() => {
    function forget(): void {
      chosen.current = false;
    }
    return {
      select(navigate) {
        if (chosen.current) return;
        chosen.current = true;
        close();
        navigate();
      },
      onExited: forget,
      cancel: forget,
      leaving: false,
      exitImmediately: false,
    };
  }, [close]);
}

import { createContext, useContext } from 'react';

/**
 * True while the app shows what an earlier run stored, before session and app version are confirmed.
 * Screens, writes and background work hold back then.
 */
export const StartupReadOnlyContext = createContext(false);

export function useStartupReadOnly(): boolean {
  return useContext(StartupReadOnlyContext);
}

import { createContext, useContext } from 'react';
import { createStore } from '../../core/state/store';

/**
 * True while the app shows what an earlier run stored, before session and app version are confirmed.
 * Screens, writes and background work hold back then.
 */
export const StartupReadOnlyContext = createContext(false);

export function useStartupReadOnly(): boolean {
  return useContext(StartupReadOnlyContext);
}

/**
 * Whether the version is still to be confirmed, for work that outlives the screen it was begun on: no
 * context reaches it any more. Not for drawing.
 */
export const versionHold = createStore(false);

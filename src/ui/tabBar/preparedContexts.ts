import { createContext, type RefObject, use } from 'react';
import type { View } from 'react-native';
import type { PresentationEntry } from '../gradient/surfaceCalls';

/**
 * Shows a prepared tab, its scene and its picture in the bar, in one native step before the
 * navigator has rendered. The navigation shell provides it where the build supports that.
 */
export interface PreparedTabPresentation {
  /** `host` gives the native tag of the view that holds the tab's scene. */
  registerHost(tab: string, host: () => number | null): () => void;
  /** `artwork` tells how the tab's pictures look while the tab is the presented one or not. */
  registerArtwork(
    tab: string,
    artwork: (active: boolean) => readonly PresentationEntry[],
  ): () => void;
  /** False when the tab is not ready and has to open in the ordinary way. */
  present(tab: string): boolean;
  /** The navigator shows the tab now. */
  confirm(tab: string): void;
  /** Back to the tab that was confirmed last. */
  cancel(): void;
  /** Whether a presented tab still waits for its confirmation. */
  isPending(): boolean;
}

/** The native view around the tab scene that reads it. */
export const PreparedHostContext = createContext<RefObject<View | null> | null>(null);

export const PreparedPresentationContext = createContext<PreparedTabPresentation | null>(null);

export const usePreparedTabPresentation = () => use(PreparedPresentationContext);

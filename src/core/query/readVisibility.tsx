import { NavigationContext } from '@react-navigation/native';
import { createContext, type ReactNode, useContext, useMemo, useSyncExternalStore } from 'react';
import { networkState } from '../network/networkState';
import {
  narrowedVisibility,
  type ReadVisibilitySource,
  screenVisibility,
} from './visibilitySources';

export type { ReadVisibilitySource } from './visibilitySources';

const ReadVisibilityContext = createContext<ReadVisibilitySource | null>(null);

/** The visibility of the place the component stands in: its provider's, else its screen's. */
export function useReadVisibilitySource(): ReadVisibilitySource {
  const enclosing = useContext(ReadVisibilityContext);
  const screen = useContext(NavigationContext);
  return useMemo(() => enclosing ?? screenVisibility(networkState, screen), [enclosing, screen]);
}

/** Keeps the reads of a part that is mounted but not shown from running. */
export function ReadVisibilityProvider({
  children,
  enabled = true,
}: {
  readonly children: ReactNode;
  readonly enabled?: boolean;
}) {
  const outer = useReadVisibilitySource();
  const source = useMemo(() => narrowedVisibility(outer, enabled), [outer, enabled]);
  return <ReadVisibilityContext.Provider value={source}>{children}</ReadVisibilityContext.Provider>;
}

export function useReadVisibility(): boolean {
  const source = useReadVisibilitySource();
  return useSyncExternalStore(source.subscribe, source.getSnapshot, source.getSnapshot);
}

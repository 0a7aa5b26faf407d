import { type ContextType, createContext, use, useMemo } from 'react';
import type { ColorValue, GestureResponderEvent } from 'react-native';
import { FeedbackRouteContext } from '../../design/feedback/feedbackContexts';
import type { FocusTarget } from '../../platform/accessibility';

/** The navigation route a screen stands on, where there is one. */
export type CurrentRoute = ContextType<typeof FeedbackRouteContext>;

/** Leads back from the page of a main tab that was opened as a screen of its own. */
export const EntryBackContext = createContext<(() => void) | undefined>(undefined);

/**
 * Opens the account menu over the tabs; what it shows belongs to the given route, and a screen
 * reader finds back to the control that opened it.
 */
type OpenTabMenu = (route: CurrentRoute, opener: FocusTarget | null) => void;
export const TabMenuContext = createContext<OpenTabMenu | undefined>(undefined);

/** Hears of every bar's background colour, to draw what lies around the bar in the same one. */
export const HeaderBackgroundContext = createContext<((color: ColorValue) => void) | undefined>(
  undefined,
);

/** Opens the account menu for the calling screen; undefined outside the tabs. */
export function useTabMenu(): ((press?: GestureResponderEvent) => void) | undefined {
  const openMenu = use(TabMenuContext);
  const route = use(FeedbackRouteContext);
  return useMemo(
    () => openMenu && ((press) => openMenu(route, press?.currentTarget ?? null)),
    [openMenu, route],
  );
}

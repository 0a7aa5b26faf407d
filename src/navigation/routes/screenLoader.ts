import type { ComponentType } from 'react';
import type { RootRoute, TabRoute } from './params';
import { createImportedPage } from './UnavailablePage';
import { createUnavailableTab } from './UnavailableTab';

/** Gives a route's screen. Its module runs on first use; screens read `useRouteParams`, not props. */
export type ScreenLoader = () => ComponentType;

export type Screens<Name extends RootRoute> = Readonly<Record<Name, ScreenLoader>>;

/** The pages of main tabs. */
export type TabPages<Name extends TabRoute> = Readonly<Record<Name, ScreenLoader>>;

// The placeholders are made once: a navigator asks for the component on every render and keeps a
// screen's state only while it gets the same one.

/** Stands in for a screen that does not exist yet. */
export function notBuilt(route: RootRoute): ScreenLoader {
  const Page = createImportedPage(`${route}Screen`);
  return () => Page;
}

/** Stands in for the page of a main tab that does not exist yet. */
export function notBuiltTab(route: TabRoute): ScreenLoader {
  const Page = createUnavailableTab(route);
  return () => Page;
}

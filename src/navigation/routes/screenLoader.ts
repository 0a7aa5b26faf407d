import type { ComponentType } from 'react';
import type { RootRoute, TabRoute } from './params';

/** Gives a route's screen. Its module runs on first use; screens read `useRouteParams`, not props. */
export type ScreenLoader = () => ComponentType;

export type Screens<Name extends RootRoute> = Readonly<Record<Name, ScreenLoader>>;

/** The pages of main tabs. */
export type TabPages<Name extends TabRoute> = Readonly<Record<Name, ScreenLoader>>;

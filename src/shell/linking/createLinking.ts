import {
  CommonActions,
  getPathFromState,
  getStateFromPath,
  type LinkingOptions,
  type NavigationState,
  type PartialState,
} from '@react-navigation/native';
import { routeForEntry, type TabSet } from '../../navigation/entries/tabEntries';
import { inviteLinkPrefixes } from '../../navigation/links/inviteLinks';
import type { LearningRoute, RootParams, TabRoute } from '../../navigation/routes/params';
import { activeNavigation } from '../../startup/tabs/appNavigation';
import { type LinkState, withExternalAnchor } from './linkAnchors';
import { normalizeLinkPath } from './linkPath';
import { linkPaths } from './linkPaths';

/** The payment service sends people back with these; the payment code takes them. */
const PAYMENT_RETURN = /^[a-z][a-z0-9+.-]*:\/\/(stripe-redirect|safepay)($|\?)/i;

export type AppLinking = LinkingOptions<RootParams> &
  Required<Pick<LinkingOptions<RootParams>, 'config' | 'getStateFromPath'>>;

// The library prepares a table of a hundred paths for matching, and again for each new table.
const configs = new WeakMap<TabSet, Partial<Record<LearningRoute, AppLinking['config']>>>();

function configFor(learningRoute: LearningRoute, tabs: TabSet): AppLinking['config'] {
  const made = configs.get(tabs) ?? {};
  configs.set(tabs, made);
  made[learningRoute] ??= {
    initialRouteName: 'MainTabs',
    screens: linkPaths(learningRoute, tabs),
  };
  return made[learningRoute];
}

/** What the table gives for the path of a tab, for the starts that need nothing else of it. */
const tabState = (name: TabRoute): LinkState => ({
  routes: [{ name: 'MainTabs', state: { routes: [{ name, path: name }] } }],
});

/** How links from outside become screens, for the tabs that the app shows or for who has none. */
export function createLinking(
  learningRoute: LearningRoute = 'learn-lao',
  tabs: TabSet = activeNavigation(),
  anonymous = false,
): AppLinking {
  const startRoute = routeForEntry(tabs.default_tab, learningRoute);
  const config = configFor(learningRoute, tabs);
  return {
    prefixes: inviteLinkPrefixes(),
    filter: (url) => !PAYMENT_RETURN.test(url),
    config,
    getStateFromPath(path, options) {
      const place = normalizeLinkPath(path, learningRoute, startRoute);
      if (place === startRoute) return tabState(startRoute);
      const state = getStateFromPath(place, options ?? config);
      return withExternalAnchor(state, learningRoute, tabs, anonymous);
    },
    getActionFromState: (state) => CommonActions.reset(state),
    getPathFromState: (state) => addressBarPath(state, config),
  };
}

type Shown = NavigationState | PartialState<NavigationState>;

/** For the browser only: what the address bar shows must lead to the same place when reloaded. */
function addressBarPath(state: Shown, config: AppLinking['config']): string {
  const {
    name,
    params,
    state: nested,
  } = state.routes[state.index ?? state.routes.length - 1] ?? {};
  if (!name) return '/';
  if (name === 'MainTabs') {
    const tab = nested?.routes[nested.index ?? nested.routes.length - 1];
    if (!tab) return '/';
    const shown = { routes: [{ name: tab.name, params: plainParams(tab.params) }] };
    return getPathFromState({ routes: [{ name, state: shown }] }, config);
  }
  if (!Object.hasOwn(config.screens, name)) return '/';
  return getPathFromState({ routes: [{ name, params: plainParams(params) }] }, config);
}

function plainParams(params: object | undefined): object {
  return Object.fromEntries(
    Object.entries(params ?? {}).filter(([, value]) => ['string', 'number'].includes(typeof value)),
  );
}

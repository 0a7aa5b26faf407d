import { activeNavigation } from '../../startup/tabs/appNavigation';
import type { NavigationLayout, NavigationTab } from '../../startup/tabs/navigationConfiguration';
import type { LearningRoute, TabRoute } from '../routes/params';

export type TabEntry = NavigationTab;
/** What may be shown: the entries and the default of the tab configuration. */
export type TabSet = Pick<NavigationLayout, 'tabs' | 'default_tab'>;

/** The route that shows an entry; a tab route stands for itself. */
export function routeForEntry(entry: TabEntry | TabRoute, learningRoute: LearningRoute): TabRoute {
  return entry === 'learning' ? learningRoute : entry;
}

/** The entry that a route shows; an entry stands for itself. */
function entryForRoute(target: TabEntry | TabRoute): TabEntry {
  return target === 'learn-zh' || target === 'learn-lao' ? 'learning' : target;
}

/** The tab to show for a target, which may have no tab of its own. */
export function resolveTabAnchor(
  target: TabEntry | TabRoute,
  learningRoute: LearningRoute,
  { tabs, default_tab }: TabSet = activeNavigation(),
): TabRoute {
  const entry = entryForRoute(target);
  if (tabs.includes(entry)) return routeForEntry(entry, learningRoute);
  if (entry === 'translate' && tabs.includes('learning')) return learningRoute;
  return routeForEntry(default_tab, learningRoute);
}

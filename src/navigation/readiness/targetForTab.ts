import { tabReadiness } from './tabReadiness';

/** The readiness key of a tab route: the discover tab counts as the section it shows. */
export function targetForTab(route: string): string {
  if (route === 'discover') return tabReadiness.discoverySection();
  return route.startsWith('learn-') ? 'learning' : route;
}

// How every screen gets to a tab. The server decides which tabs exist, so what has none opens as a
// screen of its own, or leads to the tab that stands in for it.

import type { NavigationState, PartialState } from '@react-navigation/native';
import { activeNavigation } from '../../startup/tabs/appNavigation';
import type { DiscoverySection, LearningRoute, RootParams, TabRoute } from '../routes/params';
import { resolveTabAnchor, type TabEntry, type TabSet } from './tabEntries';
import type { RootNavigation } from './useSocialNavigation';

/** The navigation of a screen; one that stands in the tabs may lack `popTo`. */
export type TabOpener = Pick<RootNavigation, 'navigate' | 'getState'> &
  Partial<Pick<RootNavigation, 'popTo'>>;

function showTabs(navigation: TabOpener, params: RootParams['MainTabs']): void {
  if (navigation.popTo) navigation.popTo('MainTabs', params);
  else navigation.navigate('MainTabs', params);
}

export function openConfiguredTab(navigation: TabOpener, target: TabEntry | TabRoute): void {
  // Only one of the two learning tabs is registered, whatever the caller has in mind.
  const learningRoute = findLearningRoute(navigation.getState()) ?? 'learn-lao';
  showTabs(navigation, { screen: resolveTabAnchor(target, learningRoute) });
}

export function openNavigationEntry(
  navigation: TabOpener,
  entry: Exclude<TabEntry, 'learning'>,
  section?: DiscoverySection,
  { tabs }: TabSet = activeNavigation(),
): void {
  if (tabs.includes(entry)) {
    if (entry === 'discover') showTabs(navigation, { screen: entry, params: { section } });
    else showTabs(navigation, { screen: entry });
    return;
  }
  switch (entry) {
    case 'translate':
      navigation.navigate('TranslationHub');
      break;
    case 'community':
      navigation.navigate('SocialCommunity');
      break;
    case 'discover':
      navigation.navigate('DiscoveryEntry', { section });
      break;
    case 'chats':
      navigation.navigate('MessagesEntry');
      break;
    case 'profile':
      navigation.navigate('ProfileEntry');
      break;
  }
}

export function openTranslation(navigation: TabOpener, tabs: TabSet = activeNavigation()): void {
  openNavigationEntry(navigation, 'translate', undefined, tabs);
}

function findLearningRoute(
  state: NavigationState | PartialState<NavigationState> | undefined,
): LearningRoute | undefined {
  for (const { name, state: nested } of state?.routes ?? []) {
    if (name === 'learn-zh' || name === 'learn-lao') return name;
    const found = findLearningRoute(nested);
    if (found) return found;
  }
  return undefined;
}

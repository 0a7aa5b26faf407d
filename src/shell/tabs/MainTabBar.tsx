/*
 * Draws the bar of the main tabs and keeps the preload controller informed of the active tab, the
 * learning language and the available entries. The controller calls back with a readiness target,
 * which `prepareScene` turns into a tab entry and then into the route that the navigator preloads.
 */
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { routeForEntry } from '../../navigation/entries/tabEntries';
import type { TabTarget } from '../../navigation/readiness/tabReadiness';
import { StatusBar } from '../../platform/StatusBar';
import { useNavigationPresentation } from '../../startup/presentation/useNavigationPresentation';
import { activeNavigation } from '../../startup/tabs/appNavigation';
import { BottomTabBar } from '../../ui/tabBar';
import { learningRouteFor } from './learningRoute';
import { TabPreloadController } from './TabPreloadController';

type MainTabBarProps = Pick<BottomTabBarProps, 'state' | 'descriptors' | 'navigation'>;

export function MainTabBar({ state, descriptors, navigation }: MainTabBarProps) {
  const { learningLanguage } = useNavigationPresentation();
  // Without a route at the index the name is empty, which counts as a tab other than the profile
  // and gives the dark status bar.
  const activeTab = state.routes[state.index]?.name ?? '';

  function prepareScene(target: TabTarget): void {
    // `partner` and `dates` share the `discover` entry; other targets are already entry names.
    const entry = target === 'partner' || target === 'dates' ? 'discover' : target;
    // Cheap enough to be done at once: the scene begins as a placeholder, and its page waits for a
    // quiet moment of its own.
    navigation.preload(routeForEntry(entry, learningRouteFor(learningLanguage)));
  }

  return (
    <>
      <TabPreloadController
        activeTab={activeTab}
        language={learningLanguage}
        entries={activeNavigation().tabs}
        prepareScene={prepareScene}
      />
      {activeTab !== 'profile' && <StatusBar style="dark" />}
      <BottomTabBar state={state} descriptors={descriptors} navigation={navigation} />
    </>
  );
}

/**
 * A plain render function: the hook runs inside the element it returns, not in the caller.
 */
export const renderMainTabBar = ({ state, descriptors, navigation }: BottomTabBarProps) => (
  <MainTabBar state={state} descriptors={descriptors} navigation={navigation} />
);

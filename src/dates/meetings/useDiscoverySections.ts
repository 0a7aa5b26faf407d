import { type NavigationProp, useIsFocused, useNavigation } from '@react-navigation/native';
import {
  useCallback,
  useDeferredValue,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { tabReadiness } from '../../navigation/readiness/tabReadiness';
import type { DiscoverySection, TabParams } from '../../navigation/routes/params';
import { startupCache } from '../../startup/startupCacheInstance';

export const READINESS_TARGETS = { users: 'partner', dates: 'dates' } as const;

const asSection = (value: unknown): DiscoverySection | null =>
  value === 'users' || value === 'dates' ? value : null;

/** Whether a section is wanted ahead of its use. Drawing it then gives way to the person. */
function usePrepared(section: DiscoverySection): boolean {
  const isRequested = useSyncExternalStore(tabReadiness.subscribeScenes, () =>
    tabReadiness.sceneRequested(READINESS_TARGETS[section]),
  );
  return useDeferredValue(isRequested);
}

/** Which section shows, which are mounted, and whether the shown one's filters are open. */
export function useDiscoverySections(requested: unknown, hasLocationAccess: boolean) {
  const navigation = useNavigation<NavigationProp<TabParams, 'discover'>>();
  const focused = useIsFocused();
  const wanted = asSection(requested);
  const [shown, setShown] = useState(
    () => wanted ?? startupCache.view('discovery-section') ?? 'users',
  );
  const [visited, setVisited] = useState<readonly DiscoverySection[]>([shown]);
  const [filterOpen, setFilterOpen] = useState(false);
  if (!visited.includes(shown)) setVisited([...visited, shown]);
  if (filterOpen && !hasLocationAccess) setFilterOpen(false);
  const prepared = { users: usePrepared('users'), dates: usePrepared('dates') };

  function show(section: DiscoverySection): void {
    setFilterOpen(false);
    setShown(section);
  }

  const showRequested = useEffectEvent(show);
  useLayoutEffect(() => {
    if (wanted) showRequested(wanted);
  }, [wanted]);
  // Cleared, so that the same section can be asked for again.
  useEffect(() => {
    if (wanted) navigation.setParams({ section: undefined });
  }, [wanted, navigation]);

  useEffect(() => startupCache.setView('discovery-section', shown), [shown]);
  useEffect(() => {
    if (focused) tabReadiness.select(READINESS_TARGETS[shown]);
  }, [focused, shown]);

  return {
    shown,
    openFilters: useCallback(() => setFilterOpen(true), []),
    closeFilters: useCallback(() => setFilterOpen(false), []),
    choose(section: DiscoverySection): void {
      tabReadiness.select(READINESS_TARGETS[section]);
      show(section);
    },
    isRendered: (section: DiscoverySection) => visited.includes(section) || prepared[section],
    stateOf: (section: DiscoverySection) => ({
      active: focused && shown === section,
      filterOpen: filterOpen && shown === section,
    }),
  };
}

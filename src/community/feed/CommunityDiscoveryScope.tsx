import { createContext, type ReactNode, use, useCallback } from 'react';
import { openNavigationEntry } from '../../navigation/entries/openTabs';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { useFeatureAccess } from '../../navigation/features/useFeatureAccess';

const DiscoverContext = createContext<() => void>(() => {});

/** Leads to the best place that is open for finding people. */
export const useDiscoverAction = (): (() => void) => use(DiscoverContext);

export function CommunityDiscoveryScope({ children }: { readonly children?: ReactNode }) {
  const navigation = useSocialNavigation();
  const hasList = useFeatureAccess('discoveryList').enabled;
  const hasDeck = useFeatureAccess('discoverySingle').enabled;
  const discover = useCallback(() => {
    if (hasList) navigation.navigate('SocialPeople');
    else if (hasDeck) openNavigationEntry(navigation, 'discover', 'users');
    else navigation.navigate('SocialMe');
  }, [navigation, hasList, hasDeck]);
  return <DiscoverContext value={discover}>{children}</DiscoverContext>;
}

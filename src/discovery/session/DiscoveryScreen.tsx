import { useLayoutEffect } from 'react';
import { openNavigationEntry } from '../../navigation/entries/openTabs';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';

/** An address for the deck, which lives in the discover tab. */
export function DiscoveryScreen(): null {
  const navigation = useSocialNavigation();
  useLayoutEffect(() => {
    // Without the tab, the deck takes this screen's place: going back must not end on a blank page.
    const opener = { ...navigation, navigate: navigation.replace } as typeof navigation;
    openNavigationEntry(opener, 'discover', 'users');
  }, [navigation]);
  return null;
}

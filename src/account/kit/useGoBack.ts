import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';

/** Leads back; a screen that a link has opened, with nothing beneath it, leads to `parent`. */
export function useGoBack(parent: 'AccountSecurity' | 'MainTabs'): () => void {
  const navigation = useSocialNavigation();
  return () => {
    if (navigation.canGoBack()) navigation.goBack();
    else navigation.popTo(parent);
  };
}

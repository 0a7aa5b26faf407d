import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { StatusBar } from '../../platform/StatusBar';

/** For a page that lies under the status bar: its signs are light or dark while it has the focus. */
export function ProfileStatusBar({ darkHeader }: { readonly darkHeader: boolean }) {
  const navigation = useSocialNavigation();
  const isFocused = useIsFocused();
  const style = darkHeader ? 'dark' : 'light';
  useEffect(() => {
    if (!isFocused) return undefined;
    // The option is the stack's, so a tab sets it on the screen that holds the tabs.
    const host = navigation.getParent() ?? navigation;
    host.setOptions({ statusBarStyle: style });
    return () => host.setOptions({ statusBarStyle: 'dark' });
  }, [navigation, isFocused, style]);
  return isFocused ? <StatusBar style={style} /> : null;
}

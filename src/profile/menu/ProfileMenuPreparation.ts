import { useIsFocused } from '@react-navigation/native';
import { use, useEffect } from 'react';
import { yieldForStartupWork } from '../../core/images/yieldForStartupWork';
import { useFeedbackRouteFocused } from '../../design/feedback/useFeedback';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { SHEET_MOTION, SheetPresenceContext } from '../../ui/overlays/sheetMotion';

/** Mounts the two screens that the menu most often leads to, at idle time and never twice. */
export function ProfileMenuPreparation({ isAuthenticated }: { readonly isAuthenticated: boolean }) {
  const navigation = useSocialNavigation();
  const isOpen = use(SheetPresenceContext)?.visible ?? true;
  const isInFront = useFeedbackRouteFocused();
  const runs = useIsFocused() && (!isOpen || isInFront);

  useEffect(() => {
    if (!runs) return undefined;
    let isWanted = true;
    async function prepare(route: 'Settings' | 'SocialEditor'): Promise<void> {
      await yieldForStartupWork();
      if (!isWanted || !navigation.isFocused()) return;
      const state = navigation.getState();
      if (!state?.routeNames.includes(route)) return;
      // Preloading a route that stands in the stack would take its params away.
      const isMounted = [...state.routes, ...state.preloadedRoutes].some(
        ({ name }) => name === route,
      );
      if (!isMounted) navigation.preload(route);
    }
    const timer = setTimeout(async () => {
      await prepare('Settings');
      if (isOpen && isAuthenticated) await prepare('SocialEditor');
    }, SHEET_MOTION.enter);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [navigation, runs, isOpen, isAuthenticated]);
  return null;
}

// The pages of the main tabs, each as a screen of its own for when its tab is not configured.

import { useCallback } from 'react';
import { useTheme } from '../../design/theme/ThemeProvider';
import { openConfiguredTab } from '../../navigation/entries/openTabs';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { TabRoute } from '../../navigation/routes/params';
import { useNavigationPresentation } from '../../startup/presentation/useNavigationPresentation';
import { EntryBackContext } from '../../ui/appBar/appBarContexts';
import { AppSafeAreaView } from '../../ui/layout/AppSafeAreaView';
import { learningRouteFor } from '../tabs/learningRoute';
import { tabPages } from '../tabs/tabPages';

function Entry({ tab }: { readonly tab: TabRoute }) {
  const { colors } = useTheme();
  const navigation = useSocialNavigation();
  const goBack = useCallback(() => {
    if (navigation.canGoBack()) navigation.goBack();
    else openConfiguredTab(navigation, 'profile');
  }, [navigation]);
  const Page = tabPages[tab]();
  return (
    <EntryBackContext value={goBack}>
      {/* The pages count on the tab bar to keep them clear of the system's bar. */}
      <AppSafeAreaView edges={['bottom']} style={{ flex: 1, backgroundColor: colors.surface }}>
        <Page />
      </AppSafeAreaView>
    </EntryBackContext>
  );
}

export function LearningEntryScreen() {
  const { learningLanguage } = useNavigationPresentation();
  return <Entry tab={learningRouteFor(learningLanguage)} />;
}

export const MessagesEntryScreen = () => <Entry tab="chats" />;
export const DiscoveryEntryScreen = () => <Entry tab="discover" />;
export const ProfileEntryScreen = () => <Entry tab="profile" />;
export const CommunityEntryScreen = () => <Entry tab="community" />;

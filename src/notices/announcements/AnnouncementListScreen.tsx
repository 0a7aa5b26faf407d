import Megaphone from 'lucide-react-native/icons/megaphone';
import { FlatList } from 'react-native';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { AnnouncementScope } from '../../translation/advertising/announcementContext';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { SettingsListItem, SettingsListScreen } from '../../ui/settings/SettingsList';
import { SettingsListRow } from '../../ui/settings/SettingsListRow';
import { useSettingsListContentStyle } from '../../ui/settings/settingsListStyles';
import {
  Boundary,
  Message,
  ReadMessage,
  RefreshLine,
  startLine,
  useAnnouncementCopy,
  usePullToRefresh,
} from './announcementPieces';
import { useAnnouncements } from './useAnnouncements';

export function AnnouncementListScreen() {
  const copy = useAnnouncementCopy();
  const goBack = useGoBack('Settings');
  return (
    <SettingsListScreen
      title={copy.title}
      onBack={goBack}
      scroll={false}
      testID="announcement-list-screen"
    >
      <Boundary>{(scope) => <ListContent scope={scope} />}</Boundary>
    </SettingsListScreen>
  );
}

function ListContent({ scope }: { readonly scope: AnnouncementScope }) {
  const copy = useAnnouncementCopy();
  const navigation = useSocialNavigation();
  const contentStyle = useSettingsListContentStyle();
  const feed = useAnnouncements(scope);
  const pull = usePullToRefresh(feed);
  const { phase } = feed;
  return (
    <>
      <RefreshLine feed={feed} />
      <FlatList
        testID="announcement-list"
        data={feed.announcements}
        keyExtractor={(item) => item.announcement_id}
        contentContainerStyle={contentStyle}
        refreshControl={<AppRefreshControl {...pull} />}
        renderItem={({ item }) => (
          <SettingsListItem>
            <SettingsListRow
              Icon={Megaphone}
              label={item.title}
              hint={startLine(copy, item)}
              accessibilityHint={copy.open}
              onPress={() =>
                navigation.navigate('AnnouncementDetail', { announcementId: item.announcement_id })
              }
            />
          </SettingsListItem>
        )}
        ListEmptyComponent={
          phase === 'loading' || phase === 'error' ? (
            <ReadMessage phase={phase} />
          ) : (
            <Message title={copy.empty} description={copy.emptyHint} />
          )
        }
      />
    </>
  );
}

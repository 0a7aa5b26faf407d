import { type ReactNode, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { parseRouteId } from '../../core/ids/routeIds';
import { useTheme } from '../../design/theme/ThemeProvider';
import { SHAPE, SPACING } from '../../design/tokens';
import { useGoBack } from '../../navigation/back/useGoBack';
import { openTranslation } from '../../navigation/entries/openTabs';
import { useRouteParams, useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { AnnouncementScope } from '../../translation/advertising/announcementContext';
import { AppSafeAreaView, AppTopAppBar } from '../../ui';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { useSettingsListContentStyle } from '../../ui/settings/settingsListStyles';
import {
  Action,
  Boundary,
  Message,
  ReadMessage,
  RefreshLine,
  startLine,
  useAnnouncementCopy,
  usePullToRefresh,
  Words,
} from './announcementPieces';
import { useAnnouncements } from './useAnnouncements';

const EDGES = ['top', 'left', 'right'] as const;

export function AnnouncementDetailScreen() {
  const copy = useAnnouncementCopy();
  const { announcementId, origin } = useRouteParams('AnnouncementDetail');
  const page = { backgroundColor: useTheme().colors.semantic.stitchSettings.background };
  const goBack = useGoBack();
  const id = parseRouteId(announcementId)?.toLowerCase();
  const unavailable = <Unavailable advertised={origin === 'advertising'} />;
  return (
    <AppSafeAreaView edges={EDGES} style={[styles.fill, page]}>
      <AppTopAppBar title={copy.detail} onBack={goBack} style={page} />
      {id ? (
        <Boundary>
          {(scope) => <DetailContent key={id} scope={scope} id={id} unavailable={unavailable} />}
        </Boundary>
      ) : (
        unavailable
      )}
    </AppSafeAreaView>
  );
}

function Unavailable({ advertised }: { readonly advertised: boolean }) {
  const copy = useAnnouncementCopy();
  const navigation = useSocialNavigation();
  const backToAdvertisement = useGoBack(openTranslation);
  return (
    <View style={styles.unavailable}>
      <Message title={copy.unavailable} description={copy.unavailableHint} />
      {advertised ? (
        <Action label={copy.back} onPress={backToAdvertisement} />
      ) : (
        <Action label={copy.backToList} onPress={() => navigation.popTo('AnnouncementList')} />
      )}
    </View>
  );
}

interface DetailContentProps {
  readonly scope: AnnouncementScope;
  readonly id: string;
  readonly unavailable: ReactNode;
}

function DetailContent({ scope, id, unavailable }: DetailContentProps) {
  const copy = useAnnouncementCopy();
  const { colors } = useTheme();
  const column = useSettingsListContentStyle();
  const { bottom } = useSafeAreaInsets();
  const feed = useAnnouncements(scope);
  const pull = usePullToRefresh(feed);
  const view = useRef<ScrollView>(null);
  // The reader's place outlasts a message that takes the place of the text for a while.
  const offset = useRef(0);
  const { phase } = feed;
  const announcement = feed.announcements.find((each) => each.announcement_id === id);
  return (
    <>
      <RefreshLine feed={feed} />
      <ScrollView
        ref={view}
        testID="announcement-scroll"
        contentContainerStyle={[column, { paddingBottom: SPACING.xl + bottom }]}
        refreshControl={<AppRefreshControl {...pull} />}
        scrollEventThrottle={100}
        onScroll={({ nativeEvent }) => {
          if (announcement) offset.current = nativeEvent.contentOffset.y;
        }}
        onContentSizeChange={() => view.current?.scrollTo({ y: offset.current, animated: false })}
      >
        {phase === 'loading' || phase === 'error' ? (
          <ReadMessage phase={phase} />
        ) : announcement ? (
          <View
            style={[
              styles.card,
              { backgroundColor: colors.surface, borderColor: colors.outlineVariant },
            ]}
          >
            <Words title text={announcement.title} />
            <Words secondary text={startLine(copy, announcement)} />
            <Words selectable text={announcement.content} testID="announcement-body" />
          </View>
        ) : (
          unavailable
        )}
      </ScrollView>
    </>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  unavailable: { alignItems: 'center', paddingHorizontal: SPACING.lg },
  card: { gap: SPACING.md, padding: SPACING.lg, borderWidth: 1, borderRadius: SHAPE.lg },
});

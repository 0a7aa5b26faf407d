import { memo, useCallback, useMemo, useRef, useState } from 'react';
import {
  type GestureResponderEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  StyleSheet,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useText } from '../../core/i18n/useText';
import { networkState } from '../../core/network/networkState';
import { createListeners } from '../../core/state/store';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { useClosesWithScreen } from '../../navigation/back/useClosesWithScreen';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { FocusTarget } from '../../platform/accessibility';
import { socialKey } from '../../social/queries/socialKeys';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { startupCache } from '../../startup/startupCacheInstance';
import { useTabMenu } from '../../ui/appBar/appBarContexts';
import { resolveTopAppBarHeight } from '../../ui/appBar/appBarLayout';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { SheetPresence } from '../../ui/overlays/SheetPresence';
import { type OwnProfile, shownOwnName } from '../fields/profileFields';
import { MenuDrawerHost } from '../menu/MenuDrawerHost';
import { ProfileAccountMenu } from '../menu/ProfileAccountMenu';
import { useMenuDestination } from '../menu/useMenuDestination';
import { ProfileStatusBar } from '../visuals/ProfileStatusBar';
import { ContentTabs } from './ContentTabs';
import type { ContentTab, PostFilter, Totals } from './ownPosts';
import { ContentResizedContext, PlacedView } from './PlacedView';
import { ProfileActivity, ReadError } from './ProfileActivity';
import { ProfileHead } from './ProfileHead';
import { ProfileTabSheet, type TabSheet } from './ProfileTabSheet';
import { ProfileToolbar } from './ProfileToolbar';
import { type EnabledSource, useScrollAnchor } from './useScrollAnchor';

interface ProfilePageViewProps {
  readonly profile: OwnProfile;
  readonly isAuthenticated: boolean;
  /** There is an account to show, even if its session is still being restored. */
  readonly hasPresentation?: boolean;
  /** The account number. */
  readonly accountId: string | null;
  readonly verified: boolean;
  readonly meError: unknown;
}

/** Focused and in the foreground, without a drawing at each change. */
function useInFront(): EnabledSource {
  const navigation = useSocialNavigation();
  return useMemo(
    () => ({
      isEnabled: () => navigation.isFocused() && networkState.getSnapshot().foreground,
      subscribe(listener) {
        const stops = [navigation.addListener('focus', listener), networkState.subscribe(listener)];
        return () => {
          for (const stop of stops) stop();
        };
      },
    }),
    [navigation],
  );
}

export const ProfilePageView = memo(function ProfilePageView({
  profile,
  isAuthenticated,
  hasPresentation = isAuthenticated,
  accountId,
  verified,
  meError,
}: ProfilePageViewProps) {
  const { text: t, isLao } = useText();
  const { canvas } = useTheme().colors.semantic.mainTabs;
  const [tab, setTab] = useState<ContentTab>(() => startupCache.view('profile-tab') ?? 'all');
  const [filter, setFilter] = useState<PostFilter>(
    () => startupCache.view('profile-visibility') ?? 'all',
  );
  const [totals, setTotals] = useState<Totals | null>(null);
  const [sheet, setSheet] = useState<TabSheet | null>(null);
  const [solid, setSolid] = useState(false);
  const [sticky, setSticky] = useState(false);
  const [stripHeight, setStripHeight] = useState(54);
  const stripTop = useRef(0);
  const [resized] = useState(createListeners);

  const toolbarBottom = resolveTopAppBarHeight(useFontScale(), isLao) + useSafeAreaInsets().top;
  const coverHeight = Math.max(168, toolbarBottom + 48);
  const postsKey = socialKey(useSocialAccount(), 'my-posts');
  const anchor = useScrollAnchor(
    postsKey,
    `${tab}:${filter}`,
    useInFront(),
    toolbarBottom + stripHeight,
  );

  const close = useCallback(() => setSheet(null), []);
  useClosesWithScreen(close);
  const openHistory = useCallback(() => setSheet('history'), []);
  const openTabMenu = useTabMenu();
  const { select, cancel, onExited, leaving, exitImmediately } = useMenuDestination(close);
  const opener = useRef<FocusTarget>(null);
  const openMenu = useCallback(
    (press?: GestureResponderEvent) => {
      if (openTabMenu) return openTabMenu(press);
      opener.current = press?.currentTarget ?? null;
      cancel();
      setSheet('menu');
    },
    [openTabMenu, cancel],
  );
  const noteTotals = useCallback((next: Totals) => {
    setTotals((now) => (now?.posts === next.posts && now.photos === next.photos ? now : next));
  }, []);

  function pressTab(pressed: ContentTab): void {
    if (pressed === 'all' && tab === 'all') setSheet('filter');
    setTab(pressed);
    startupCache.setView('profile-tab', pressed);
  }

  function chooseFilter(chosen: PostFilter): void {
    setFilter(chosen);
    startupCache.setView('profile-visibility', chosen);
    close();
  }

  function followScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>): void {
    const { y } = nativeEvent.contentOffset;
    anchor.onScroll(y);
    setSolid(y > coverHeight - toolbarBottom);
    setSticky(stripTop.current > 0 && y >= stripTop.current - toolbarBottom);
  }

  const name = shownOwnName(profile, isAuthenticated, t);
  const strip = (
    <ContentTabs {...{ tab, filter, totals }} onPress={pressTab} onHeight={setStripHeight} />
  );
  const isMenuShown = sheet === 'menu' || leaving;
  const ownMenu = !openTabMenu && (
    <SheetPresence visible={isMenuShown} keepMounted {...{ onExited, exitImmediately }}>
      <ProfileAccountMenu {...{ profile, isAuthenticated, accountId, close, select }} />
    </SheetPresence>
  );
  return (
    <MenuDrawerHost overlay={ownMenu} covered={isMenuShown} opener={opener}>
      <ScreenContainer
        extendUnderStatusBar
        testID="profile-page"
        style={{ backgroundColor: canvas }}
      >
        <ProfileStatusBar darkHeader={solid} />
        <AppScrollView
          testID="profile-scroll"
          scrollRef={anchor.scrollRef}
          scrollEventThrottle={16}
          onScroll={followScroll}
          onScrollBeginDrag={anchor.onScrollBeginDrag}
          onContentSizeChange={() => resized.notify()}
          contentContainerStyle={styles.content}
        >
          <ContentResizedContext value={resized}>
            <ProfileHead
              {...{
                profile,
                isAuthenticated,
                hasPresentation,
                accountId,
                verified,
                name,
                coverHeight,
              }}
              onMenu={openMenu}
              onHistory={openHistory}
            />
            <PlacedView
              onTop={(top) => {
                stripTop.current = top ?? 0;
              }}
              style={sticky && { height: stripHeight }}
            >
              {!sticky && strip}
            </PlacedView>
            <ReadError error={meError} />
            <ProfileActivity
              {...{ tab, isAuthenticated, hasPresentation, anchor }}
              visibility={filter}
              onTotalsChange={noteTotals}
            />
          </ContentResizedContext>
        </AppScrollView>
        <View style={styles.bars}>
          <ProfileToolbar
            name={name}
            solid={solid}
            onMenu={openMenu}
            onVisitors={() => setSheet('visitors')}
          />
          {sticky && strip}
        </View>
        <SheetPresence visible={sheet !== null && sheet !== 'menu'}>
          <ProfileTabSheet sheet={sheet} filter={filter} onFilter={chooseFilter} close={close} />
        </SheetPresence>
      </ScreenContainer>
    </MenuDrawerHost>
  );
});

const styles = StyleSheet.create({
  content: { paddingBottom: 28 },
  bars: { position: 'absolute', top: 0, left: 0, right: 0 },
});

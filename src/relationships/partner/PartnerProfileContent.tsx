/*
 * Lays out a partner's profile page: cover, avatar, identity, actions and tabs in one scroll view,
 * with a toolbar over it. Layout events report sizes into state and the `places` ref, and each
 * scroll event is compared with them to decide when the toolbar turns solid and when the tab row
 * moves into the overlay. The page also owns the menu flag and the media selection, which the
 * avatar and the tab content set and the viewer shows. The records, the chosen tab and the reload
 * come from the caller.
 */
import { useRef, useState } from 'react';
import { type LayoutChangeEvent, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { DistanceScope } from '../../discovery/distance/DistanceScope';
import { ProfileGradient } from '../../discovery/posts/ProfileGradient';
import { MenuDrawerHost } from '../../profile/menu/MenuDrawerHost';
import { ProfileCoverMedia } from '../../profile/visuals/ProfileCoverMedia';
import { ProfileStatusBar } from '../../profile/visuals/ProfileStatusBar';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { PartnerActions } from './PartnerActions';
import { PartnerAvatar, PartnerIdentity } from './PartnerIdentity';
import { PartnerMediaViewer } from './PartnerMediaViewer';
import { PartnerTabContent } from './PartnerTabContent';
import { PartnerTabs } from './PartnerTabs';
import { PartnerToolbar } from './PartnerToolbar';
import { activePhotos, isOwnProfile, type MediaSelection, type PartnerTab } from './partnerFacts';
import {
  pageGeometry,
  SHEET_OVERLAP,
  partnerProfileStyles as styles,
  TABS_GAP,
} from './partnerProfileStyles';
import type { PartnerPosts } from './usePartnerPosts';

/**
 * Scroll offset beyond which the toolbar gets the name as its title and the status bar its dark
 * header: 180 is still clear, 181 is solid.
 */
const SOLID_FROM = 180;
/** How far the tab row slides under the bar before it is pinned. */
const PIN_SLACK = 2;

interface PartnerProfileContentProps {
  readonly profile: SocialProfileRecord;
  readonly posts: PartnerPosts;
  readonly tab: PartnerTab;
  readonly setTab: (tab: PartnerTab) => void;
  readonly error: unknown;
  /** Of the write that made the page load again. */
  readonly refusal: unknown;
  readonly refreshing: boolean;
  readonly refresh: () => unknown;
  readonly back: () => void;
}

/** A covered screen of the browser has no size, which says nothing. */
const onSize =
  (take: (size: { width: number; height: number }) => void) =>
  ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // Dropping the event leaves the last real measurement in force.
    if (layout.width > 0) take(layout);
  };

export function PartnerProfileContent(props: PartnerProfileContentProps) {
  const { profile, posts, tab, setTab, refusal } = props;
  const palette = useTheme().colors.semantic.partnerProfile;
  const insets = useSafeAreaInsets();
  const [menu, setMenu] = useState(false);
  const [selection, setSelection] = useState<MediaSelection | null>(null);
  const [solid, setSolid] = useState(false);
  const [pinned, setPinned] = useState(false);
  // The number serves until the row reports its height. While the row is pinned, its empty place
  // in the page is held open at this height, so the content below doesn't jump.
  const [tabsHeight, setTabsHeight] = useState(65);
  // The window's width counts for the first render only; from then on the cover's measured width
  // sets the geometry, and the two can differ.
  const [coverWidth, setCoverWidth] = useState(useWindowDimensions().width);
  // The tabs' place is taken from the height above them: a browser reports sizes, not moves.
  const places = useRef({ tabsOffset: 0, barBottom: 0 }).current;

  const isOwn = isOwnProfile(profile);
  const { coverHeight, headPadding, avatar } = pageGeometry(coverWidth, insets.top);
  const isSelected = ({ id }: { readonly id: string }) => id === selection?.id;
  // The selection holds just an id, so the post or photo is looked up again on each render and
  // follows reloaded data.
  const post = selection?.kind === 'post' ? posts.items.find(isSelected) : undefined;
  const photo = selection?.kind === 'photo' ? activePhotos(profile).find(isSelected) : undefined;
  // Closes the viewer when its post or photo is gone, for instance after a reload. Setting state
  // while rendering makes React render again at once, and since the selection is then null the
  // condition fails and there is no loop.
  if (selection && !post && !photo) setSelection(null);

  // Runs on each scroll event; setting a flag to the value it already has costs no new layout.
  function follow(y: number): void {
    const { tabsOffset, barBottom } = places;
    setSolid(y > SOLID_FROM);
    // The row pins once it has passed under the bar. If the offset were 400, the cover 300, the
    // overlap 20 and the bar 90, that would be above 400 + 300 - 20 + 2 - 90 = 592. An offset of 0
    // means the head isn't measured yet, and nothing is pinned.
    setPinned(
      tabsOffset > 0 && y > tabsOffset + coverHeight - SHEET_OVERLAP + PIN_SLACK - barBottom,
    );
  }

  // Pulling down reloads through the caller, and the posts as well unless the videos tab is open.
  function refresh(): void {
    void props.refresh();
    if (tab !== 'videos') void posts.refetch();
  }

  // One element for two places, of which `pinned` picks exactly one. The move mounts the row anew,
  // so anything it must remember, such as the chosen tab, has to live outside it.
  const tabs = (
    <PartnerTabs
      tab={tab}
      onChange={setTab}
      onLayout={onSize((row) => setTabsHeight(row.height))}
    />
  );
  // The viewer's own profile passes no ids for distances and gets neither a menu button nor
  // PartnerActions.
  return (
    <DistanceScope profileIds={isOwn ? [] : [profile.id]}>
      <MenuDrawerHost>
        <ScreenContainer extendUnderStatusBar testID="social-profile">
          <ProfileStatusBar darkHeader={solid || menu} />
          <View style={styles.overlay}>
            <PartnerToolbar
              title={solid ? (profile.display_name ?? '') : null}
              hasCover={Boolean(profile.cover)}
              back={props.back}
              onMenu={isOwn ? undefined : () => setMenu(true)}
              onLayout={onSize(({ height }) => {
                // Kept in the ref and not in state, because only the scroll handler reads it and
                // no render depends on it.
                places.barBottom = height;
              })}
            />
            {pinned && tabs}
          </View>
          <AppScrollView
            testID="partner-profile-scroll"
            scrollEventThrottle={16}
            onScroll={({ nativeEvent }) => follow(nativeEvent.contentOffset.y)}
            refreshControl={
              <AppRefreshControl
                refreshing={props.refreshing || posts.isRefetching}
                onRefresh={refresh}
                progressViewOffset={insets.top}
              />
            }
            style={{ backgroundColor: palette.surface }}
            contentContainerStyle={{ paddingBottom: Math.max(insets.bottom, 24) }}
          >
            <View
              testID="partner-cover"
              onLayout={onSize(({ width }) => setCoverWidth(width))}
              style={{ height: coverHeight, backgroundColor: palette.coverStart }}
            >
              <ProfileCoverMedia cover={profile.cover} />
              {profile.cover && <ProfileGradient kind="shade" />}
            </View>
            <PartnerAvatar profile={profile} place={avatar} onOpen={setSelection} />
            <View style={[styles.sheet, { backgroundColor: palette.surface }]}>
              <View
                onLayout={onSize(({ height }) => {
                  // The head's height plus the gap is where the tab row begins within the sheet.
                  // It grows and shrinks with notices and buttons in the head, and the next scroll
                  // event uses the new value.
                  places.tabsOffset = height + TABS_GAP;
                })}
                style={[styles.head, { paddingTop: headPadding }]}
              >
                <PartnerIdentity profile={profile} />
                <ErrorNotice error={props.error} />
                {!isOwn && (
                  <PartnerActions profile={profile} menu={menu} closeMenu={() => setMenu(false)} />
                )}
                <ErrorNotice operation error={refusal} />
              </View>
              <View style={[styles.tabsPlace, pinned && { height: tabsHeight }]}>
                {!pinned && tabs}
              </View>
              <PartnerTabContent profile={profile} posts={posts} tab={tab} onOpen={setSelection} />
            </View>
          </AppScrollView>
          {selection && (
            <PartnerMediaViewer
              key={`${selection.kind}:${selection.id}`}
              selection={selection}
              profile={profile}
              post={post}
              close={() => setSelection(null)}
            />
          )}
        </ScreenContainer>
      </MenuDrawerHost>
    </DistanceScope>
  );
}

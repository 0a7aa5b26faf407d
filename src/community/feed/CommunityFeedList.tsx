import { useIsFocused } from '@react-navigation/native';
import { memo, type ReactElement, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { FlatList, type ListRenderItem, StyleSheet, View } from 'react-native';
import { ReadVisibilityProvider } from '../../core/query';
import type { Observable } from '../../core/state/store';
import { useTheme } from '../../design/theme/ThemeProvider';
import { readSocialMedia } from '../../discovery/posts/mediaRequestQueue';
import { PostCard } from '../../discovery/posts/PostCard';
import type { SocialPostRecord } from '../../social/api/postRecords';
import { type SocialLoad, SocialLoadScope } from '../../social/queries/SocialLoadScope';
import { socialKey } from '../../social/queries/socialKeys';
import { useListAnchor } from '../../startup/listAnchor/useListAnchor';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { createFeedWindow, type FeedWindowState, rowLoad } from './feedWindow';

interface CommunityFeedListProps {
  readonly items: readonly SocialPostRecord[];
  readonly header: ReactElement | null;
  readonly empty: ReactElement | null;
  readonly footer: ReactElement | null;
  readonly account: string | null;
  readonly refreshing: boolean;
  readonly onRefresh: () => void;
  /** A new function is asked again when the list still waits at its end. */
  readonly onLoadMore: () => void;
  readonly onOpenComments: (postId: string) => void;
}

export function CommunityFeedList(props: CommunityFeedListProps) {
  return (
    <ReadVisibilityProvider>
      <View style={styles.frame}>
        <AccountFeed key={props.account} {...props} />
      </View>
    </ReadVisibilityProvider>
  );
}

const idOf = ({ id }: SocialPostRecord) => id;

function AccountFeed({
  items,
  header,
  empty,
  footer,
  account,
  refreshing,
  onRefresh,
  onLoadMore,
  onOpenComments,
}: CommunityFeedListProps) {
  const { quiet } = useTheme().colors.semantic.mainTabs;
  const focused = useIsFocused();
  const list = useRef<FlatList<SocialPostRecord>>(null);
  const [rows] = useState(createFeedWindow);
  const signedIn = account !== null;
  const anchor = useListAnchor(socialKey(account, 'feed'), items, focused && signedIn, signedIn);

  const settings = useMemo<typeof anchor>(
    () => ({
      ...anchor,
      ref(view) {
        list.current = view;
        anchor.ref(view);
      },
      onScroll(event) {
        anchor.onScroll?.(event);
        const { contentOffset, layoutMeasurement } = event.nativeEvent;
        rows.scrolled(contentOffset.y, layoutMeasurement.height);
      },
      onViewableItemsChanged(change) {
        const viewableItems = change.viewableItems.filter(
          ({ isViewable, index }) => isViewable && index !== null,
        );
        if (viewableItems.length === 0) return;
        anchor.onViewableItemsChanged?.({ ...change, viewableItems });
        rows.rowsShown(viewableItems.map(({ index }) => index ?? 0));
      },
    }),
    [anchor, rows],
  );

  useEffect(() => {
    if (!focused) return undefined;
    readSocialMedia.setCommunityActive(true);
    const offset = rows.focus();
    if (offset !== null) list.current?.scrollToOffset({ offset, animated: false });
    let frame = requestAnimationFrame(() => {
      frame = requestAnimationFrame(rows.settle);
    });
    return () => {
      cancelAnimationFrame(frame);
      rows.blur();
      readSocialMedia.setCommunityActive(false);
    };
  }, [focused, rows]);

  const onEndReached = useEndReached(items.at(-1)?.id, focused && !refreshing, onLoadMore);
  const renderRow = useCallback<ListRenderItem<SocialPostRecord>>(
    ({ item, index }) => <FeedRow post={item} {...{ index, rows, onOpenComments }} />,
    [rows, onOpenComments],
  );

  return (
    <FlatList
      {...settings}
      testID="social-community-scroll"
      data={items}
      keyExtractor={idOf}
      renderItem={renderRow}
      ListHeaderComponent={header}
      ListEmptyComponent={empty}
      ListFooterComponent={footer}
      initialNumToRender={2}
      maxToRenderPerBatch={2}
      windowSize={9}
      scrollEventThrottle={32}
      showsVerticalScrollIndicator={false}
      // A row holds the report form, whose first tap would only close the keyboard.
      keyboardShouldPersistTaps="handled"
      onEndReachedThreshold={1}
      onEndReached={onEndReached}
      refreshControl={<AppRefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
      style={{ backgroundColor: quiet }}
      contentContainerStyle={styles.content}
    />
  );
}

/** The list tells of its end once. If no page can be read then, as when offline, the wish stays. */
function useEndReached(lastId: string | undefined, mayLoad: boolean, onLoadMore: () => void) {
  const reachedAt = useRef<string>(undefined);
  useEffect(() => {
    if (mayLoad && lastId && reachedAt.current === lastId) onLoadMore();
  }, [mayLoad, lastId, onLoadMore]);
  return () => {
    reachedAt.current = lastId;
    if (mayLoad) onLoadMore();
  };
}

interface FeedRowProps {
  readonly index: number;
  readonly rows: Observable<FeedWindowState>;
  readonly post: SocialPostRecord;
  readonly onOpenComments: (postId: string) => void;
}

/** Each row follows the window by itself, so that scrolling draws only those that it concerns. */
const FeedRow = memo(function FeedRow({ post, index, rows, onOpenComments }: FeedRowProps) {
  // As an external store it would have the list's next cards drawn within the scroll event.
  const [load, setLoad] = useState(() => rowLoad(rows.getSnapshot(), index));
  useEffect(() => {
    const follow = () => setLoad(rowLoad(rows.getSnapshot(), index));
    follow();
    return rows.subscribe(follow);
  }, [rows, index]);
  const enabled = load !== 'off';
  const priority = load === 'visible' ? load : 'prefetch';
  const scope = useMemo<SocialLoad>(() => ({ enabled, priority }), [enabled, priority]);
  return (
    <ReadVisibilityProvider enabled={enabled}>
      <SocialLoadScope value={scope}>
        <View style={styles.row}>
          <PostCard post={post} onOpenComments={onOpenComments} />
        </View>
      </SocialLoadScope>
    </ReadVisibilityProvider>
  );
});

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  content: { paddingBottom: 24 },
  row: { paddingHorizontal: 12, paddingVertical: 6 },
});

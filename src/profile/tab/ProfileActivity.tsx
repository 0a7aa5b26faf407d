import { memo, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TextChooser } from '../../core/i18n/useText';
import { socialImageUrl } from '../../core/images/socialImages';
import { PostOwnerFactsContext, useOwnerFacts } from '../../discovery/posts/ownerFacts';
import { PostCard } from '../../discovery/posts/PostCard';
import { ProtectedMedia } from '../../discovery/posts/ProtectedMedia';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { socialApi } from '../../social/api/socialApi';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { More } from '../../social/kit/listStates';
import { useSocialText } from '../../social/kit/useSocialText';
import { useSocialPages } from '../../social/queries/useSocialPages';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { useGrowingCount } from '../../ui/lists/useGrowingCount';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';
import { ContentNotice } from './ContentNotice';
import { type ContentTab, countText, type PostFilter, shownContent, type Totals } from './ownPosts';
import { PlacedView } from './PlacedView';
import type { ScrollAnchor } from './scrollAnchor';

const CARDS_PER_FRAME = 2;

interface ProfileActivityProps {
  readonly tab: ContentTab;
  readonly visibility: PostFilter;
  readonly isAuthenticated: boolean;
  /** There is an account to show, even if its session is still being restored. */
  readonly hasPresentation?: boolean;
  readonly onTotalsChange?: (totals: Totals) => void;
  readonly anchor?: ScrollAnchor;
}

function emptyNotice(isPhotos: boolean, isFiltered: boolean, hasMore: boolean, t: TextChooser) {
  const nothing = isPhotos
    ? {
        title: t('还没有照片', 'ຍັງບໍ່ມີຮູບ'),
        text: t('发布带照片的帖子后会显示在这里', 'ສ້າງໂພສທີ່ມີຮູບແລ້ວຈະສະແດງຢູ່ນີ້'),
      }
    : {
        title: t('还没有帖子', 'ຍັງບໍ່ມີໂພສ'),
        text: t('发布第一条帖子，让大家认识你', 'ສ້າງໂພສທຳອິດ ໃຫ້ທຸກຄົນຮູ້ຈັກເຈົ້າ'),
      };
  return {
    title: hasMore || isFiltered ? t('当前筛选没有帖子', 'ບໍ່ມີໂພສຕາມການກັ່ນຕອງ') : nothing.title,
    text: hasMore ? t('继续加载，查看更早的帖子', 'ໂຫຼດເພີ່ມເພື່ອເບິ່ງໂພສເກົ່າ') : nothing.text,
  };
}

/** The own posts under the content tabs, as cards or as a grid of their photos. */
export const ProfileActivity = memo(function ProfileActivity({
  tab,
  visibility,
  isAuthenticated,
  hasPresentation = isAuthenticated,
  onTotalsChange,
  anchor,
}: ProfileActivityProps) {
  const t = useSocialText();
  const signIn = useSignInRequest();
  const { capabilities, facts } = useOwnerFacts();
  const isRead = hasPresentation && capabilities.data?.community === true && tab !== 'videos';
  const read = useSocialPages(['my-posts'], socialApi.myPosts, isRead);
  const { posts, photos } = useMemo(
    () => shownContent(read.items, visibility),
    [read.items, visibility],
  );
  // The way back to a remembered post needs the whole page beneath it.
  const drawn = useGrowingCount(posts.length, CARDS_PER_FRAME, anchor?.isRestoring() === true);
  const [width, setWidth] = useState(0);

  const { hasNextPage, error } = read;
  const isCounted = isRead && !read.isPending && !error;
  useEffect(() => {
    if (!isCounted) return;
    onTotalsChange?.({
      posts: countText(posts.length, hasNextPage),
      photos: countText(photos.length, hasNextPage),
    });
  }, [isCounted, posts.length, photos.length, hasNextPage, onTotalsChange]);

  const spinner = (
    <View style={styles.spinner}>
      <DelayedActivityIndicator networkRead />
    </View>
  );
  if (!hasPresentation) {
    return (
      <ContentNotice
        title={t('登录后查看你的帖子', 'ເຂົ້າລະບົບເພື່ອເບິ່ງໂພສ')}
        text={t('发布帖子，让大家认识你', 'ສ້າງໂພສໃຫ້ທຸກຄົນຮູ້ຈັກເຈົ້າ')}
        action={{ label: t('登录', 'ເຂົ້າລະບົບ'), onPress: signIn }}
      />
    );
  }
  if (tab === 'videos') {
    return (
      <ContentNotice title={t('视频', 'ວິດີໂອ')} text={t('视频功能暂未开放', 'ຟັງຊັນວິດີໂອຍັງບໍ່ເປີດ')} />
    );
  }
  if (!capabilities.data)
    return capabilities.error ? <ReadError error={capabilities.error} /> : spinner;
  if (!capabilities.data.community) {
    return (
      <ContentNotice
        title={t('帖子暂未开放', 'ໂພສຍັງບໍ່ເປີດ')}
        text={t('开放后，你的帖子会显示在这里', 'ເມື່ອເປີດ ໂພສຂອງເຈົ້າຈະສະແດງຢູ່ນີ້')}
      />
    );
  }
  if (read.isPending && !error) return spinner;

  const isPhotos = tab === 'photos';
  const rowReport = (id: string) => (top: number | null) => anchor?.rowLayout(id, top);
  return (
    // Another tab or filter has an anchor of its own, to which every row must report anew.
    <PlacedView
      key={`${tab}:${visibility}`}
      testID="profile-activity"
      onTop={anchor?.sectionLayout}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      <ReadError error={error} />
      {(isPhotos ? photos : posts).length === 0 && !error && (
        <ContentNotice {...emptyNotice(isPhotos, visibility !== 'all', hasNextPage, t)} />
      )}
      <PlacedView onTop={anchor?.listLayout} style={isPhotos ? styles.grid : styles.column}>
        {isPhotos ? (
          photos.map((photo, index) => (
            <PlacedView
              key={`${photo.post.id}:${photo.media.asset_id}`}
              onTop={photo.isFirst ? rowReport(photo.post.id) : undefined}
              // Rounded down, or a hair too much would send the third tile into the next row.
              style={[
                styles.tile,
                { width: width ? Math.floor(((width - 8) / 3) * 8) / 8 : '32.8%' },
              ]}
            >
              <PhotoTile {...photo} number={index + 1} />
            </PlacedView>
          ))
        ) : (
          <PostOwnerFactsContext value={facts}>
            {posts.slice(0, drawn).map((post) => (
              <PlacedView key={post.id} onTop={rowReport(post.id)}>
                <PostCard post={post} presentation="community" />
              </PlacedView>
            ))}
          </PostOwnerFactsContext>
        )}
      </PlacedView>
      <View style={styles.more}>
        <More
          hasMore={isAuthenticated && hasNextPage && !error && (isPhotos || drawn >= posts.length)}
          busy={read.isFetchingNextPage}
          onPress={() => read.fetchNextPage()}
        />
      </View>
    </PlacedView>
  );
});

export function ReadError({ error }: { readonly error: unknown }) {
  if (!error) return null;
  return (
    <View style={styles.error}>
      <ErrorNotice error={error} />
    </View>
  );
}

type PhotoTileProps = ReturnType<typeof shownContent>['photos'][number] & {
  readonly number: number;
};

const PhotoTile = memo(function PhotoTile({ post, media, number }: PhotoTileProps) {
  const t = useSocialText();
  const navigation = useSocialNavigation();
  return (
    <AppPressable
      role="button"
      aria-label={t('查看帖子照片 ', 'ເບິ່ງຮູບໂພສ ') + number}
      testID={`profile-post-photo-${media.asset_id}`}
      onPress={() => navigation.navigate('SocialPost', { postId: post.id })}
      style={StyleSheet.absoluteFill}
    >
      <ProtectedMedia
        path={socialImageUrl(media, 'feed')}
        label={post.content || (post.author?.display_name ?? '')}
      />
    </AppPressable>
  );
});

const styles = StyleSheet.create({
  spinner: { height: 180, alignItems: 'center', justifyContent: 'center' },
  error: { paddingHorizontal: 16, paddingVertical: 8 },
  column: { gap: 4, paddingTop: 8, paddingBottom: 12, paddingHorizontal: 16 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 2, padding: 2 },
  tile: { aspectRatio: 1 },
  more: { paddingHorizontal: 16, paddingTop: 8 },
});

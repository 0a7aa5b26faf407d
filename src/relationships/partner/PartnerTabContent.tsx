/*
 * Fills the part of a profile page below the tabs: a list of posts, a grid of photos, or a note
 * that videos are not open yet. List and grid draw on the same paged posts, so the error notice
 * and the button for the next page are shared by both. The grid adds the profile's own photos
 * after those of the posts. A tap on a picture goes up through onOpen as a selection that names a
 * photo, or a post and the index of its picture.
 */
import Heart from 'lucide-react-native/icons/heart';
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { socialImageUrl } from '../../core/images/socialImages';
import { useTheme } from '../../design/theme/ThemeProvider';
import { PostOwnerFactsContext, useOwnerFacts } from '../../discovery/posts/ownerFacts';
import { PostCard } from '../../discovery/posts/PostCard';
import { ProfileGradient } from '../../discovery/posts/ProfileGradient';
import { ProtectedMedia } from '../../discovery/posts/ProtectedMedia';
import { postPictures } from '../../discovery/posts/postRules';
import { joined } from '../../profile/fields/profileFields';
import type { SocialPostRecord } from '../../social/api/postRecords';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { More } from '../../social/kit/listStates';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { activePhotos, type MediaSelection, type PartnerTab } from './partnerFacts';
import { PartnerPostsSkeleton } from './skeletons';
import type { PartnerPosts } from './usePartnerPosts';

/**
 * The tile width in the styles has to fit this number. Three tiles of 32.9% take 98.7%; in a row
 * 320 wide the remaining 1.3% is about 4.16, just enough for two gaps of 2. On narrower rows
 * flexShrink takes up the difference.
 */
const COLUMNS = 3;

interface PartnerTabContentProps {
  readonly profile: SocialProfileRecord;
  readonly posts: PartnerPosts;
  readonly tab: PartnerTab;
  readonly onOpen: (selection: MediaSelection) => void;
}

/** Memoised: the bar and the tab row change while the page scrolls. */
export const PartnerTabContent = memo(function PartnerTabContent(props: PartnerTabContentProps) {
  const t = useSocialText();
  const { posts, tab } = props;
  // Returning here keeps an error or a further page of the posts from showing under a tab that has
  // no use for them.
  if (tab === 'videos') return <Note>{t('视频暂未开放', 'ວິດີໂອຍັງບໍ່ເປີດ')}</Note>;

  const notice = posts.error && (
    <View style={styles.padded}>
      <ErrorNotice error={posts.error} />
    </View>
  );
  // The notice stands between the two views on purpose: it comes below the photo grid, which may
  // still have profile photos to show, but above the post list.
  return (
    <>
      {tab === 'photos' && <PhotoGrid {...props} />}
      {notice}
      {tab === 'all' && <PostList {...props} />}
      {posts.hasNextPage && (
        <View style={styles.padded}>
          <More
            hasMore
            busy={posts.isFetchingNextPage}
            onPress={() => void posts.fetchNextPage()}
          />
        </View>
      )}
    </>
  );
});

function Note({ children }: { readonly children: string }) {
  const { secondary } = useTheme().colors.semantic.partnerProfile;
  return (
    <Text center style={[styles.note, { color: secondary }]}>
      {children}
    </Text>
  );
}

function PostList({ posts, onOpen }: PartnerTabContentProps) {
  const t = useSocialText();
  const { facts } = useOwnerFacts();
  // Pending is tested before the empty list, since a first load has no items either and would
  // otherwise claim that there are no posts.
  if (posts.isPending) return <PartnerPostsSkeleton />;
  // After a failed load the empty note is held back, because the error notice above already
  // explains the gap. Posts that did load are still listed beside an error.
  if (!posts.error && posts.items.length === 0) {
    return <Note>{t('还没有可见动态', 'ຍັງບໍ່ມີໂພສທີ່ເບິ່ງໄດ້')}</Note>;
  }
  // The owner facts are read once for the whole list and reach the cards through context, which
  // also gets past the memoised Post in between.
  return (
    <PostOwnerFactsContext value={facts}>
      {posts.items.map((post) => (
        <Post key={post.id} post={post} onOpen={onOpen} />
      ))}
    </PostOwnerFactsContext>
  );
}

type PostProps = Pick<PartnerTabContentProps, 'onOpen'> & { readonly post: SocialPostRecord };

/**
 * Memoised so that loading another page need not draw the earlier posts again. That works as long
 * as the post objects and onOpen keep their identity, so an onOpen created anew on each render
 * would undo it.
 */
const Post = memo(function Post({ post, onOpen }: PostProps) {
  const { fill } = useTheme().colors.semantic.partnerProfile;
  return (
    <View style={[styles.post, { borderColor: fill }]}>
      <PostCard
        post={post}
        presentation="partner"
        onOpenMedia={(index) => onOpen({ kind: 'post', id: post.id, index })}
      />
    </View>
  );
});

function PhotoGrid({ profile, posts, onOpen }: PartnerTabContentProps) {
  const t = useSocialText();
  const { surface } = useTheme().colors.semantic.partnerProfile;
  const name = profile.display_name ?? '';

  // The index counts within postPictures(post), the same list that metaLine counts, so "3/4" in
  // the viewer matches the tile that was tapped. The key joins post and asset ids because the
  // asset id alone would clash if two posts used the same picture.
  const ofPosts = posts.items.flatMap((post) =>
    postPictures(post).map((picture, index) => (
      <Tile
        key={`${post.id}:${picture.asset_id}`}
        testID={`partner-post-photo-${post.id}-${index}`}
        label={t('查看动态照片', 'ເບິ່ງຮູບໂພສ')}
        onPress={() => onOpen({ kind: 'post', id: post.id, index })}
      >
        <ProtectedMedia path={socialImageUrl(picture, 'feed')} label={post.content ?? name} />
        <ProfileGradient kind="tile" />
        <View style={styles.likes}>
          <Heart size={14} color={surface} fill={surface} />
          <Text style={[styles.count, { color: surface }]}>{post.like_count ?? 0}</Text>
        </View>
      </Tile>
    )),
  );
  // Profile photos are selected by id and carry no index; the number in the label is just their
  // place among the active photos.
  const ofProfile = activePhotos(profile).map((photo, index) => (
    <Tile
      key={photo.id}
      testID={`partner-photo-${photo.id}`}
      label={`${t('查看照片 ', 'ເບິ່ງຮູບ ')}${index + 1}`}
      onPress={() => onOpen({ kind: 'photo', id: photo.id })}
    >
      <ProtectedMedia
        path={socialImageUrl(photo, 'feed')}
        label={joined([name, String(index + 1)])}
      />
      <ProfileGradient kind="tile" />
    </Tile>
  ));

  const tiles = [...ofPosts, ...ofProfile];
  // The skeleton stands in only while there is no tile at all. Profile photos arrive with the
  // profile, so they show at once even if the posts are still loading.
  if (tiles.length === 0) {
    return posts.isPending ? (
      <PartnerPostsSkeleton />
    ) : (
      <Note>{t('暂无可见照片', 'ຍັງບໍ່ມີຮູບທີ່ເບິ່ງໄດ້')}</Note>
    );
  }
  // Row by row: three tiles and two gaps are a hair too wide for a narrow phone, and would wrap.
  const rows = Array.from({ length: Math.ceil(tiles.length / COLUMNS) }, (_, row) =>
    tiles.slice(row * COLUMNS, (row + 1) * COLUMNS),
  );
  // Seven tiles make ceil(7 / 3) = 3 rows of 3, 3 and 1. No row is empty, so the first tile's key
  // can serve as the row's key. A lone last tile keeps its width, as nothing in the styles lets it
  // grow.
  return rows.map((row) => (
    <View key={row[0]?.key} style={styles.tiles}>
      {row}
    </View>
  ));
}

interface TileProps {
  readonly testID: string;
  readonly label: string;
  readonly onPress: () => void;
  readonly children: ReactNode;
}

/**
 * The tile takes its size from its width and aspect ratio alone. The children lie in an absolutely
 * filled layer, so a picture of another shape cannot stretch the row.
 */
function Tile({ label, children, ...tile }: TileProps) {
  return (
    <AppPressable {...tile} role="button" aria-label={label} style={styles.tile}>
      <View style={StyleSheet.absoluteFill}>{children}</View>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  padded: { padding: 16 },
  note: { paddingHorizontal: 20, paddingVertical: 56, fontSize: 14, lineHeight: 21 },
  post: { borderBottomWidth: 6 },
  tiles: { flexDirection: 'row', gap: 2, marginTop: 2 },
  tile: { width: '32.9%', flexShrink: 1, aspectRatio: 0.75, overflow: 'hidden' },
  likes: {
    position: 'absolute',
    left: 8,
    bottom: 6,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
  },
  count: { fontSize: 12.5, lineHeight: 18, fontWeight: '600' },
});

/*
 * Lays out the pictures of a post and opens one when it is pressed. The number of pictures, the
 * post's media_layout and uniformGrid choose between a captioned list, a single picture, a grid of
 * squares and a group of three. Every arrangement builds its pictures through the same tile
 * function, so press handling and labels stay alike. A press goes to the parent's onOpenMedia, or
 * else sets local state that mounts PostPictureViewer.
 */
import { memo, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { socialImageUrl } from '../../core/images/socialImages';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { SocialPostMedia, SocialPostRecord } from '../../social/api/postRecords';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { PostPictureViewer } from './PostPictureViewer';
import { ProtectedMedia } from './ProtectedMedia';
import { pictureLabel, postPictures } from './postRules';

/**
 * The normal grid shows at most four pictures and counts the rest on the fourth.
 */
const GRID_TILES = 4;
/**
 * With 12 pictures the uniform grid draws the first nine; the other three get no tile of their
 * own.
 */
const UNIFORM_TILES = 9;

interface PostMediaProps {
  readonly post: SocialPostRecord;
  /**
   * Applies to each picture of a list and to a lone picture, but not to a lone picture in the
   * uniform grid, which takes its height from a 4:3 ratio.
   */
  readonly singleImageHeight?: number | undefined;
  /** Without it a picture opens in the viewer of this component. */
  readonly onOpenMedia?: ((index: number) => void) | undefined;
  readonly uniformGrid?: boolean | undefined;
}

/** The places of `count` tiles, row by row; the last row is filled up to the same length. */
const rowsOf = (count: number, columns: number) =>
  Array.from({ length: Math.ceil(count / columns) }, (_, row) =>
    Array.from({ length: columns }, (_, column) => row * columns + column),
  );

export const PostMedia = memo(function PostMedia({
  post,
  singleImageHeight = 220,
  onOpenMedia,
  uniformGrid = false,
}: PostMediaProps) {
  const t = useSocialText();
  const { surfaceContainer, semantic } = useTheme().colors;
  // Null means closed. Index 0 is a valid picture, so the check must compare with null rather than
  // test for truth.
  const [viewed, setViewed] = useState<number | null>(null);
  const pictures = postPictures(post);
  const count = pictures.length;
  // Must stay below the hooks, so that a post gaining or losing its pictures does not change the
  // number of hooks called.
  if (count === 0) return null;

  const isList = post.media_layout === 'list';
  // With 6 pictures this is 2, shown as "+2" over the fourth tile. It is zero or negative for up
  // to four pictures, when nothing is left out.
  const further = count - GRID_TILES;

  // The shape comes last in the style array, so its borderRadius wins over the 10 of the base
  // tile.
  function tile(index: number, shape: ViewStyle) {
    const picture: SocialPostMedia | undefined = pictures[index];
    // Grid rows are padded to full length, so an index may lie past the last picture. The blank
    // view takes up that share of the row and keeps the real tiles from stretching.
    if (!picture) return <View key={index} style={shape} />;
    const label = pictureLabel(picture, index, count, t);
    // A list shows every picture, so none of its tiles stands for hidden ones.
    const leadsOn = !isList && index === GRID_TILES - 1 && further > 0;
    return (
      <AppPressable
        key={picture.asset_id}
        role="button"
        testID={`post-photo-${post.id}-${index}`}
        aria-label={
          leadsOn ? t(`查看图片 4，还有 ${further} 张`, `ເບິ່ງຮູບ 4, ຍັງມີ ${further} ຮູບ`) : label
        }
        onPress={() => (onOpenMedia ?? setViewed)(index)}
        style={[styles.tile, { backgroundColor: surfaceContainer }, shape]}
      >
        <View style={styles.layer}>
          <ProtectedMedia path={socialImageUrl(picture, 'feed')} label={label} />
        </View>
        {leadsOn && !uniformGrid && (
          <View style={[styles.layer, { backgroundColor: semantic.partnerProfile.moreShade }]}>
            <Text variant="h2" bold colorVariant="white">{`+${further}`}</Text>
          </View>
        )}
      </AppPressable>
    );
  }

  // Seven pictures with shown 4 and columns 2 give the rows [0, 1] and [2, 3].
  function squares(shown: number, columns: number, gap: number) {
    return (
      <View style={{ gap }}>
        {rowsOf(Math.min(count, shown), columns).map((row) => (
          <View key={row[0]} style={[styles.row, { gap }]}>
            {row.map((index) => tile(index, styles.square))}
          </View>
        ))}
      </View>
    );
  }

  function arrangement() {
    const single = { height: singleImageHeight, borderRadius: onOpenMedia ? 14 : 12 };
    // Tested first, so the list layout wins over uniformGrid.
    if (isList) {
      return pictures.map(({ asset_id, caption }, index) => (
        <View key={asset_id} style={styles.captioned}>
          {tile(index, single)}
          {caption ? (
            <Text variant="bodySmall" colorVariant="secondary">
              {caption}
            </Text>
          ) : null}
        </View>
      ));
    }
    if (uniformGrid) {
      if (count === 1) return tile(0, { aspectRatio: 4 / 3, borderRadius: onOpenMedia ? 14 : 16 });
      // Two pictures get two columns and fill the width. Four get three columns: the second row
      // holds index 3 and two blanks.
      return squares(UNIFORM_TILES, Math.min(count, 3), 6);
    }
    if (count === 1) return tile(0, single);
    // Three pictures would leave a hole in two columns, so they get their own arrangement below:
    // one tall tile beside two stacked ones, within a square.
    if (count !== 3) return squares(GRID_TILES, 2, 4);
    return (
      <View style={[styles.row, styles.trio]}>
        {tile(0, styles.share)}
        <View style={styles.stack}>{[1, 2].map((index) => tile(index, styles.share))}</View>
      </View>
    );
  }

  return (
    <View style={styles.media}>
      {arrangement()}
      {!onOpenMedia && viewed !== null && (
        <PostPictureViewer pictures={pictures} first={viewed} close={() => setViewed(null)} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  media: { rowGap: 12 },
  row: { flexDirection: 'row' },
  trio: { aspectRatio: 1, gap: 4 },
  stack: { flex: 1, gap: 4 },
  share: { flex: 1 },
  square: { flex: 1, aspectRatio: 1 },
  captioned: { gap: 6 },
  tile: { borderRadius: 10, overflow: 'hidden' },
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

/*
 * Draws the photos of a post draft as two-column rows or as one wide photo per row, with controls
 * laid over the first tiles. It keeps no state: the photos, the layout and the disabled flag come
 * in as props, and a press only calls back to the owner. The full list is cut to the part that is
 * shown, that part is split into rows, and one tile function decides from a photo's number which
 * controls it carries.
 */
import ImagePlus from 'lucide-react-native/icons/image-plus';
import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import List from 'lucide-react-native/icons/list';
import Pencil from 'lucide-react-native/icons/pencil';
import { StyleSheet, View } from 'react-native';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { PostIconButton } from '../widgets/PostIconButton';
import { postComposerStyles as shared, usePostPalette } from '../widgets/postComposerStyles';
import { MAX_POST_PHOTOS } from '../widgets/postLimits';
import { DraftPicture } from './DraftPicture';
import { PhotoBadge, photoLabel } from './photoControls';
import type { PostPhotoDraft } from './postPhotos';

/**
 * Only the two-column form is cut to this many, and the tile with this number also carries the
 * count of the rest.
 */
const GRID_TILES = 4;

export type PhotoLayout = 'grid' | 'list';

interface PostDraftGridProps {
  readonly photos: readonly PostPhotoDraft[];
  readonly layout: PhotoLayout;
  readonly disabled: boolean;
  readonly onLayout: () => void;
  readonly onAdd: () => void;
  /**
   * Called by the pencil and by a press on a photo alike, without an id, so the owner cannot tell
   * which photo was pressed.
   */
  readonly onEdit: () => void;
}

/** The draft's photos under its text, arranged as the post will show them. */
export function PostDraftGrid({
  photos,
  layout,
  disabled,
  onLayout,
  onAdd,
  onEdit,
}: PostDraftGridProps) {
  const t = useSocialText();
  const { fill, photoScrim, onViewer } = usePostPalette();
  // A single photo is drawn wide even while the layout is 'grid'.
  const isWide = layout === 'list' || photos.length === 1;
  const shown = isWide ? photos : photos.slice(0, GRID_TILES);
  // Six photos in the grid show four and hide two, so the fourth tile reads +2. In the wide form
  // this is 0 and no count is drawn.
  const hidden = photos.length - shown.length;
  const columns = isWide ? 1 : 2;
  // A row starts at each index that the column count divides: three photos in the grid become a
  // pair and a row of one. An empty draft gives no rows.
  const rows = shown.flatMap((_, index) =>
    index % columns === 0 ? [shown.slice(index, index + columns)] : [],
  );
  const tool = { inverse: true, compact: true, disabled };

  // The number is looked up in the full list because row.map passes a position within the row,
  // which starts again at 0 in the second one. The tools sit on photo 2, or at the bottom of photo
  // 1 when it is alone.
  function tile(photo: PostPhotoDraft) {
    const number = photos.indexOf(photo) + 1;
    return (
      <View key={photo.id} style={[shared.flex, { backgroundColor: fill }]}>
        <AppPressable
          role="button"
          aria-label={t(`查看图片 ${number}`, `ເບິ່ງຮູບ ${number}`)}
          disabled={disabled}
          onPress={onEdit}
          style={shared.flex}
        >
          <DraftPicture uri={photo.uri} label={photoLabel(photo, number, t)} />
          {hidden > 0 && number === GRID_TILES && (
            <View style={[shared.cover, shared.centred, { backgroundColor: photoScrim }]}>
              <Text variant="h2" bold style={{ color: onViewer }}>{`+${hidden}`}</Text>
            </View>
          )}
        </AppPressable>
        {number === 1 && (
          <View style={styles.add}>
            <PhotoBadge
              icon={ImagePlus}
              title={t('添加照片', 'ເພີ່ມຮູບ')}
              disabled={disabled || photos.length >= MAX_POST_PHOTOS}
              onPress={onAdd}
            />
          </View>
        )}
        {number === Math.min(2, photos.length) && (
          <View style={[styles.tools, number === 1 ? styles.low : styles.high]}>
            <PostIconButton
              {...tool}
              icon={layout === 'grid' ? LayoutGrid : List}
              label={t('切换照片排列', 'ປ່ຽນການຈັດຮູບ')}
              onPress={onLayout}
            />
            <PostIconButton
              {...tool}
              icon={Pencil}
              label={t('编辑照片', 'ແກ້ໄຂຮູບ')}
              onPress={onEdit}
            />
          </View>
        )}
      </View>
    );
  }

  return (
    <View testID="social-compose-photo-grid" style={styles.grid}>
      {rows.map((row) => (
        <View key={row[0]?.id} style={[styles.row, { aspectRatio: isWide ? 1.3 : 2 }]}>
          {row.map(tile)}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { gap: 2, borderRadius: 16, overflow: 'hidden' },
  row: { flexDirection: 'row', gap: 2 },
  add: { position: 'absolute', top: 8, left: 8 },
  tools: { position: 'absolute', right: 6, flexDirection: 'row', gap: 4 },
  high: { top: 4 },
  low: { bottom: 4 },
});

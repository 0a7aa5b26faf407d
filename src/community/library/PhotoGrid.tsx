/*
 * Draws the photo library as a three-column grid in which tapping a tile toggles that photo. The
 * grid keeps no selection of its own: it derives a number for each tile from the ids passed in,
 * and a tap goes back through onToggle, so marks change once the parent passes a new selection.
 * While busy the grid ignores touches, and while covered it does not scroll.
 */
import { memo, type ReactElement } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { coveredPage } from '../../platform/coveredPage';
import { PictureView } from '../../platform/PictureView';
import type { LibraryPhoto } from '../../platform/photoLibraryTypes';
import { Text } from '../../social/kit/Text';
import { AppPressable } from '../../ui/pressable/AppPressable';
import {
  POST_PAGE_WIDTH,
  postComposerStyles as shared,
  usePostPalette,
} from '../widgets/postComposerStyles';

/**
 * Changing this also means changing the 2 in the tile width, which is the two 1-wide gaps between
 * three tiles, and checking that 12 still divides evenly: 12 / 3 gives 4 rows.
 */
const COLUMNS = 3;
/** The list counts rows of tiles. */
const ROWS_AT_ONCE = 12 / COLUMNS;

interface PhotoGridProps {
  readonly photos: readonly LibraryPhoto[];
  readonly existingIds: readonly string[];
  /**
   * Order matters: a photo's place here decides the number on its tile.
   */
  readonly selection: readonly LibraryPhoto[];
  readonly busy: boolean;
  readonly covered: boolean;
  readonly empty: ReactElement;
  readonly onToggle: (photo: LibraryPhoto) => void;
  readonly onEndReached: () => void;
}

export function PhotoGrid({
  photos,
  existingIds,
  selection,
  busy,
  covered,
  empty,
  onToggle,
  onEndReached,
}: PhotoGridProps) {
  // A window 392 wide, if under the page cap, gives (392 - 2) / 3 = 130 per tile.
  const width = (Math.min(useWindowDimensions().width, POST_PAGE_WIDTH) - 2) / COLUMNS;
  // Draft photos come first, so new choices continue their count: with two in the draft, the first
  // new choice shows 3. An id found in neither list gives -1 + 1 = 0, which means unchecked.
  const numbered = [...existingIds, ...selection.map(({ id }) => id)];
  return (
    <View
      {...coveredPage(covered)}
      aria-busy={busy}
      style={[shared.flex, busy && styles.untouchable]}
    >
      <FlatList
        testID="post-photo-grid"
        data={photos}
        keyExtractor={({ id }) => id}
        numColumns={COLUMNS}
        columnWrapperStyle={styles.row}
        renderItem={({ item }) => (
          <PhotoTile
            photo={item}
            width={width}
            number={numbered.indexOf(item.id) + 1}
            locked={existingIds.includes(item.id)}
            onToggle={onToggle}
          />
        )}
        ListEmptyComponent={empty}
        scrollEnabled={!covered}
        initialNumToRender={ROWS_AT_ONCE}
        maxToRenderPerBatch={ROWS_AT_ONCE}
        windowSize={7}
        onEndReachedThreshold={0.5}
        onEndReached={onEndReached}
      />
    </View>
  );
}

interface PhotoTileProps {
  readonly photo: LibraryPhoto;
  readonly width: number;
  /** 0 while it is not chosen. */
  readonly number: number;
  /** In the draft already. */
  readonly locked: boolean;
  readonly onToggle: (photo: LibraryPhoto) => void;
}

/**
 * A changed selection re-renders the list with a new renderItem, and memo then spares the tiles
 * whose number, lock, width, photo and callback stayed the same. Locked tiles show as checked too,
 * since their ids are part of the numbering, but they cannot be pressed.
 */
const PhotoTile = memo(function PhotoTile({
  photo,
  width,
  number,
  locked,
  onToggle,
}: PhotoTileProps) {
  const palette = usePostPalette();
  const checked = number > 0;
  return (
    <AppPressable
      role="checkbox"
      aria-label={photo.filename}
      aria-checked={checked}
      disabled={locked}
      onPress={() => onToggle(photo)}
      style={{ width, aspectRatio: 0.75, backgroundColor: palette.fill }}
    >
      <PictureView source={{ uri: photo.thumbnail }} recyclingKey={photo.id} style={shared.cover} />
      {checked && <View style={[shared.cover, { backgroundColor: palette.selectedTile }]} />}
      <View
        style={[
          styles.marker,
          shared.centred,
          {
            borderColor: palette.onPrimary,
            backgroundColor: checked ? palette.primary : palette.marker,
          },
        ]}
      >
        {checked && (
          <Text
            variant="caption"
            bold
            allowFontScaling={false}
            style={{ color: palette.onPrimary }}
          >
            {String(number)}
          </Text>
        )}
      </View>
    </AppPressable>
  );
});

const styles = StyleSheet.create({
  untouchable: { pointerEvents: 'none' },
  row: { gap: 1, paddingBottom: 1 },
  marker: {
    position: 'absolute',
    top: 6,
    right: 6,
    width: 24,
    height: 24,
    borderWidth: 1.5,
    borderRadius: 12,
  },
});

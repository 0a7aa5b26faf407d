/*
 * Lists the photos of a draft one below the other, each with buttons to edit, remove, reorder and
 * caption it, and ends with a button that adds more. The draft object owns the photos and their
 * order; local state only remembers which photo shows its reorder bar and which one the action
 * sheet is open for. A move is noted in a ref before the draft changes, so that the effect after
 * the next render can measure where the photo landed and report it for scrolling. Text, editing
 * and adding are handed to the owner through callbacks.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Crop from 'lucide-react-native/icons/crop';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { PostIconButton } from '../widgets/PostIconButton';
import { postComposerStyles as shared, usePostPalette } from '../widgets/postComposerStyles';
import { MAX_POST_PHOTOS } from '../widgets/postLimits';
import { DraftPicture } from './DraftPicture';
import { PhotoActionSheet } from './PhotoActionSheet';
import { PhotoBadge, photoLabel } from './photoControls';
import type { PostPhotoDraft } from './postPhotos';
import type { PostPhotos } from './usePostPhotos';

interface PostPhotoDetailsProps {
  readonly draft: PostPhotos;
  readonly disabled: boolean;
  readonly onAdd: () => void;
  readonly onEdit: (photoId: string) => void;
  /**
   * The caption field asks for 'caption' and the describe action of the sheet for 'alt', so one
   * callback serves both texts.
   */
  readonly onText: (kind: 'caption' | 'alt', photoId: string) => void;
  /** Gets the top of a photo that was moved. */
  readonly onScrollTo?: ((y: number) => void) | undefined;
}

/** Every photo of the draft at full width, with what can be done to it. */
export function PostPhotoDetails({
  draft,
  disabled,
  onAdd,
  onEdit,
  onText,
  onScrollTo,
}: PostPhotoDetailsProps) {
  const t = useSocialText();
  const palette = usePostPalette();
  const { photos } = draft;
  // Holds an id and not an index, so the reorder bar stays with its photo while the photo changes
  // places. A long press sets it and a plain press on a photo clears it.
  const [reordering, setReordering] = useState<string | null>(null);
  // The photo whose action sheet is open, or null when there is none.
  const [menuOf, setMenuOf] = useState<string | null>(null);
  // The container that block positions are measured against. It is marked collapsable={false}
  // because Android may otherwise drop a view that only does layout, and there would be nothing to
  // measure from.
  const page = useRef<View>(null);
  // Views by photo id. React calls a ref with null when its view goes away, so a removed photo
  // leaves a null entry, which the effect skips.
  const blocks = useRef(new Map<string, View | null>());
  // A ref and not state, since noting a move must not cause a render of its own.
  const moved = useRef<string>(null);

  // Measured, since a browser reports no layout for a view that has only moved.
  useEffect(() => {
    // The effect has no dependency list and runs after every render. Clearing the id right after
    // the lookup makes one move report at most once, so later renders do not pull the page back to
    // that photo.
    const block = moved.current && blocks.current.get(moved.current);
    moved.current = null;
    if (block && page.current) block.measureLayout(page.current, (_x, y) => onScrollTo?.(y));
  });

  // Shared by the reorder arrows and the accessibility actions, so both ways of moving carry the
  // same words.
  const before = t('向前移动照片', 'ຍ້າຍຮູບໄປກ່ອນ');
  const after = t('向后移动照片', 'ຍ້າຍຮູບໄປຫຼັງ');
  const tool = { inverse: true, compact: true, disabled };

  function block(photo: PostPhotoDraft, index: number) {
    const { id, caption } = photo;
    const number = index + 1;
    // A missing neighbour marks the end of the list. For the first of three photos, index 0 with
    // delta -1 reads photos[-1], which is undefined, so it cannot move back; with delta 1 it can.
    const canMove = (delta: number) => !disabled && photos[index + delta] !== undefined;
    // Checks again by itself because the accessibility actions call it without passing through the
    // disabled state of the arrows.
    function move(delta: number): void {
      if (!canMove(delta)) return;
      // Has to be set before the draft changes, so that the effect following that change finds the
      // id. Setting it only after the check keeps a refused move from leaving an id behind for
      // some later render.
      moved.current = id;
      draft.move(id, delta);
    }
    // The ref uses void because Map.set returns the map, which a ref callback should not return.
    // The aspect ratio falls back to 1 when the division gives 0 or NaN, as 0 / 0 does; a 400 by
    // 300 photo gets 1.33.
    return (
      <View key={id} ref={(view) => void blocks.current.set(id, view)} style={styles.block}>
        <View style={[styles.frame, { backgroundColor: palette.viewer }]}>
          <AppPressable
            role="img"
            aria-label={photoLabel(photo, number, t)}
            accessibilityHint={t('长按照片可调整顺序', 'ກົດຮູບຄ້າງເພື່ອປ່ຽນລຳດັບ')}
            accessibilityActions={[
              { name: 'moveBefore', label: before },
              { name: 'moveAfter', label: after },
            ]}
            onAccessibilityAction={({ nativeEvent: { actionName } }) => {
              // Screen readers move a photo through these two actions, without the long press that
              // opens the reorder bar.
              if (actionName === 'moveBefore') move(-1);
              else if (actionName === 'moveAfter') move(1);
            }}
            disabled={disabled}
            onPress={() => setReordering(null)}
            onLongPress={() => setReordering(id)}
            style={[styles.photo, { aspectRatio: photo.width / photo.height || 1 }]}
          >
            <View aria-hidden style={[shared.cover, styles.untouchable]}>
              <DraftPicture contain uri={photo.uri} />
            </View>
          </AppPressable>
          <View style={styles.edit}>
            <PhotoBadge
              icon={Crop}
              title={t('编辑', 'ແກ້ໄຂ')}
              label={t(`编辑照片 ${number}`, `ແກ້ໄຂຮູບ ${number}`)}
              disabled={disabled}
              onPress={() => onEdit(id)}
            />
          </View>
          <View style={styles.tools}>
            <PostIconButton
              {...tool}
              icon={Ellipsis}
              label={t(`照片 ${number} 更多操作`, `ຈັດການຮູບ ${number}`)}
              onPress={() => setMenuOf(id)}
            />
            <PostIconButton
              {...tool}
              icon={X}
              label={t(`移除图片 ${number}`, `ລຶບຮູບ ${number}`)}
              onPress={() => draft.remove(id)}
            />
          </View>
          {reordering === id && (
            <View style={[styles.reorder, { backgroundColor: palette.photoScrim }]}>
              <PostIconButton
                inverse
                plain
                icon={ChevronLeft}
                label={before}
                disabled={!canMove(-1)}
                onPress={() => move(-1)}
              />
              <Text medium style={{ color: palette.onViewer }}>{`${number}/${photos.length}`}</Text>
              <PostIconButton
                inverse
                plain
                icon={ChevronRight}
                label={after}
                disabled={!canMove(1)}
                onPress={() => move(1)}
              />
            </View>
          )}
        </View>
        <AppPressable
          role="button"
          aria-label={t(`照片 ${number} 配文`, `ຄຳບັນຍາຍຮູບ ${number}`)}
          disabled={disabled}
          onPress={() => onText('caption', id)}
          style={styles.caption}
        >
          <Text style={{ color: caption ? palette.ink : palette.muted }}>
            {caption || t('添加配文…', 'ເພີ່ມຄຳບັນຍາຍ…')}
          </Text>
        </AppPressable>
      </View>
    );
  }

  // The button stays visible at the limit but is dimmed and cannot be pressed.
  const cannotAdd = disabled || photos.length >= MAX_POST_PHOTOS;
  return (
    <View ref={page} collapsable={false} style={shared.gutter}>
      {photos.map(block)}
      <AppPressable
        role="button"
        disabled={cannotAdd}
        onPress={onAdd}
        style={[styles.add, { borderColor: palette.primaryOutline }, cannotAdd && shared.disabled]}
      >
        <Plus size={18} color={palette.primary} />
        <Text medium style={{ color: palette.primary }}>
          {t('添加照片', 'ເພີ່ມຮູບ')}
        </Text>
      </AppPressable>
      <PhotoActionSheet
        photos={photos}
        photoId={menuOf}
        close={() => setMenuOf(null)}
        actions={{ remove: draft.remove, edit: onEdit, describe: (id) => onText('alt', id) }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { paddingTop: 12 },
  frame: { borderRadius: 16, overflow: 'hidden' },
  // A panorama leaves room for the tools all the same.
  photo: { width: '100%', minHeight: 120 },
  untouchable: { pointerEvents: 'none' },
  edit: { position: 'absolute', top: 8, left: 8 },
  tools: { position: 'absolute', top: 4, right: 6, flexDirection: 'row', gap: 4 },
  reorder: {
    position: 'absolute',
    bottom: 12,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderRadius: 999,
  },
  caption: { minHeight: 48, justifyContent: 'center', padding: 4, borderRadius: 8 },
  add: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    marginTop: 12,
    borderWidth: 1,
    borderRadius: 16,
  },
});

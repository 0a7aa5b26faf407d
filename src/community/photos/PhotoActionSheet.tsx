/*
 * Offers remove, edit and describe for one photo of the draft. A tap does not act at once: it
 * stores the action with the photo's id and closes the sheet, and the stored action runs after the
 * sheet has gone. The parent owns which photo is open and clears it through close.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import Trash from 'lucide-react-native/icons/trash';
import { type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { HandMadeSheet } from '../../ui/overlays/HandMadeSheet';
import { SheetPresence } from '../../ui/overlays/SheetPresence';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { postComposerStyles as shared, usePostPalette } from '../widgets/postComposerStyles';
import type { PostPhotoDraft } from './postPhotos';

/**
 * Also the key of the actions record, so a new action does not compile until a handler is
 * supplied.
 */
type PhotoAction = 'remove' | 'edit' | 'describe';

interface PhotoActionSheetProps {
  readonly photos: readonly PostPhotoDraft[];
  /** Null while closed. */
  readonly photoId: string | null;
  readonly close: () => void;
  readonly actions: Readonly<Record<PhotoAction, (photoId: string) => void>>;
}

export function PhotoActionSheet({ photos, photoId, close, actions }: PhotoActionSheetProps) {
  const t = useSocialText();
  const palette = usePostPalette();
  // Runs when the sheet's window is gone: an editor could not take the keyboard before.
  const chosen = useRef<{ action: PhotoAction; photoId: string }>(null);
  // The second of four photos gives 2. A null id, or one no longer in the draft, gives 0, and the
  // sheet hides.
  const number = photos.findIndex(({ id }) => id === photoId) + 1;
  const count = photos.length;

  function runChosen(): void {
    // The id comes from the ref because the prop may be null by now. Dismissing without a choice
    // leaves the ref null and nothing runs.
    if (chosen.current) actions[chosen.current.action](chosen.current.photoId);
    // Cleared so that a later dismissal does not repeat the action.
    chosen.current = null;
  }

  const row = (action: PhotoAction, label: string, glyph: ReactNode) => (
    <AppPressable
      role="button"
      aria-label={label}
      onPress={() => {
        // Stored before close(), while photoId is still set. A tap that comes when it is already
        // null keeps the earlier choice.
        if (photoId) chosen.current = { action, photoId };
        close();
      }}
      style={styles.row}
    >
      <View style={[styles.circle, shared.centred, { backgroundColor: palette.fill }]}>
        {glyph}
      </View>
      <Text style={shared.flex}>{label}</Text>
    </AppPressable>
  );

  return (
    <SheetPresence visible={number > 0} onExited={runChosen}>
      <HandMadeSheet
        close={close}
        scrim={palette.scrim}
        backdropLabel={t('关闭照片操作', 'ປິດການຈັດການຮູບ')}
        style={{ paddingVertical: 16, backgroundColor: palette.surface }}
      >
        {row(
          'remove',
          t(`移除第${number}张照片，共${count}张照片`, `ລຶບຮູບ ${number} / ${count}`),
          <Trash size={20} color={palette.ink} />,
        )}
        {row(
          'edit',
          t(`编辑第${number}张照片，共${count}张照片`, `ແກ້ໄຂຮູບ ${number} / ${count}`),
          <Pencil size={20} color={palette.ink} />,
        )}
        {row(
          'describe',
          t('编辑替代文字', 'ແກ້ໄຂຂໍ້ຄວາມແທນຮູບ'),
          <View style={[styles.letter, shared.centred, { backgroundColor: palette.ink }]}>
            <Text variant="caption" bold colorVariant="white" allowFontScaling={false}>
              A
            </Text>
          </View>,
        )}
      </HandMadeSheet>
    </SheetPresence>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: 20,
    paddingVertical: 8,
  },
  circle: { width: 40, height: 40, borderRadius: 20 },
  letter: { width: 20, height: 20, borderRadius: 4 },
});

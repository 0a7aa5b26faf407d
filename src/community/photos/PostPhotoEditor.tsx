/*
 * Shows one photo full screen with tools to crop, turn, restore and finish it. The edit itself
 * lives in a controller made by createPhotoEditing; this component draws its state and passes
 * presses on to its methods. The stage reports its measured size to that controller, which needs
 * it to place the crop frame and to turn the frame into picture pixels. Finishing sends the
 * resulting image to save, while cancelling only calls close. While an image is being processed
 * the buttons are disabled, so a second action cannot start from here.
 */
import Check from 'lucide-react-native/icons/check';
import Crop from 'lucide-react-native/icons/crop';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import Undo2 from 'lucide-react-native/icons/undo-2';
import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { type ColorValue, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useController } from '../../core/state/useController';
import { StatusBar } from '../../platform/StatusBar';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable, type AppPressableProps } from '../../ui/pressable/AppPressable';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';
import { PostIconButton } from '../widgets/PostIconButton';
import { postComposerStyles as shared, usePostPalette } from '../widgets/postComposerStyles';
import { usePostBottomInset } from '../widgets/usePostBottomInset';
import { CropFrame, CropRows } from './cropControls';
import { DraftPicture } from './DraftPicture';
import { createPhotoEditing } from './photoEditing';
import type { PhotoImage, PostPhotoDraft } from './postPhotos';
import { photoFiles } from './usePostPhotos';

interface PostPhotoEditorProps {
  readonly photo: PostPhotoDraft;
  /**
   * Receives the finished image. Without a turn or a crop this is the image the editor opened
   * with, under the same file address.
   */
  readonly save: (image: PhotoImage) => void;
  /**
   * Called by the cancel button alone. Finishing does not call it, so whoever handles save also
   * decides when the editor goes away.
   */
  readonly close: () => void;
}

export function PostPhotoEditor({ photo, save, close }: PostPhotoEditorProps) {
  const t = useSocialText();
  const palette = usePostPalette();
  const { top } = useSafeAreaInsets();
  const bottomInset = usePostBottomInset();
  // Keyed by the photo's id and not by the object, as the draft may pass a new object for the same
  // photo. The controller copies the address and the size when it is made and does not follow
  // later changes of the prop.
  const [state, editing] = useController(() => createPhotoEditing(photo, photoFiles), [photo.id]);
  const { cropping, processing } = state;
  // The crop tool spreads this first and then sets its own colour, since its icon is inverted
  // while cropping is on.
  const glyph = { size: 22, color: palette.onViewer };
  // Spread before the individual props for the same reason: the circle of the crop tool must come
  // later to win.
  const tool = { disabled: processing, circle: palette.toolbar };

  // The stage measures itself on layout because the controller starts with a size of 1 by 1, for
  // which a frame would be a dot. The failure text stays beside the tools, so the action can be
  // repeated; the next turn or crop clears it.
  return (
    <View style={[shared.flex, { backgroundColor: palette.viewer }]}>
      <StatusBar hidden />
      <View testID="post-photo-editor" style={[shared.page, { paddingTop: top }]}>
        <View style={styles.header}>
          <PostIconButton
            inverse
            solid
            visualSize={38}
            icon={X}
            label={t('取消照片编辑', 'ຍົກເລີກແກ້ໄຂຮູບ')}
            disabled={processing}
            onPress={close}
          />
        </View>
        <View
          onLayout={({ nativeEvent }) => editing.setStage(nativeEvent.layout)}
          style={styles.stage}
        >
          <DraftPicture contain uri={state.image.uri} />
          {cropping && <CropFrame state={state} editing={editing} />}
        </View>
        {cropping && <CropRows state={state} editing={editing} />}
        {state.failed && (
          <Text role="alert" center style={[styles.failure, { color: palette.viewerError }]}>
            {t('照片编辑未完成，请再次操作或取消。', 'ແກ້ໄຂຮູບບໍ່ສຳເລັດ ລອງອີກ ຫຼື ຍົກເລີກ.')}
          </Text>
        )}
        <View style={[styles.footer, { paddingBottom: 16 + bottomInset }]}>
          <Tool
            {...tool}
            title={t('裁剪', 'ຕັດຮູບ')}
            aria-selected={cropping}
            circle={cropping ? palette.onViewer : palette.toolbar}
            onPress={editing.toggleCrop}
          >
            <Crop {...glyph} color={cropping ? palette.viewer : palette.onViewer} />
          </Tool>
          <Tool {...tool} title={t('旋转', 'ໝຸນ')} onPress={editing.rotate}>
            <RotateCw {...glyph} />
          </Tool>
          <Tool {...tool} title={t('还原', 'ກັບຄືນ')} onPress={editing.restore}>
            <Undo2 {...glyph} />
          </Tool>
          <Tool
            disabled={processing}
            aria-busy={processing}
            testID="post-photo-edit-done"
            title={t('完成', 'ສຳເລັດ')}
            aria-label={t('完成照片编辑', 'ແກ້ໄຂຮູບສຳເລັດ')}
            circle={palette.primary}
            onPress={() => editing.finish(save)}
          >
            {processing ? (
              <DelayedActivityIndicator color={palette.onViewer} />
            ) : (
              <Check {...glyph} />
            )}
          </Tool>
        </View>
      </View>
    </View>
  );
}

interface ToolProps extends AppPressableProps {
  readonly title: string;
  /**
   * Background of the round part behind the icon, which the caller uses to show a tool as selected
   * or as the main one.
   */
  readonly circle: ColorValue;
  readonly children: ReactNode;
}

/**
 * A disabled tool is dimmed unless it is also busy. During processing the finish button is both,
 * so it keeps its full strength around the spinner while the other tools fade. The role is set
 * after the spread, so a caller cannot replace it.
 */
function Tool({ title, circle, children, ...press }: ToolProps) {
  const { onViewer } = usePostPalette();
  return (
    <AppPressable
      {...press}
      role="button"
      stateColor={onViewer}
      style={[styles.tool, press.disabled && !press['aria-busy'] && shared.disabled]}
    >
      <View style={[styles.circle, shared.centred, { backgroundColor: circle }]}>{children}</View>
      <Text variant="caption" center style={{ color: onViewer }}>
        {title}
      </Text>
    </AppPressable>
  );
}

/**
 * The stage has to clip its content, because the crop frame darkens its surroundings with a shadow
 * that spreads far beyond the stage and would otherwise cover the header and the tools.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', padding: 8 },
  stage: { flex: 1, marginHorizontal: 12, overflow: 'hidden' },
  failure: { paddingHorizontal: 16, paddingTop: 12 },
  footer: { flexDirection: 'row', paddingHorizontal: 8, paddingTop: 12 },
  tool: { flex: 1, alignItems: 'center', gap: 4, paddingVertical: 4, borderRadius: 16 },
  circle: { width: 48, height: 48, borderRadius: 24 },
});

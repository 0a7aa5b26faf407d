/*
 * Lays out the photo-choosing page: top bar, album row, grid with the album panel over it, and a
 * footer with notices and the finish button. What it shows comes from the state of
 * useLibraryBrowser, and user actions go back as calls on the browser, which reports the picks
 * through the select prop. The open or closed album panel is separate state, passed on to the
 * browser so that it knows when the grid is covered. While the browser is busy, the close button,
 * camera, album row and grid are disabled together.
 */
import Camera from 'lucide-react-native/icons/camera';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { useEffect } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useBackStep } from '../../navigation/back/useBackStep';
import { openAppSettings } from '../../platform/appSettings';
import { Button } from '../../social/kit/Button';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Text } from '../../social/kit/Text';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';
import { PostIconButton } from '../widgets/PostIconButton';
import { PostPillButton } from '../widgets/postButtons';
import { postComposerStyles as shared, usePostPalette } from '../widgets/postComposerStyles';
import { MAX_POST_PHOTOS } from '../widgets/postLimits';
import { usePostBottomInset } from '../widgets/usePostBottomInset';
import { ALL_PHOTOS, AlbumPanel, useAlbumPanel } from './AlbumPanel';
import { PhotoGrid } from './PhotoGrid';
import type { PostPhotoSelectionRequest } from './photoSelection';
import { useLibraryBrowser } from './useLibraryBrowser';

/**
 * These four fields are not used one by one here, apart from remaining: they travel on as a group
 * to the browser.
 */
interface PostPhotoLibraryProps
  extends Pick<PostPhotoSelectionRequest, 'remaining' | 'preview' | 'prepare' | 'select'> {
  readonly existingIds?: readonly string[] | undefined;
  /** Nothing is read until it is. */
  readonly active?: boolean | undefined;
  readonly close: () => void;
}

/**
 * The rest pattern gathers whatever is not named before it into the browser's request, so a new
 * prop meant for this component has to be destructured here or it ends up there.
 */
export function PostPhotoLibrary({
  existingIds = [],
  active = true,
  close,
  ...request
}: PostPhotoLibraryProps) {
  const { text: t, pick } = useText();
  const palette = usePostPalette();
  const bottomInset = usePostBottomInset();
  const [state, browser] = useLibraryBrowser(request, active);
  const panel = useAlbumPanel();
  // Follows drawn rather than open, because drawn is what mounts the panel: the grid counts as
  // covered for as long as the panel is there, even if open has already changed.
  useEffect(() => browser.setCovered(panel.drawn), [browser, panel.drawn]);
  // Else "back" would close the library, and what was chosen would be gone.
  useBackStep(() => panel.setOpen(false), panel.open);

  const { selection, busy, permission, failure } = state;
  // Counts new choices, not photos already in the draft. With two in the draft and three chosen
  // here, the last tile shows 5 while the finish button shows (3).
  const count = selection.length;
  // The camera is offered just for an untouched start: no panel over the grid, nothing chosen, and
  // every place in the draft still free. One photo in the draft already makes remaining smaller
  // than the maximum and removes the button; an empty view then takes its slot in the bar.
  const offersCamera = !panel.drawn && count === 0 && request.remaining === MAX_POST_PHOTOS;

  function empty() {
    // Loading is tested first, so an album still being read is not reported as having no photos.
    if (state.loading) return <DelayedActivityIndicator />;
    // Compared with false on purpose: a permission that is not known yet is undefined, and that
    // must not show the refusal text and the settings button.
    const isRefused = permission?.granted === false;
    return (
      <>
        <Text center colorVariant="secondary">
          {isRefused
            ? t('允许访问照片后，可在这里选择照片。', 'ອະນຸຍາດຮູບເພື່ອເລືອກຮູບຢູ່ນີ້.')
            : t('这个相册还没有可用照片。', 'ອັລບັ້ມນີ້ບໍ່ມີຮູບ.')}
        </Text>
        {isRefused && (
          <Button
            variant="secondary"
            title={t('打开系统设置', 'ເປີດການຕັ້ງຄ່າ')}
            onPress={() => browser.operate(openAppSettings)}
          />
        )}
      </>
    );
  }

  // The bottom area is padded when there is a choice or a failure to show: an inset of 0 gives 6,
  // an inset of 34 gives 34. Without either the padding is 0 and the grid gets the space. The
  // retry button calls finish again, so it needs a failed operation, at least one chosen photo and
  // a browser that is not busy.
  return (
    <View testID="post-photo-library" style={shared.page}>
      <AppTopAppBar
        title={t('新帖子', 'ໂພສໃໝ່')}
        navigationIcon="close"
        onBack={close}
        backDisabled={busy}
        action={
          offersCamera ? (
            <PostIconButton
              icon={Camera}
              label={t('拍照', 'ຖ່າຍຮູບ')}
              disabled={busy}
              onPress={browser.capture}
            />
          ) : (
            <View style={shared.action} />
          )
        }
      />
      <AppPressable
        role="button"
        aria-label={t('选择相册', 'ເລືອກອັລບັ້ມ')}
        aria-expanded={panel.open}
        disabled={busy}
        onPress={() => panel.setOpen(!panel.open)}
        style={[shared.gutter, styles.albumRow]}
      >
        <Text bold numberOfLines={1} style={styles.shrinks}>
          {state.album?.title ?? pick(ALL_PHOTOS)}
        </Text>
        <Animated.View style={{ transform: [{ rotate: panel.rotation }] }}>
          <ChevronDown size={18} color={palette.body} />
        </Animated.View>
      </AppPressable>
      {permission?.limited && (
        <Button
          variant="text"
          title={t('选择更多可访问照片', 'ເລືອກຮູບເພີ່ມ')}
          disabled={busy}
          onPress={browser.extendAccess}
        />
      )}
      <View style={styles.body}>
        <PhotoGrid
          key={state.album?.id}
          photos={state.photos}
          existingIds={existingIds}
          selection={selection}
          busy={busy}
          covered={panel.drawn}
          empty={<View style={styles.empty}>{empty()}</View>}
          onToggle={browser.toggle}
          onEndReached={browser.wantMore}
        />
        {panel.drawn && (
          <AlbumPanel
            library={state}
            progress={panel.progress}
            choose={(album) => {
              // The grid is keyed by album id, so once the state holds another album a fresh grid
              // mounts and starts at its top instead of keeping the old scroll position.
              panel.setOpen(false);
              browser.chooseAlbum(album);
            }}
          />
        )}
      </View>
      <View style={{ paddingBottom: count > 0 || failure ? Math.max(bottomInset, 6) : 0 }}>
        {failure && (
          <View style={styles.notice}>
            <ErrorNotice {...failure} />
            {failure.operation && !busy && count > 0 && (
              <Button
                variant="secondary"
                title={t('重新读取所选照片', 'ອ່ານຮູບທີ່ເລືອກອີກຄັ້ງ')}
                onPress={browser.finish}
              />
            )}
          </View>
        )}
        {state.limitShown && (
          <Text role="alert" variant="bodySmall" colorVariant="error" style={styles.notice}>
            {t('最多选择 9 张照片。', 'ເລືອກໄດ້ບໍ່ເກີນ 9 ຮູບ.')}
          </Text>
        )}
        {count > 0 && (
          <View style={[shared.footer, shared.gutter, { borderColor: palette.outline }]}>
            <Text variant="bodySmall" colorVariant="secondary" style={styles.shrinks}>
              {t(`已选择 ${count} 张`, `ເລືອກ ${count} ຮູບ`)}
            </Text>
            <PostPillButton
              title={`${t('完成', 'ສຳເລັດ')} (${count})`}
              label={t('完成选择', 'ເລືອກສຳເລັດ')}
              busy={busy}
              onPress={browser.finish}
            />
          </View>
        )}
      </View>
    </View>
  );
}

/**
 * shrinks lets a long album title be cut short so the arrow beside it stays visible, and the
 * hidden overflow of body keeps the panel from drawing over the bars above and below.
 */
const styles = StyleSheet.create({
  albumRow: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 4 },
  shrinks: { flexShrink: 1 },
  body: { flex: 1, overflow: 'hidden' },
  empty: { gap: 16, paddingHorizontal: 32, paddingVertical: 64 },
  notice: { gap: 8, paddingHorizontal: 16, paddingVertical: 8 },
});

/*
 * Shows a post's pictures over the whole screen in a modal, with a counter and close button above
 * and step buttons below. One pager object holds the current page: PicturePager draws from it, the
 * step buttons turn it, and its index drives the counter and caption. The modal is given no
 * visible flag, so it is open for as long as this component is mounted. The parent ends it by
 * unmounting in response to close.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { socialImageUrl } from '../../core/images/socialImages';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { SocialPostMedia } from '../../social/api/postRecords';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { PicturePager, usePicturePager } from '../../ui/zoom/PicturePager';
import { ProtectedMedia } from './ProtectedMedia';
import { pictureLabel } from './postRules';

/**
 * Height of both bars and also the width of the round buttons. The page height below subtracts it
 * twice, so the bars and pages add up to the window.
 */
const BAR_HEIGHT = 48;

interface PostPictureViewerProps {
  readonly pictures: readonly SocialPostMedia[];
  /**
   * Zero-based index of the picture to start with, handed to the pager together with the count.
   */
  readonly first: number;
  /**
   * Called by the close button and by the modal's onRequestClose, which on Android includes the
   * back button.
   */
  readonly close: () => void;
}

/** All pictures of a post at full size, one to a page. */
export function PostPictureViewer({ pictures, first, close }: PostPictureViewerProps) {
  const t = useSocialText();
  const { viewerBackdrop, surface: light } = useTheme().colors.semantic.partnerProfile;
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const count = pictures.length;
  const pager = usePicturePager(count, first);
  const { index } = pager;
  // Follows the page on display. Without a caption, or with an index outside the list, no caption
  // box is drawn.
  const caption = pictures[index]?.caption;
  // The space between the bars: a window 800 high with insets of 40 and 20 leaves 800 - 60 - 96 =
  // 644. The lower bound of 1 keeps the height positive in a very small window.
  const page = { width, height: Math.max(1, height - top - bottom - 2 * BAR_HEIGHT) };

  // Builds the backward button with delta -1 and the forward button with 1, both turning the same
  // pager.
  function stepButton(delta: number, label: string, Icon: typeof X) {
    const target = index + delta;
    // Stops at both ends without wrapping round. On the last of five pictures the index is 4, the
    // forward target 5, and the button is disabled and faded.
    const disabled = target < 0 || target >= count;
    return (
      <AppPressable
        role="button"
        aria-label={label}
        disabled={disabled}
        stateColor={light}
        onPress={() => pager.turnTo(target)}
        style={[styles.control, disabled && styles.disabled]}
      >
        <Icon size={26} color={light} />
      </AppPressable>
    );
  }

  // The caption lies over the picture, at bottom + 60: an absolute position ignores the
  // container's padding, so the inset is counted again, and 60 clears the bar of 48 by 12. It
  // scrolls beyond a quarter of the window height, and its key by index makes each picture's
  // caption start at the top.
  return (
    <FeedbackModal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="fade"
      onRequestClose={close}
    >
      <View
        testID="post-picture-viewer"
        style={[
          styles.fill,
          { backgroundColor: viewerBackdrop, paddingTop: top, paddingBottom: bottom },
        ]}
      >
        <View style={styles.bar}>
          <Text medium colorVariant="white" aria-live="polite" style={styles.counter}>
            {`${index + 1} / ${count}`}
          </Text>
          <AppPressable
            role="button"
            aria-label={t('关闭图片', 'ປິດຮູບ')}
            stateColor={light}
            onPress={close}
            style={styles.control}
          >
            <X size={24} color={light} />
          </AppPressable>
        </View>
        <PicturePager
          pager={pager}
          pictures={pictures}
          keyOf={({ asset_id }) => asset_id}
          draw={(item, at) => (
            <View style={page}>
              <ProtectedMedia
                contain
                path={socialImageUrl(item, 'original')}
                label={pictureLabel(item, at, count, t)}
                surfaceColor="transparent"
              />
            </View>
          )}
        />
        {caption ? (
          <AppScrollView
            key={index}
            contentContainerStyle={styles.captionText}
            style={[
              styles.caption,
              { bottom: bottom + 60, maxHeight: height / 4, backgroundColor: viewerBackdrop },
            ]}
          >
            <Text colorVariant="white">{caption}</Text>
          </AppScrollView>
        ) : null}
        <View style={styles.bar}>
          {stepButton(-1, t('上一张', 'ຮູບກ່ອນ'), ChevronLeft)}
          {stepButton(1, t('下一张', 'ຮູບຕໍ່ໄປ'), ChevronRight)}
        </View>
      </View>
    </FeedbackModal>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  bar: {
    height: BAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 8,
  },
  counter: { paddingLeft: 8 },
  control: {
    width: BAR_HEIGHT,
    height: BAR_HEIGHT,
    borderRadius: BAR_HEIGHT / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disabled: { opacity: 0.3 },
  caption: { position: 'absolute', right: 16, left: 16, borderRadius: 12 },
  captionText: { padding: 8 },
});

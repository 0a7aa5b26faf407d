import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { AppSafeAreaView } from '../../ui/layout/AppSafeAreaView';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import { PicturePager, usePicturePager } from '../../ui/zoom/PicturePager';
import { ICON_BUTTON, IconButton } from '../composer/IconButton';
import { wordsFor } from '../conversation/words';
import type { AuthorizedImageProps } from './AuthorizedImage';
import { ZoomImage } from './ZoomImage';

interface ImageViewerProps {
  readonly images: readonly AuthorizedImageProps[];
  readonly first: number;
  readonly lao: boolean;
  readonly onClose: () => void;
}

const EDGES = ['top', 'bottom'] as const;

export function ImageViewer({ images, first, lao, onClose }: ImageViewerProps) {
  const { colors } = useTheme();
  const { text } = wordsFor(lao);
  const { width, height } = useWindowDimensions();
  const pager = usePicturePager(images.length, first);
  const { index, turnTo } = pager;

  return (
    <FeedbackModal
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
    >
      <AppSafeAreaView
        edges={EDGES}
        testID="chat-image-safe-area"
        style={[styles.viewer, { backgroundColor: colors.surface }]}
      >
        <View style={[styles.row, styles.top]}>
          <IconButton label={text('关闭图片', 'ປິດ')} onPress={onClose}>
            <MaterialSymbol name="close" color={colors.onSurface} />
          </IconButton>
          <AppText m3Role="titleMedium" isNum aria-live="polite">
            {`${index + 1} / ${images.length}`}
          </AppText>
          <View style={styles.slot} />
        </View>
        <PicturePager
          pager={pager}
          pictures={images}
          keyOf={({ cacheKey }) => cacheKey}
          draw={(image) => (
            <View style={{ width, height: height - 160 }}>
              <ZoomImage {...image} />
            </View>
          )}
        />
        <View style={[styles.row, styles.bottom]}>
          <IconButton
            label={text('上一张图片', 'ຮູບກ່ອນ')}
            disabled={index === 0}
            onPress={() => turnTo(index - 1)}
          >
            <MaterialSymbol name="chevron_left" size={28} color={colors.onSurface} />
          </IconButton>
          <IconButton
            label={text('下一张图片', 'ຮູບຕໍ່ໄປ')}
            disabled={index === images.length - 1}
            onPress={() => turnTo(index + 1)}
          >
            <MaterialSymbol name="chevron_right" size={28} color={colors.onSurface} />
          </IconButton>
        </View>
      </AppSafeAreaView>
    </FeedbackModal>
  );
}

const styles = StyleSheet.create({
  viewer: { flex: 1 },
  row: { minHeight: 56, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 8 },
  top: { justifyContent: 'space-between' },
  bottom: { justifyContent: 'center', gap: 48 },
  slot: { width: ICON_BUTTON },
});

import Minus from 'lucide-react-native/icons/minus';
import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';
import ZoomIn from 'lucide-react-native/icons/zoom-in';
import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useText } from '../../../core/i18n/useText';
import { BACKGROUND_ANIMATION, usePlaybackMotion } from '../../../design/playback/playbackMotion';
import { FeedbackModal } from '../../../ui/overlays/FeedbackModal';
import { InkText } from '../../common/InkText';
import { Card, ScanCorners, Tool, ToolRow, usePalette } from './ImageParts';
import { type PhotoProps, ZoomCanvas, type ZoomHandle } from './ZoomCanvas';

export const STAGE_HEIGHT = 256;
const BAND = 24;
const SWEEP_MS = 2800;

interface ImageTranslationImageProps extends PhotoProps {
  readonly mode?: 'confirm' | 'processing' | 'result';
}

export function ImageTranslationImage({ mode = 'confirm', ...photo }: ImageTranslationImageProps) {
  const { text } = useText();
  const palette = usePalette();
  const canvas = useRef<ZoomHandle>(null);
  const [zoomed, setZoomed] = useState(false);
  const [viewing, setViewing] = useState(false);
  const stage = (
    <View
      style={[
        styles.stage,
        mode === 'result' ? styles.wide : { height: STAGE_HEIGHT },
        { backgroundColor: palette.stage },
      ]}
    >
      <ZoomCanvas {...photo} ref={canvas} onScaleChange={(scale) => setZoomed(scale > 1)} />
      {mode === 'confirm' && <ScanCorners inset={14} />}
      {mode === 'processing' && <ScanAnimation height={STAGE_HEIGHT} />}
    </View>
  );
  return (
    <View>
      {mode === 'result' ? stage : <Card>{stage}</Card>}
      <ToolRow>
        <Tool
          Icon={ZoomIn}
          title={text('双指放大查看', 'ໃຊ້ສອງນິ້ວຂະຫຍາຍ')}
          label={text('放大查看原图', 'ຂະຫຍາຍຮູບຕົ້ນສະບັບ')}
          testID="image-translation-zoom"
          onPress={() => setViewing(true)}
        />
        {zoomed && (
          <Tool
            title={text('还原大小', 'ຂະໜາດເດີມ')}
            testID="image-translation-inline-reset"
            onPress={() => canvas.current?.reset()}
          />
        )}
      </ToolRow>
      <FeedbackModal
        visible={viewing}
        animationType="fade"
        statusBarTranslucent
        navigationBarTranslucent
        onRequestClose={() => setViewing(false)}
      >
        <ZoomImage {...photo} onClose={() => setViewing(false)} />
      </FeedbackModal>
    </View>
  );
}

function ZoomImage({ onClose, ...photo }: PhotoProps & { onClose: () => void }) {
  const { text } = useText();
  const palette = usePalette();
  const { top, bottom } = useSafeAreaInsets();
  const canvas = useRef<ZoomHandle>(null);
  const [percent, setPercent] = useState(100);
  return (
    <View
      testID="image-translation-fullscreen-safe-area"
      style={[
        styles.fill,
        { backgroundColor: palette.surface, paddingTop: top, paddingBottom: bottom + 12 },
      ]}
    >
      <View style={styles.header}>
        <InkText variant="h3" bold role="heading" color={palette.ink} style={styles.fill}>
          {text('查看原图', 'ເບິ່ງຮູບຕົ້ນສະບັບ')}
        </InkText>
        <Tool Icon={X} label={text('关闭', 'ປິດ')} onPress={onClose} />
      </View>
      <ZoomCanvas
        {...photo}
        fullScreen
        ref={canvas}
        onScaleChange={(scale) => setPercent(Math.round(scale * 100))}
      />
      <ToolRow>
        <Tool
          Icon={Minus}
          label={text('缩小', 'ຫຍໍ້')}
          onPress={() => canvas.current?.adjust(-0.5)}
        />
        <Tool
          title={`${percent}%`}
          label={text('重置大小', 'ຂະໜາດເດີມ')}
          onPress={() => canvas.current?.reset()}
        />
        <Tool
          Icon={Plus}
          label={text('放大', 'ຂະຫຍາຍ')}
          onPress={() => canvas.current?.adjust(0.5)}
        />
      </ToolRow>
    </View>
  );
}

function ScanAnimation({ height }: { height: number }) {
  const palette = usePalette();
  const still = usePlaybackMotion();
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    progress.setValue(still ? 0.5 : 0);
    if (still) return undefined;
    const sweep = Animated.loop(
      Animated.timing(progress, {
        ...BACKGROUND_ANIMATION,
        toValue: 1,
        duration: SWEEP_MS,
        easing: Easing.inOut(Easing.ease),
      }),
    );
    sweep.start();
    return () => sweep.stop();
  }, [progress, still]);
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [0, height - BAND] });
  return (
    <Animated.View
      style={[
        styles.band,
        { backgroundColor: palette.scan, borderColor: palette.bright, transform: [{ translateY }] },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  stage: { borderRadius: 12, overflow: 'hidden' },
  wide: { width: '100%', aspectRatio: 16 / 8.5 },
  header: { flexDirection: 'row', alignItems: 'center', padding: 8, paddingLeft: 18 },
  band: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: BAND,
    borderBottomWidth: 1.5,
    pointerEvents: 'none',
  },
});

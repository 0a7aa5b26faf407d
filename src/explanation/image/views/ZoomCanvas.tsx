import { memo, type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import {
  Animated,
  type GestureResponderEvent,
  PanResponder,
  Pressable,
  StyleSheet,
  View,
} from 'react-native';
import { useText } from '../../../core/i18n/useText';
import { useLatest } from '../../../core/state/useLatest';
import { DRAG_SURFACE, PINCH_SURFACE } from '../../../platform/browserStyles';
import { images } from '../../../platform/images';
import { PictureView } from '../../../platform/PictureView';
import {
  clampZoom,
  fitSize,
  moveZoom,
  NO_ZOOM,
  type TouchSample,
  touchSample,
  type Zoom,
  type ZoomFrame,
} from '../../../ui/zoom/zoomGeometry';
import type { ImageTextRegion } from '../imageRecords';
import { RegionBadge, usePalette } from './ImageParts';

const MAX_SCALE = 4;
const PAN_SLOP = 5;

export interface PhotoProps {
  readonly uri: string;
  readonly width: number;
  readonly height: number;
  /** Whose photo this is: a view is never reused for another's. */
  readonly owner: string;
  readonly regions?: readonly ImageTextRegion[];
  readonly selected?: string | undefined;
  readonly onSelect?: (regionId: string) => void;
}

export interface ZoomHandle {
  adjust(change: number): void;
  reset(): void;
}

interface ZoomCanvasProps extends PhotoProps {
  readonly ref: Ref<ZoomHandle>;
  readonly fullScreen?: boolean;
  readonly onScaleChange: (scale: number) => void;
}

interface Surroundings {
  readonly frame: ZoomFrame;
  readonly view: View | null;
  readonly fullScreen: boolean;
  readonly report: (scale: number) => void;
}

/** Made once for a canvas, so that no redraw drops a running gesture. */
function createZoomer(now: () => Surroundings) {
  const offset = new Animated.ValueXY();
  const scale = new Animated.Value(1);
  let zoom = NO_ZOOM;
  let previous: TouchSample | null = null;
  let origin = { x: 0, y: 0 };

  function show(next: Zoom): void {
    zoom = clampZoom(next, now().frame);
    offset.setValue(zoom);
    scale.setValue(zoom.scale);
    now().report(zoom.scale);
  }
  const measure = () =>
    now().view?.measure((_x, _y, _width, _height, x, y) => {
      origin = { x, y };
    });
  const pinches = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.touches.length > 1;
  function sample({ nativeEvent }: GestureResponderEvent): void {
    previous = touchSample(nativeEvent.touches);
  }
  function forget(): void {
    previous = null;
  }

  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponderCapture: pinches,
    // Else the phone's modal window takes the first finger, and with it all that follow.
    onStartShouldSetPanResponder: () => now().fullScreen,
    onMoveShouldSetPanResponderCapture: (event, { dx, dy }) =>
      pinches(event) || (zoom.scale > 1 && Math.abs(dx) + Math.abs(dy) > PAN_SLOP),
    onPanResponderGrant(event) {
      measure();
      sample(event);
    },
    onPanResponderStart: sample,
    onPanResponderEnd: sample,
    onPanResponderMove(event) {
      const from = previous;
      sample(event);
      show(moveZoom(zoom, from, previous, now().frame, origin));
    },
    onPanResponderRelease: forget,
    onPanResponderTerminate: forget,
    onPanResponderTerminationRequest: () => false,
    onShouldBlockNativeResponder: () => true,
  });

  return {
    panHandlers,
    measure,
    transform: [...offset.getTranslateTransform(), { scale }],
    adjust: (change: number) => show({ ...zoom, scale: zoom.scale + change }),
    reset(): void {
      forget();
      show(NO_ZOOM);
    },
  };
}

export function ZoomCanvas({ ref, fullScreen = false, onScaleChange, ...photo }: ZoomCanvasProps) {
  const view = useRef<View>(null);
  const [viewport, setViewport] = useState({ width: 280, height: 256 });
  const [zoomed, setZoomed] = useState(false);
  const fitted = fitSize(photo, viewport);
  const drawn = {
    frame: { fitted, viewport, maxScale: MAX_SCALE },
    fullScreen,
    report(scale: number): void {
      setZoomed(scale > 1);
      onScaleChange(scale);
    },
  };
  const latest = useLatest(drawn);
  const [zoomer] = useState(() => createZoomer(() => ({ ...latest.current, view: view.current })));
  useImperativeHandle(ref, () => zoomer, [zoomer]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these changes starts it anew.
  useLayoutEffect(
    () => zoomer.reset(),
    [zoomer, photo.owner, photo.uri, photo.width, photo.height, viewport.width, viewport.height],
  );

  const name = fullScreen ? 'image-translation-fullscreen' : 'image-translation';
  return (
    <View
      {...zoomer.panHandlers}
      ref={view}
      testID={`${name}-viewport`}
      onLayout={({ nativeEvent: { layout } }) => {
        if (layout.width > 0 && layout.height > 0) setViewport(layout);
        zoomer.measure();
      }}
      style={[styles.viewport, zoomed || fullScreen ? DRAG_SURFACE : PINCH_SURFACE]}
    >
      <Animated.View testID={`${name}-transform`} style={[fitted, { transform: zoomer.transform }]}>
        <ImageCanvas {...photo} {...fitted} />
      </Animated.View>
    </View>
  );
}

/** The photo and its regions at the fitted size. */
const ImageCanvas = memo(function ImageCanvas(props: PhotoProps) {
  const { uri, width, height, owner, regions, selected, onSelect } = props;
  const { text } = useText();
  const palette = usePalette();
  return (
    <>
      <View style={styles.photo}>
        <PictureView
          key={`${owner}:${uri.length}`}
          testID="image-translation-private-image"
          accessibilityLabel={text('完整原图', 'ຮູບຕົ້ນສະບັບເຕັມ')}
          source={images.source(uri)}
          contentFit="contain"
          cachePolicy="none"
          // Zoomed in, its letters are to stay sharp.
          allowDownscaling={false}
          recyclingKey={owner}
          style={{ width, height }}
        />
      </View>
      {regions?.map(({ id, order, source, box }) => (
        <Pressable
          key={id}
          role="button"
          testID={`image-region-${id}`}
          aria-label={text(`区域 ${order}，${source}`, `ເຂດ ${order}, ${source}`)}
          aria-selected={id === selected}
          hitSlop={6}
          onPress={() => onSelect?.(id)}
          style={[
            styles.region,
            {
              left: box.x * width,
              top: box.y * height,
              width: box.width * width,
              height: box.height * height,
            },
            id === selected
              ? { borderWidth: 2, borderColor: palette.bright, backgroundColor: palette.regionFill }
              : { borderWidth: 1, borderColor: palette.corners },
          ]}
        >
          <View style={styles.badge}>
            <RegionBadge order={order} selected={id === selected} />
          </View>
        </Pressable>
      ))}
    </>
  );
});

const styles = StyleSheet.create({
  viewport: { flex: 1, overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
  photo: { pointerEvents: 'none' },
  region: { position: 'absolute', borderRadius: 8 },
  badge: { position: 'absolute', left: -7, top: -10 },
});

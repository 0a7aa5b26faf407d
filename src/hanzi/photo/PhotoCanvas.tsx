/*
 * Shows the photo in a viewport that can be zoomed, panned and framed, with the found characters
 * as boxes on it. Raw touches go through the responder handlers into a canvas view made once per
 * mount; that view holds size, zoom, pan and the draft frame, and reads the current props through
 * a ref. From its state each render works out one transform, which places the photo, the crop
 * frame and the character boxes alike, so they stay in register. The buttons below drive the same
 * view without a gesture.
 */
import Hand from 'lucide-react-native/icons/hand';
import Maximize from 'lucide-react-native/icons/maximize';
import ScanText from 'lucide-react-native/icons/scan-text';
import ZoomIn from 'lucide-react-native/icons/zoom-in';
import ZoomOut from 'lucide-react-native/icons/zoom-out';
import { type RefObject, useRef, useState } from 'react';
import {
  type GestureResponderEvent,
  Pressable,
  StyleSheet,
  View,
  type ViewProps,
} from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useController } from '../../core/state/useController';
import { useLatest } from '../../core/state/useLatest';
import { useTheme } from '../../design/theme/ThemeProvider';
import { DRAG_SURFACE } from '../../platform/browserStyles';
import type { RecognizedSymbol } from '../../platform/recogniser/recogniserTypes';
import { touchSample } from '../../ui/zoom/zoomGeometry';
import { isHanzi } from '../letters/hanLetters';
import { HanziText } from '../views/HanziText';
import { PASSIVE_LAYER } from '../views/passiveLayer';
import { CropLayer } from './CropLayer';
import { type CanvasInputs, type CanvasView, createCanvasView, MAX_ZOOM } from './canvasView';
import { fitImage, type PhotoTransform, screenRect } from './cropGeometry';
import { ControlRow, PhotoControl } from './PhotoControl';
import { PlacedPhoto, placed } from './PlacedPhoto';
import { photoCopy } from './photoCopy';

interface PhotoCanvasProps extends CanvasInputs {
  readonly selected: RecognizedSymbol | null;
  /** Whether a finger is on the photo. */
  readonly onInteractionChange: (touching: boolean) => void;
}

/** A touch is followed from its start, also on a handle or a box, and taken over once it moves. */
function touchHandlers(
  view: CanvasView,
  viewport: RefObject<View | null>,
  props: RefObject<PhotoCanvasProps>,
): ViewProps {
  const fingers = ({ nativeEvent }: GestureResponderEvent) => touchSample(nativeEvent.touches);
  // Reads the props at the moment of the call, because these handlers are made once and outlive
  // the render they came from.
  const tell = (touching: boolean) => props.current.onInteractionChange(touching);
  return {
    onStartShouldSetResponderCapture(event) {
      const touch = fingers(event);
      // A second finger goes straight to track, which may claim the gesture. A first finger is
      // just noted by begin, and false leaves a handle or box under it free to take the press.
      if (!touch || touch.count > 1) return touch !== null && view.track(touch);
      const locate = view.begin(touch);
      // measure answers later, through its callback, so begin hands back locate to receive the
      // viewport's place on the page once it is known.
      viewport.current?.measure((_left, _top, _width, _height, x, y) => locate({ x, y }));
      return false;
    },
    // Reached when no handle or box has taken the touch. Before the first layout there is no size,
    // and so nothing to drag.
    onStartShouldSetResponder: () => !props.current.busy && view.getSnapshot().size !== null,
    // Asked on a move before the children are. A true from track takes the touch from a pressed
    // handle or box, whose press then does not fire.
    onMoveShouldSetResponderCapture(event) {
      const touch = fingers(event);
      return touch !== null && view.track(touch);
    },
    onResponderTerminationRequest: () => false,
    onResponderGrant() {
      tell(true);
      // Keeps the phone's own scroll view from taking the drag.
      return true;
    },
    onResponderMove(event) {
      const touch = fingers(event);
      if (touch) view.move(touch);
    },
    onResponderRelease() {
      view.release();
      tell(false);
    },
    onResponderTerminate() {
      view.cancel();
      tell(false);
    },
    // Told at first contact, before any responder is settled, so that the page stops scrolling in
    // time. While busy it tells false, and the page can still be scrolled from the photo.
    onTouchStart: () => tell(!props.current.busy),
    // With two fingers down, lifting one leaves a touch in the list, so the page is freed when the
    // last one goes.
    onTouchEnd: ({ nativeEvent }) => nativeEvent.touches.length === 0 && tell(false),
    onTouchCancel: () => tell(false),
  };
}

export function PhotoCanvas(props: PhotoCanvasProps) {
  const { image, crop, busy } = props;
  const palette = useTheme().colors.semantic.hanziPhoto;
  const { pick } = useText();
  const viewport = useRef<View>(null);
  const latest = useLatest(props);
  const [{ size, zoom, pan, framing, draft }, view] = useController(
    () => createCanvasView(() => latest.current),
    [],
  );
  const [handlers] = useState(() => touchHandlers(view, viewport, latest));
  // Null until onLayout has given a size, which keeps everything placed on the photo out of the
  // first render.
  const transform = size && fitImage(image, size, zoom, pan);
  // The view's draft comes before the crop from the props; with neither, no crop layer is drawn.
  const framed = draft ?? crop;

  return (
    <View style={styles.canvas}>
      <View
        {...handlers}
        ref={viewport}
        testID="hanzi-photo-canvas"
        style={[styles.viewport, DRAG_SURFACE, { backgroundColor: palette.viewport }]}
        onLayout={({ nativeEvent: { layout } }) =>
          view.resize({ x: layout.width, y: layout.height })
        }
      >
        {size && transform && (
          <>
            <PlacedPhoto image={image} transform={transform} label={pick(photoCopy.photo)} />
            {framed && (
              <CropLayer
                box={screenRect(framed, transform)}
                viewportWidth={size.x}
                busy={busy}
                nudge={view.nudge}
              />
            )}
            {!framing && <CharacterBoxes {...props} transform={transform} />}
          </>
        )}
        <View style={styles.hintRoom}>
          <View style={[styles.hint, { backgroundColor: palette.hintSurface }]}>
            <Hand size={13} color={palette.onPrimary} />
            <HanziText
              size={11}
              color={palette.onPrimary}
              maxFontSizeMultiplier={1.3}
              style={styles.hintText}
            >
              {pick(framing ? photoCopy.framingHint : photoCopy.viewingHint)}
            </HanziText>
          </View>
        </View>
      </View>
      <ControlRow>
        <PhotoControl
          title={pick(photoCopy.zoomOut)}
          label={pick(photoCopy.zoomOutLabel)}
          Icon={ZoomOut}
          disabled={busy || zoom <= 1}
          testID="hanzi-photo-zoom-out"
          onPress={view.zoomOut}
        />
        <PhotoControl
          title={pick(photoCopy.zoomIn)}
          label={pick(photoCopy.zoomInLabel)}
          Icon={ZoomIn}
          disabled={busy || zoom >= MAX_ZOOM}
          testID="hanzi-photo-zoom-in"
          onPress={view.zoomIn}
        />
        <PhotoControl
          title={pick(photoCopy.whole)}
          label={pick(photoCopy.wholeLabel)}
          Icon={Maximize}
          disabled={busy}
          testID="hanzi-photo-fit"
          onPress={view.showWhole}
        />
        <PhotoControl
          title={pick(photoCopy.frame)}
          label={pick(framing ? photoCopy.framedLabel : photoCopy.frameLabel)}
          Icon={ScanText}
          selected={framing}
          disabled={busy}
          testID="hanzi-photo-frame"
          onPress={view.toggleFraming}
        />
      </ControlRow>
    </View>
  );
}

function CharacterBoxes({
  symbols,
  selected,
  busy,
  onSelect,
  transform,
}: PhotoCanvasProps & { readonly transform: PhotoTransform }) {
  const palette = useTheme().colors.semantic.hanziPhoto;
  const { pick } = useText();
  return symbols.map((symbol) => {
    const { text, bounds } = symbol;
    // Symbols that are not a single Han letter, such as 'A' or a two-letter word, get no box, and
    // neither do those without a usable area.
    if (!isHanzi(text) || !bounds || bounds.width <= 0 || bounds.height <= 0) return null;
    // Compared by text, so choosing one 好 marks every box that holds 好.
    const chosen = text === selected?.text;
    return (
      <Pressable
        key={`${text}:${bounds.x}:${bounds.y}`}
        role="button"
        aria-label={`${pick(photoCopy.choose)} ${text}`}
        aria-selected={chosen}
        aria-pressed={chosen}
        disabled={busy}
        onPress={() => onSelect(symbol)}
        style={[
          placed(screenRect(bounds, transform)),
          styles.box,
          chosen
            ? { borderColor: palette.primary, backgroundColor: palette.selectedSurface }
            : { borderColor: palette.cropOutline },
        ]}
      />
    );
  });
}

/**
 * The aspectRatio of 40 / 43 makes a viewport 320 points wide 344 high, and the hidden overflow
 * cuts off a photo zoomed beyond it.
 */
const styles = StyleSheet.create({
  canvas: { gap: 10 },
  viewport: { aspectRatio: 40 / 43, borderRadius: 20, overflow: 'hidden' },
  box: { borderWidth: 2, borderRadius: 4 },
  hintRoom: { ...PASSIVE_LAYER, alignItems: 'center', justifyContent: 'flex-end', padding: 8 },
  hint: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 14,
  },
  hintText: { flexShrink: 1 },
});

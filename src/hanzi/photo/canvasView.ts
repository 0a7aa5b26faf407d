// How the photo is looked at, and what the fingers on it mean. Nothing is told to the screen before
// they lift.
import { createStore } from '../../core/state/store';
import { contains } from '../../platform/recogniser/photoSymbols';
import type {
  PhotoRect,
  PreparedImage,
  RecognizedSymbol,
} from '../../platform/recogniser/recogniserTypes';
import { clamp, type Point, pinchScale, type TouchSample } from '../../ui/zoom/zoomGeometry';
import { isHanzi } from '../letters/hanLetters';
import {
  adjustCrop,
  CROP_CORNERS,
  type CropCorner,
  constrainPan,
  cornerOf,
  defaultCrop,
  fitImage,
  imagePoint,
  isLeft,
  isTop,
  NO_PAN,
  SMALLEST_CROP,
  screenRect,
  selectionRect,
  type ViewportSize,
} from './cropGeometry';

/**
 * Relative to the fitted photo: 1 shows it whole.
 */
export const MAX_ZOOM = 6;
const ZOOM_STEP = 0.5;
/** In view points: how near a finger takes a corner, and how far a nudge moves it. */
const REACH = 24;
/**
 * In view points on either axis. A finger that strays by exactly this much still taps.
 */
const TAP_SLOP = 4;

/**
 * Fetched afresh through a function at each use, so a gesture that outlasts a render still meets
 * the current crop and callbacks.
 */
export interface CanvasInputs {
  readonly image: PreparedImage;
  readonly crop: PhotoRect | null;
  readonly symbols: readonly RecognizedSymbol[];
  readonly busy: boolean;
  readonly onCrop: (crop: PhotoRect | null) => void;
  readonly onSelect: (symbol: RecognizedSymbol) => void;
}

/**
 * `pan` may lie beyond its limits after a change of zoom or size; it is constrained whenever a
 * transform is made from it.
 */
interface CanvasViewState {
  readonly size: ViewportSize | null;
  readonly zoom: number;
  readonly pan: Point;
  readonly framing: boolean;
  /** The crop under the finger. */
  readonly draft: PhotoRect | null;
}

interface CanvasGesture {
  /** Where it began in the viewport and what it does; known once the viewport was measured. */
  aim?: { readonly localStart: Point; readonly action: CropCorner | 'pan' | 'draw' | 'move' };
  /**
   * Pan and zoom as they were when the finger came down. Movement is applied to these, not to the
   * previous step.
   */
  readonly pan: Point;
  readonly zoom: number;
  /**
   * The latest sample, against which the next one is measured. `shift` adds up those differences,
   * and `distance` is the finger spread a pinch is compared with, 0 until there is one.
   */
  last: TouchSample;
  shift: Point;
  distance: number;
  pinched: boolean;
  moved: boolean;
}

export type CanvasView = ReturnType<typeof createCanvasView>;

/**
 * A gesture runs from `begin`, through the measured origin and any number of moves, to `release`
 * or `cancel`. Zoom, pan and draft live in the store; the crop belongs to the owner and changes
 * only through `onCrop`.
 */
export function createCanvasView(inputs: () => CanvasInputs) {
  const { getSnapshot, subscribe, update } = createStore<CanvasViewState>({
    size: null,
    zoom: 1,
    pan: NO_PAN,
    framing: false,
    draft: null,
  });
  let gesture: CanvasGesture | null = null;

  // Null until the viewport has been measured, which callers must check.
  function transform() {
    const { size, zoom, pan } = getSnapshot();
    return size && fitImage(inputs().image, size, zoom, pan);
  }

  // Corners win over everything and work without framing. With a corner shown at (100, 100), a
  // finger at (90, 90) is about 14 points away and takes it. Otherwise framing decides between
  // panning and editing, and the box between moving and drawing.
  function actionAt(point: Point) {
    const { crop } = inputs();
    const { framing } = getSnapshot();
    const placing = transform();
    const box = crop && placing && screenRect(crop, placing);
    const isNear = ({ x, y }: Point) => Math.hypot(x - point.x, y - point.y) <= REACH;
    const corner = box && CROP_CORNERS.find((one) => isNear(cornerOf(box, one)));
    if (corner) return corner;
    if (!framing) return 'pan';
    return box && contains(box, point) ? 'move' : 'draw';
  }

  function nudge(corner: CropCorner, direction: 'grow' | 'shrink' = 'grow'): void {
    const { crop, busy, image, onCrop } = inputs();
    const placing = transform();
    if (!crop || busy || !placing) return;
    // Divided by the scale, so a nudge covers the same length on screen at any zoom: 24 pixels at
    // scale 1, 12 at scale 2. Growing pushes a left or top edge towards smaller coordinates.
    const step = ((direction === 'grow' ? 1 : -1) * REACH) / placing.scale;
    const delta = { x: isLeft(corner) ? -step : step, y: isTop(corner) ? -step : step };
    onCrop(adjustCrop(crop, delta, image, corner));
  }

  /** A first finger came down. Gives what takes the viewport's place on the page, once measured. */
  function begin(touch: TouchSample): (origin: Point) => void {
    const { size, zoom, pan } = getSnapshot();
    const { image, busy } = inputs();
    // No gesture starts while busy or unmeasured. The pan is constrained first, so dragging starts
    // from what is visible and not from a stored excess.
    const own: CanvasGesture | null =
      size && !busy
        ? {
            pan: constrainPan(image, size, zoom, pan),
            zoom,
            last: touch,
            shift: NO_PAN,
            distance: touch.distance,
            pinched: false,
            moved: false,
          }
        : null;
    gesture = own;
    return (origin) => {
      // The measurement may arrive after the gesture ended or another began; it must not give that
      // one a wrong aim.
      if (!own || gesture !== own) return;
      const localStart = { x: touch.x - origin.x, y: touch.y - origin.y };
      own.aim = { localStart, action: actionAt(localStart) };
    };
  }

  /** Follows the fingers without acting. True once they are more than a tap. */
  function track(touch: TouchSample): boolean {
    if (!gesture) return false;
    const { last, shift } = gesture;
    // A finger that comes or goes moves their middle, but not the photo.
    if (touch.count === last.count) {
      gesture.shift = { x: shift.x + touch.x - last.x, y: shift.y + touch.y - last.y };
    }
    gesture.last = touch;
    // Once moved, a gesture stays so, even if the finger returns to its start.
    gesture.moved ||= Math.max(Math.abs(gesture.shift.x), Math.abs(gesture.shift.y)) > TAP_SLOP;
    return gesture.moved || touch.count > 1;
  }

  function move(touch: TouchSample): void {
    // Runs before the checks, so movement made while the origin is still unknown is counted and
    // the next move catches up.
    track(touch);
    const { size, zoom } = getSnapshot();
    const placing = transform();
    if (!gesture?.aim || !size || !placing) return;
    const { image, crop } = inputs();
    const { localStart, action } = gesture.aim;
    const { shift } = gesture;
    const shifted = ({ x, y }: Point) => ({ x: x + shift.x, y: y + shift.y });
    if (touch.count > 1) {
      // The first sample with two fingers sets the spread to compare with. From 50 to 150 the
      // starting zoom is tripled, up to the maximum.
      gesture.distance ||= touch.distance;
      gesture.pinched = true;
      update({
        draft: null,
        zoom: pinchScale(gesture.zoom, gesture.distance, touch.distance, MAX_ZOOM),
      });
    } else if (gesture.pinched || action === 'pan') {
      // After a pinch the remaining finger pans, whatever it was aimed at before.
      update({ pan: constrainPan(image, size, zoom, shifted(gesture.pan)) });
    } else if (action === 'draw') {
      // Both ends are held inside the photo. The draft is null while the drawing is too small.
      const inImage = (point: Point) => imagePoint(point, placing, image);
      update({ draft: selectionRect(inImage(localStart), inImage(shifted(localStart))) });
    } else if (crop) {
      // The whole shift is applied to the committed crop, so rounding does not add up between
      // steps. A side can be dragged down to 24 points on screen, but not below 8 pixels: at scale
      // 0.5 the limit is 48 pixels, at scale 4 it is 8.
      const { scale } = placing;
      const delta = { x: shift.x / scale, y: shift.y / scale };
      update({
        draft: adjustCrop(crop, delta, image, action, Math.max(SMALLEST_CROP, REACH / scale)),
      });
    }
  }

  function cancel(): void {
    gesture = null;
    update({ draft: null });
  }

  function release(): void {
    // Gesture and draft are taken before `cancel` clears them.
    const ended = gesture;
    const { draft } = getSnapshot();
    const placing = transform();
    cancel();
    if (!ended?.aim || ended.pinched || !placing) return;
    const { image, symbols, onCrop, onSelect } = inputs();
    const { action, localStart } = ended.aim;
    // A drag commits its draft, if it left one; a pan has none. A tap chooses a symbol when
    // panning and grows the crop at a corner. Tapping to draw or move does nothing.
    if (ended.moved) {
      if (draft) onCrop(draft);
    } else if (action === 'pan') {
      // Symbols are placed in photo pixels, so the point where the finger landed is converted
      // first.
      const point = imagePoint(localStart, placing, image);
      const tapped = symbols.find(
        ({ text, bounds }) => isHanzi(text) && bounds && contains(bounds, point),
      );
      if (tapped) onSelect(tapped);
    } else if (action !== 'draw' && action !== 'move') nudge(action);
  }

  const zoomedBy = (step: number) => clamp(getSnapshot().zoom + step, 1, MAX_ZOOM);

  return {
    getSnapshot,
    subscribe,
    begin,
    track,
    move,
    release,
    cancel,
    nudge,
    resize(size: ViewportSize) {
      // An empty viewport would make the scale zero, and other steps divide by it.
      if (size.x > 0 && size.y > 0) update({ size });
    },
    zoomIn: () => update({ zoom: zoomedBy(ZOOM_STEP) }),
    // Zooming out also centres the photo again.
    zoomOut: () => update({ zoom: zoomedBy(-ZOOM_STEP), pan: NO_PAN }),
    showWhole() {
      update({ zoom: 1, pan: NO_PAN, framing: false });
      // The owner hears of it only if there was a crop to remove.
      if (inputs().crop) inputs().onCrop(null);
    },
    toggleFraming() {
      const { crop, image, onCrop } = inputs();
      const { framing } = getSnapshot();
      // Framing needs a frame to work on, so one is proposed if there is none. Leaving keeps the
      // crop.
      if (!crop && !framing) onCrop(defaultCrop(image));
      update({ framing: !framing });
    },
  };
}

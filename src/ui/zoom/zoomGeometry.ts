// Pinch and pan of a picture that lies centred in a viewport. It is scaled about its own centre and
// then moved by an offset in screen points, so (0, 0) is centred at every scale.

export interface Point {
  readonly x: number;
  readonly y: number;
}

export interface Size {
  readonly width: number;
  readonly height: number;
}

export interface Zoom extends Point {
  readonly scale: number;
}

export interface ZoomFrame {
  /** The picture's size at scale 1. */
  readonly fitted: Size;
  readonly viewport: Size;
  readonly maxScale: number;
}

/** One finger's place, or the middle of the first two and their distance; in page coordinates. */
export interface TouchSample extends Point {
  readonly count: 1 | 2;
  readonly distance: number;
}

export const NO_ZOOM: Zoom = { scale: 1, x: 0, y: 0 };

/** A pinch never ends on 1 exactly. */
const LEAST_ZOOM = 1.001;

export const clamp = (value: number, least: number, most: number): number =>
  Math.min(most, Math.max(least, value));

/** The picture whole inside the viewport; one without a size counts as a square. */
export function fitSize(picture: Size, viewport: Size): Size {
  const ratio = picture.width > 0 && picture.height > 0 ? picture.width / picture.height : 1;
  const width = Math.min(viewport.width, viewport.height * ratio);
  return { width, height: width / ratio };
}

export function touchSample(
  touches: readonly { readonly pageX: number; readonly pageY: number }[],
): TouchSample | null {
  const [first, second] = [touches[0], touches[1]];
  if (!first) return null;
  if (!second) return { count: 1, distance: 0, x: first.pageX, y: first.pageY };
  return {
    count: 2,
    distance: Math.hypot(second.pageX - first.pageX, second.pageY - first.pageY),
    x: (first.pageX + second.pageX) / 2,
    y: (first.pageY + second.pageY) / 2,
  };
}

/** The scale after two fingers went from one distance to another. */
export function pinchScale(scale: number, from: number, to: number, maxScale: number): number {
  return clamp(from > 0 ? (scale * to) / from : scale, 1, maxScale);
}

/** An edge of the picture stops at the viewport's; along an axis that fits it stays centred. */
export function clampOffset(offset: Point, fitted: Size, viewport: Size, scale: number): Point {
  const within = (value: number, spare: number) =>
    spare > 0 ? clamp(value, -spare / 2, spare / 2) : 0;
  return {
    x: within(offset.x, fitted.width * scale - viewport.width),
    y: within(offset.y, fitted.height * scale - viewport.height),
  };
}

export function clampZoom(zoom: Zoom, { fitted, viewport, maxScale }: ZoomFrame): Zoom {
  const scale = zoom.scale < LEAST_ZOOM ? 1 : Math.min(zoom.scale, maxScale);
  return { scale, ...clampOffset(zoom, fitted, viewport, scale) };
}

/**
 * One move of the fingers: what lay under them stays under them. A finger that came or went moves
 * nothing. `origin` is the viewport's place on the page.
 */
export function moveZoom(
  zoom: Zoom,
  from: TouchSample | null,
  to: TouchSample | null,
  frame: ZoomFrame,
  origin: Point,
): Zoom {
  if (!from || !to || from.count !== to.count) return zoom;
  const scale = pinchScale(zoom.scale, from.distance, to.distance, frame.maxScale);
  const growth = scale / zoom.scale;
  const focusX = from.x - origin.x - frame.viewport.width / 2;
  const focusY = from.y - origin.y - frame.viewport.height / 2;
  const x = zoom.x * growth + focusX * (1 - growth) + to.x - from.x;
  const y = zoom.y * growth + focusY * (1 - growth) + to.y - from.y;
  return clampZoom({ scale, x, y }, frame);
}

// Two spaces meet here: pixels of the prepared photo, and points of the viewport that shows it.
import type { PhotoRect } from '../../platform/recogniser/recogniserTypes';
import { clamp, clampOffset, fitSize, type Point, type Size } from '../../ui/zoom/zoomGeometry';

/** `x` is its width, `y` its height. */
export type ViewportSize = Point;

/** View points for each pixel, and the place of the photo's top left corner. */
export interface PhotoTransform extends Point {
  readonly scale: number;
}

export const CROP_CORNERS = ['top-left', 'top-right', 'bottom-left', 'bottom-right'] as const;
export type CropCorner = (typeof CROP_CORNERS)[number];

export const SMALLEST_CROP = 8;
export const NO_PAN: Point = { x: 0, y: 0 };

export const isLeft = (corner: CropCorner): boolean => corner.endsWith('left');
export const isTop = (corner: CropCorner): boolean => corner.startsWith('top');

export function constrainPan(image: Size, { x, y }: ViewportSize, zoom: number, pan: Point): Point {
  const viewport = { width: x, height: y };
  return clampOffset(pan, fitSize(image, viewport), viewport, zoom);
}

export function fitImage(image: Size, size: ViewportSize, zoom = 1, pan = NO_PAN): PhotoTransform {
  const scale = Math.min(size.x / image.width, size.y / image.height) * zoom;
  const { x, y } = constrainPan(image, size, zoom, pan);
  return {
    scale,
    x: (size.x - image.width * scale) / 2 + x,
    y: (size.y - image.height * scale) / 2 + y,
  };
}

/** A point beside the photo lands on its nearest edge. */
export const imagePoint = (point: Point, { scale, x, y }: PhotoTransform, image: Size): Point => ({
  x: clamp((point.x - x) / scale, 0, image.width),
  y: clamp((point.y - y) / scale, 0, image.height),
});

export const screenRect = (rect: PhotoRect, { scale, x, y }: PhotoTransform): PhotoRect => ({
  x: x + rect.x * scale,
  y: y + rect.y * scale,
  width: rect.width * scale,
  height: rect.height * scale,
});

export const cornerOf = ({ x, y, width, height }: PhotoRect, corner: CropCorner): Point => ({
  x: isLeft(corner) ? x : x + width,
  y: isTop(corner) ? y : y + height,
});

function wholePixels(left: number, top: number, right: number, bottom: number): PhotoRect {
  const [x, y] = [Math.floor(left), Math.floor(top)];
  return { x, y, width: Math.ceil(right) - x, height: Math.ceil(bottom) - y };
}

/** The smallest rectangle over both points; null while it is too small to read. */
export function selectionRect(a: Point, b: Point): PhotoRect | null {
  const { min, max } = Math;
  const rect = wholePixels(min(a.x, b.x), min(a.y, b.y), max(a.x, b.x), max(a.y, b.y));
  return min(rect.width, rect.height) < SMALLEST_CROP ? null : rect;
}

/** A dragged edge stops at the photo's border, and `minimum` pixels before the opposite edge. */
export function adjustCrop(
  crop: PhotoRect,
  delta: Point,
  image: Size,
  action: CropCorner | 'move',
  minimum = SMALLEST_CROP,
): PhotoRect {
  const { min, max, round } = Math;
  if (action === 'move') {
    const x = round(max(0, min(crop.x + delta.x, image.width - crop.width)));
    const y = round(max(0, min(crop.y + delta.y, image.height - crop.height)));
    return { ...crop, x, y };
  }
  const edges = (from: number, length: number, by: number, whole: number, movesFirst: boolean) =>
    movesFirst
      ? ([max(0, min(from + length - minimum, from + by)), from + length] as const)
      : ([from, min(whole, max(from + minimum, from + length + by))] as const);
  const [left, right] = edges(crop.x, crop.width, delta.x, image.width, isLeft(action));
  const [top, bottom] = edges(crop.y, crop.height, delta.y, image.height, isTop(action));
  return wholePixels(left, top, right, bottom);
}

/** In hundredths, since 0.68 × 1000 is a little more than 680. */
export const defaultCrop = ({ width, height }: Size): PhotoRect => ({
  x: Math.floor((16 * width) / 100),
  y: Math.floor((28 * height) / 100),
  width: Math.ceil((68 * width) / 100),
  height: Math.ceil((38 * height) / 100),
});

// The world as a square from 0 to 1, north at the top, and a camera that looks at a part of it.
import type { Coordinates, EdgePadding, MapRegion } from './mapTypes';

export interface Point {
  readonly x: number;
  readonly y: number;
}

export interface Size {
  readonly width: number;
  readonly height: number;
}

/** The point of the world in the middle of the view, and the world's width in pixels. */
export interface Camera extends Point {
  readonly scale: number;
}

const RADIANS = Math.PI / 180;
const MIN_SCALE = 2 ** 11;
const MAX_SCALE = 2 ** 28;
/** Fitting a single point stops at streets. */
const MAX_FIT_SCALE = 2 ** 24;

const clamp = (value: number, low: number, high: number) => Math.min(high, Math.max(low, value));

function toWorld({ latitude, longitude }: Coordinates): Point {
  const north = Math.asinh(Math.tan(clamp(latitude, -85, 85) * RADIANS));
  return { x: longitude / 360 + 0.5, y: 0.5 - north / (2 * Math.PI) };
}

const bounded = ({ x, y, scale }: Camera): Camera => ({
  x: clamp(x, 0, 1),
  y: clamp(y, 0, 1),
  scale,
});

export function toScreen(camera: Camera, size: Size, coordinate: Coordinates): Point {
  const { x, y } = toWorld(coordinate);
  return {
    x: (x - camera.x) * camera.scale + size.width / 2,
    y: (y - camera.y) * camera.scale + size.height / 2,
  };
}

export function toCoordinates(camera: Camera, size: Size, point: Point): Coordinates {
  const x = camera.x + (point.x - size.width / 2) / camera.scale;
  const y = camera.y + (point.y - size.height / 2) / camera.scale;
  return {
    latitude: Math.atan(Math.sinh((0.5 - y) * 2 * Math.PI)) / RADIANS,
    longitude: (clamp(x, 0, 1) - 0.5) * 360,
  };
}

export function regionOf(camera: Camera, size: Size): MapRegion {
  const first = toCoordinates(camera, size, { x: 0, y: 0 });
  const last = toCoordinates(camera, size, { x: size.width, y: size.height });
  return {
    ...toCoordinates(camera, size, { x: size.width / 2, y: size.height / 2 }),
    latitudeDelta: first.latitude - last.latitude,
    longitudeDelta: last.longitude - first.longitude,
  };
}

export function cameraFor(region: MapRegion, size: Size): Camera {
  const edge = (side: number) =>
    toWorld({ latitude: region.latitude + (side * region.latitudeDelta) / 2, longitude: 0 }).y;
  const scale = Math.min(
    (size.width * 360) / region.longitudeDelta,
    size.height / (edge(-1) - edge(1)),
  );
  return { ...toWorld(region), scale: clamp(scale, MIN_SCALE, MAX_SCALE) };
}

/** The closest view that has all points inside the padding. */
export function cameraAround(
  points: readonly Coordinates[],
  size: Size,
  padding: EdgePadding,
): Camera {
  const world = points.map(toWorld);
  const span = (values: number[]) => {
    const [low, high] = [Math.min(...values), Math.max(...values)];
    return { middle: (low + high) / 2, length: high - low };
  };
  const across = span(world.map(({ x }) => x));
  const down = span(world.map(({ y }) => y));
  const fitting = Math.min(
    Math.max(1, size.width - padding.left - padding.right) / across.length,
    Math.max(1, size.height - padding.top - padding.bottom) / down.length,
  );
  const scale = clamp(fitting, MIN_SCALE, MAX_FIT_SCALE);
  return {
    x: across.middle - (padding.left - padding.right) / 2 / scale,
    y: down.middle - (padding.top - padding.bottom) / 2 / scale,
    scale,
  };
}

/** Brings what lies under `from` to `to` and enlarges about it. */
export function moved(camera: Camera, size: Size, from: Point, to: Point, factor: number): Camera {
  const scale = clamp(camera.scale * factor, MIN_SCALE, MAX_SCALE);
  return bounded({
    x: camera.x + (from.x - size.width / 2) / camera.scale - (to.x - size.width / 2) / scale,
    y: camera.y + (from.y - size.height / 2) / camera.scale - (to.y - size.height / 2) / scale,
    scale,
  });
}

export const between = (from: Camera, to: Camera, share: number): Camera => ({
  x: from.x + (to.x - from.x) * share,
  y: from.y + (to.y - from.y) * share,
  scale: from.scale * (to.scale / from.scale) ** share,
});

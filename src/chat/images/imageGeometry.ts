import {
  clamp,
  NO_ZOOM,
  pinchScale,
  type TouchSample,
  type Zoom,
} from '../../ui/zoom/zoomGeometry';

export const TILE_GAP = 8;
const LARGEST_SCALE = 4;
const SNAPS_BACK = 1.05;

/** How the pictures of one message lie in its bubble. */
export function imageGrid(count: number, windowWidth: number) {
  const room = windowWidth - 112;
  if (count === 1) {
    const width = Math.min(192, room);
    return { width, tile: { width, height: Math.round((width * 2) / 3), borderRadius: 12 } };
  }
  const columns = count <= 4 ? 2 : 3;
  const gaps = TILE_GAP * (columns - 1);
  const side = Math.min(76, Math.floor((room - gaps) / columns));
  return { width: columns * side + gaps, tile: { width: side, height: side, borderRadius: 10 } };
}

/** One move of the fingers. A finger that came or went moves nothing, so the picture never jumps. */
export function draggedZoom(zoom: Zoom, from: TouchSample | null, to: TouchSample | null): Zoom {
  if (!from || !to || from.count !== to.count) return zoom;
  const pans = to.count === 1 && zoom.scale > 1;
  const scale = pinchScale(zoom.scale, from.distance, to.distance, LARGEST_SCALE);
  return {
    scale,
    x: clamp(zoom.x + (pans ? to.x - from.x : 0), -150 * scale, 150 * scale),
    y: clamp(zoom.y + (pans ? to.y - from.y : 0), -250 * scale, 250 * scale),
  };
}

export const releasedZoom = (zoom: Zoom): Zoom => (zoom.scale <= SNAPS_BACK ? NO_ZOOM : zoom);

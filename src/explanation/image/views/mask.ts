import { within } from '../../../core/async/within';
import { files } from '../../../platform/files';
import { clamp, type Point, type Size } from '../../../ui/zoom/zoomGeometry';
import { discardPhoto } from '../translationPhotos';

const EXPORT_LIMIT_MS = 15_000;

export const brushWidth = ({ width, height }: Size): number => Math.max(width, height) * 0.04;

/** A touch on the canvas as a pixel of the photo; one beyond the edge stays on it. */
export const photoPoint = (touch: Point, canvas: Size, photo: Size): Point => ({
  x: clamp((touch.x / canvas.width) * photo.width, 0, photo.width),
  y: clamp((touch.y / canvas.height) * photo.height, 0, photo.height),
});

/** A stroke needs some length to be drawn, so that a tap leaves a dot. */
export const startStroke = ({ x, y }: Point): string => `M${x} ${y} L${x + 0.01} ${y}`;

export const extendStroke = (stroke: string, { x, y }: Point): string => `${stroke} L${x} ${y}`;

/** Writes the masked photo to a file and hands that over; one that is not taken is deleted. */
export async function saveMask(
  png: Promise<Uint8Array>,
  handOver: (uri: string) => Promise<void>,
): Promise<void> {
  const bytes = await within(EXPORT_LIMIT_MS, png);
  if (!bytes) throw new Error('Image export timed out');
  const directory = files.cacheDirectory();
  if (bytes.length === 0 || !directory) throw new Error('Image export failed');
  const uri = `${directory}image-mask-${Date.now()}.png`;
  try {
    await files.writeBytes(uri, bytes);
    await handOver(uri);
  } catch (failure) {
    discardPhoto(uri);
    throw failure;
  }
}

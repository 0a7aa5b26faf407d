import { manipulateImage } from '../imageManipulator';
import { images } from '../images';
import type { PreparedImage } from './recogniserTypes';

/** Enough for small print, and a quarter of a camera's pixels. */
const LONGEST_SIDE = 2048;

/** An upright copy of bounded size, and the factor by which it was scaled. */
export async function preparePhoto(source: string): Promise<[image: PreparedImage, scale: number]> {
  const whole = await images.pixelSize(source);
  const scale = Math.min(1, LONGEST_SIDE / Math.max(whole.width, whole.height));
  const resize = { width: Math.max(1, Math.round(whole.width * scale)) };
  const { uri, width, height } = await manipulateImage(source, scale < 1 ? [{ resize }] : [], {
    quality: 0.92,
  });
  return [{ uri, width, height }, scale];
}

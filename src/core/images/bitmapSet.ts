import { within } from '../async/within';
import type { ImageCacheState } from './imageCacheState';

const MAX_BITMAP_BYTES = 64 * 1024 * 1024;
const MAX_BITMAPS = 32;
const ANSWER_LIMIT_MS = 5000;

interface PrepareOptions {
  /** Asked before and after the decode: whether the bitmap is still wanted. */
  allowed?: () => boolean;
  /** Whether older bitmaps may be dropped to make room. */
  evict?: boolean;
  onOverBudget?: () => void;
}

/** Decodes a local image or data: URL, so that views can draw it without a pause. */
export async function prepareBitmap(
  state: ImageCacheState,
  key: string,
  { allowed = () => true, evict = true, onOverBudget }: PrepareOptions = {},
): Promise<boolean> {
  const { bitmaps, generation } = state;
  if (!allowed()) return false;
  if (bitmaps.has(key)) return true;
  const image = await within(ANSWER_LIMIT_MS, state.services.images.decode(key)).catch(() => null);
  if (!image || generation !== state.generation || !allowed()) return false;
  if (bitmaps.has(key)) return true;
  if (!(image.width > 0 && image.height > 0 && image.scale > 0)) return false;

  const bytes = image.width * image.height * image.scale * image.scale * 4;
  let total = bytes;
  for (const bitmap of bitmaps.values()) total += bitmap.bytes;
  const fits = () => total <= MAX_BITMAP_BYTES && bitmaps.size < MAX_BITMAPS;
  if (bytes > MAX_BITMAP_BYTES || (!evict && !fits())) {
    onOverBudget?.();
    return false;
  }
  if (!fits()) {
    const needed = state.protectedKeys();
    for (const [oldKey, old] of bitmaps) {
      if (fits()) break;
      if (needed.has(oldKey)) continue;
      bitmaps.delete(oldKey);
      total -= old.bytes;
    }
  }
  if (!fits()) return false;
  bitmaps.set(key, { image, bytes });
  return true;
}

/** Whether the platform can tell the size of an image, which it can't for anything but an image. */
export async function decodable(state: ImageCacheState, uri: string): Promise<boolean> {
  try {
    const size = await within(ANSWER_LIMIT_MS, state.services.images.pixelSize(uri));
    return size !== undefined && size.width > 0 && size.height > 0;
  } catch {
    return false;
  }
}

import type { ImageCacheState } from './imageCacheState';
import { MAX_IMAGE_BYTES } from './imageServices';
import type { RetainedImageFile } from './retainedImageFile';

export const MAX_RETAINED = 32;
const RETENTION_MS = 600_000;

export function retainedBytes(state: ImageCacheState): number {
  let total = 0;
  for (const file of state.retained.values()) total += file.bytes;
  return total;
}

/** Takes a file in as the newest one, whatever that does to the budget. */
export function keepImage(state: ImageCacheState, url: string, file: RetainedImageFile): void {
  const earlier = state.retained.get(url);
  if (earlier && earlier.uri !== file.uri) earlier.dispose();
  // Removed first, since setting an existing key would leave the file at its old age.
  state.retained.delete(url);
  state.retained.set(url, { ...file, expires: Date.now() + RETENTION_MS });
}

export function dropImage(state: ImageCacheState, url: string): void {
  state.retained.get(url)?.dispose();
  state.retained.delete(url);
}

/** Takes a file in and makes room for it. False when there is none: the file is then deleted. */
export function retainImage(state: ImageCacheState, url: string, file: RetainedImageFile): boolean {
  const { retained } = state;
  keepImage(state, url, file);
  let total = retainedBytes(state);
  const fits = () => total <= MAX_IMAGE_BYTES && retained.size <= MAX_RETAINED;
  for (const [oldUrl, old] of retained) {
    if (fits()) break;
    if (state.isNeeded(oldUrl)) continue;
    dropImage(state, oldUrl);
    total -= old.bytes;
  }
  if (!fits()) {
    dropImage(state, url);
    state.bitmaps.delete(file.uri);
  }
  return retained.has(url);
}

/** Ready to be shown at once. */
export function hasImage(state: ImageCacheState, url: string): boolean {
  if (url.startsWith('data:image/')) return state.dataImages.has(url) && state.bitmaps.has(url);
  const file = state.retained.get(url);
  return file !== undefined && state.bitmaps.has(file.uri) && state.isShowable(url, file);
}

/** What a view should load: the local file, nothing yet while one is on its way, else the URL. */
export function resolveImage(state: ImageCacheState, url: string): string | undefined {
  const file = state.retained.get(url);
  if (file && state.isShowable(url, file)) return file.uri;
  return state.prefetches.has(url) || state.restores.has(url) ? undefined : url;
}

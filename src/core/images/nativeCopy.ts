/*
 * Turns files that the image library already holds into retained images. retainNativeImage answers
 * at once for an image that is ready and joins a prefetch or copy already running for the URL;
 * otherwise it queues copyImage behind the previous copy. copyImage checks the size, copies,
 * decodes, and only then hands the file to retainImage.
 */
import { prepareBitmap } from './bitmapSet';
import type { ImageCacheState } from './imageCacheState';
import { isRemote, MAX_IMAGE_BYTES, newImageUri } from './imageServices';
import { removeQuietly, retainedImageFile } from './retainedImageFile';
import { dropImage, hasImage, retainImage } from './retainedImages';

/**
 * Copies an image that a view has loaded from the image library's own disk cache into this one, so
 * that the next start-up finds it. `generation` is the one in which the view was rendered.
 */
export async function retainNativeImage(
  state: ImageCacheState,
  url: string,
  generation: number,
): Promise<boolean> {
  const { scope } = state;
  // A full clear raises both counters, one that spares shown images only the scope, so either kind
  // stops a copy under way.
  const allowed = () => generation === state.generation && scope === state.scope;
  if (!allowed() || !isRemote(url)) return false;
  if (hasImage(state, url)) return true;
  const prefetch = state.prefetches.get(url);
  if (prefetch) return prefetch.promise.catch(() => false);
  const running = state.copies.get(url);
  if (running) return running;

  const copy = state.copyQueue
    .then(() => copyImage(state, url, allowed))
    .finally(() => {
      // After a full clear a newer copy may stand under this URL, and its entry must stay.
      if (state.copies.get(url) === copy) state.copies.delete(url);
    });
  state.copies.set(url, copy);
  state.copyQueue = copy;
  return copy;
}

async function copyImage(
  state: ImageCacheState,
  url: string,
  allowed: () => boolean,
): Promise<boolean> {
  if (!allowed()) return false;
  const { services } = state;
  const { files, images, record } = services;
  let copied: string | undefined;
  // Called without a reason it only deletes the copy and reports no event.
  const giveUp = (...missing: string[]) => {
    if (missing.length > 0) record({ event: 'native-image-cache-miss', missing });
    if (copied) {
      removeQuietly(files, copied);
      state.bitmaps.delete(copied);
    }
    return false;
  };
  try {
    const path = await images.cachedFile(url);
    if (!path) return giveUp('native-file');
    if (!allowed()) return giveUp('scope');
    const original = path.startsWith('/') ? `file://${path}` : path;
    const { exists, bytes } = files.details(original);
    if (!exists || bytes < 1 || bytes > MAX_IMAGE_BYTES) return giveUp('file-size');

    copied = newImageUri(services);
    await files.copy(original, copied);
    if (!(await prepareBitmap(state, copied, { allowed })) || !allowed()) {
      return giveUp('decode-or-scope');
    }
    if (hasImage(state, url)) {
      // The image became ready by another way during the copy, so this file is surplus but the
      // answer is still true.
      giveUp();
      return true;
    }
    dropImage(state, url);
    const retained = retainImage(state, url, retainedImageFile(files, copied, bytes));
    state.publish();
    if (retained) record({ event: 'native-image-retained', missing: [] });
    else record({ event: 'native-image-cache-miss', missing: ['capacity'] });
    return retained;
  } catch {
    return giveUp('local-copy');
  }
}

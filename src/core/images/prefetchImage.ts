/*
 * Brings images into the cache from the network or from data: URLs. prefetchImage first waits for
 * a restore of the URL, then tries the retained file, then joins a running fetch, and only then
 * starts fetchImage. Every wait may span a clear, so the generation is read beforehand and
 * compared afterwards.
 */
import { decodable, prepareBitmap } from './bitmapSet';
import { downloadPublicImage } from './downloadPublicImage';
import type { ImageCacheState, PendingPrefetch } from './imageCacheState';
import { dropImage, retainImage } from './retainedImages';

const MAX_DATA_IMAGES = 32;

/** Brings an image into the cache; true once a view can show it at once. */
export async function prefetchImage(
  state: ImageCacheState,
  url: string,
  signal: AbortSignal,
  claim: () => void = () => {},
): Promise<boolean> {
  const restore = state.restores.get(url);
  if (restore) {
    const { generation } = state;
    await restore.promise;
    if (restore.cancelled || signal.aborted || generation !== state.generation) return false;
  }
  if (url.startsWith('data:image/')) return prefetchDataImage(state, url, signal);

  const file = state.retained.get(url);
  if (file && state.isShowable(url, file)) {
    const ready = await prepareBitmap(state, file.uri);
    state.publish();
    return ready;
  }
  if (file) dropImage(state, url);

  const running = state.prefetches.get(url);
  // A later caller shares the outcome of the first; its own signal and claim are not used.
  if (running) return running.promise;
  const pending: PendingPrefetch = {
    claim,
    promise: fetchImage(state, url, signal).finally(() => {
      // A full clear empties the map, so a newer fetch may own this entry by now.
      if (state.prefetches.get(url) === pending) state.prefetches.delete(url);
      state.publish();
    }),
  };
  state.prefetches.set(url, pending);
  state.publish();
  return pending.promise;
}

async function prefetchDataImage(
  state: ImageCacheState,
  url: string,
  signal: AbortSignal,
): Promise<boolean> {
  const { dataImages, generation } = state;
  const isCurrent = () => !signal.aborted && generation === state.generation;
  if (!dataImages.has(url) && !(await decodable(state, url))) return false;
  if (!isCurrent() || !(await prepareBitmap(state, url)) || !isCurrent()) return false;
  if (!dataImages.has(url)) {
    const [oldest] = dataImages;
    // A Set keeps the order of insertion, so its first entry was added longest ago: with 32 held,
    // the next new one pushes that out.
    if (oldest !== undefined && dataImages.size >= MAX_DATA_IMAGES) dataImages.delete(oldest);
    dataImages.add(url);
  }
  state.publish();
  return true;
}

async function fetchImage(
  state: ImageCacheState,
  url: string,
  signal: AbortSignal,
): Promise<boolean> {
  const { generation } = state;
  const isCurrent = () => !signal.aborted && generation === state.generation;
  const file = await downloadPublicImage(url, signal, state.services);
  const ready =
    isCurrent() && (await decodable(state, file.uri)) && (await prepareBitmap(state, file.uri));
  // From here retainImage owns the file and deletes it if there is no room. In the other cases it
  // is disposed of below.
  if (ready && isCurrent()) return retainImage(state, url, file);
  file.dispose();
  state.bitmaps.delete(file.uri);
  return false;
}

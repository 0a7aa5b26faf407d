import type { PictureSource } from '../../platform/images';
import { ImageCacheState, type PublicImageRecord } from './imageCacheState';
import { type ImageServices, imageServices } from './imageServices';
import { prefetchImage } from './prefetchImage';
import { restoreImages, settle, snapshotImages } from './restoreImages';
import { removeQuietly } from './retainedImageFile';
import { dropImage, hasImage, resolveImage } from './retainedImages';

export type { PublicImageRecord } from './imageCacheState';

const MAX_REQUIRED = 32;

export interface PublicImageCache {
  /** Listeners are called after changes, at most once a turn. */
  subscribe(listener: () => void): () => void;
  /** Protects the first 32 URLs from eviction for as long as the owner names them. */
  setRequired(owner: string, urls: readonly string[]): void;
  snapshot(): PublicImageRecord[];
  restore(records: readonly PublicImageRecord[]): Promise<void>;
  /** `claim` is called whenever a visible view finds its image still being fetched. */
  prefetch(url: string, signal: AbortSignal, claim?: () => void): Promise<boolean>;
  /** Whether the image can be shown at once. */
  has(url: string): boolean;
  /** What a picture view draws for a URI that `resolve` gave. */
  source(uri: string | null | undefined): PictureSource | undefined;
  /** What a view should load; nothing while the image is on its way into the cache. */
  resolve(url: string): string | undefined;
  clear(keepInUse?: boolean): void;
}

export function createPublicImageCache(services: ImageServices = imageServices): {
  cache: PublicImageCache;
  state: ImageCacheState;
} {
  const state = new ImageCacheState(services);
  const cache: PublicImageCache = {
    subscribe: state.subscribe,
    setRequired(owner, urls) {
      if (urls.length > 0) state.required.set(owner, new Set(urls.slice(0, MAX_REQUIRED)));
      else state.required.delete(owner);
    },
    snapshot: () => snapshotImages(state),
    restore: (records) => restoreImages(state, records),
    prefetch: (url, signal, claim) => prefetchImage(state, url, signal, claim),
    has: (url) => hasImage(state, url),
    source: (uri) =>
      uri ? (state.bitmaps.get(uri)?.image ?? services.images.source(uri)) : undefined,
    resolve: (url) => resolveImage(state, url),
    clear: (keepInUse = false) => clearImages(state, keepInUse),
  };
  return { cache, state };
}

function clearImages(state: ImageCacheState, keepInUse: boolean): void {
  state.scope += 1;
  state.required.clear();
  if (!keepInUse) {
    state.generation += 1;
    state.prefetches.clear();
    state.copies.clear();
    state.inUse.clear();
    state.dataImages.clear();
  }
  for (const [url, pending] of state.restores) {
    if (state.inUse.has(url)) continue;
    pending.cancelled = true;
    removeQuietly(state.services.files, pending.record.uri);
    settle(state, pending);
  }
  for (const url of [...state.retained.keys()]) if (!state.inUse.has(url)) dropImage(state, url);
  const shown = new Set(state.inUse.keys());
  for (const url of state.inUse.keys()) shown.add(state.retained.get(url)?.uri ?? url);
  for (const key of [...state.bitmaps.keys()]) if (!shown.has(key)) state.bitmaps.delete(key);
  state.publish();
}

const shared = createPublicImageCache();

export const publicImageCache = shared.cache;

/** For the view hooks of this folder. */
export const publicImageState = shared.state;
